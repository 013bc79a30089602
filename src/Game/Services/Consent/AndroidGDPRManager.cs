/*
 * Puts the question of consent to the player when the platform asks for it. Init builds a
 * ConsentPluginBridge and asks it; if consent is needed, the bridge loads the texts and calls
 * OnTextLoaded, which shows the window within the same call. The agree button saves the answer
 * through the bridge and, if closeByOkBtn is set, reports it to OnReceiveAnswer and hides the
 * window.
 */
using System;
using System.Collections.Generic;
using System.Text.Json;
using Engine;

namespace Game.Services;

/// <summary>Named as the platform wants them.</summary>
public enum Locale { en, ru, fr, de, it, ko, jp, ptbr }

public enum GDPRResult { Agree = 1, TurnOff = 2, NoConnection = 3 }

public sealed class StringEvent : SceneEvent<string>;

public sealed record GdprText(string title, string message, string termsButton, string privacyButton, string OkButton);

/// <summary>Asks the platform whether consent is needed, and in which words. Without one that cares, it never is.</summary>
public sealed class ConsentPluginBridge
{
    const string NotLoaded = "NOT LOADED";

    public Action OnTextLoaded;

    GdprText gdprText;

    public string Title => gdprText?.title ?? NotLoaded;
    public string Message => gdprText?.message ?? NotLoaded;
    public string TermsOfUseButton => gdprText?.termsButton ?? NotLoaded;
    public string PrivacyPolicyButton => gdprText?.privacyButton ?? NotLoaded;
    public string OkButton => gdprText?.OkButton ?? NotLoaded;

    static IConsent Plugin => World.Current.Outside.Consent;

    /// <summary>
    /// True says only that consent is needed; if the texts fail to load, it is still true but
    /// OnTextLoaded isn't called.
    /// </summary>
    public bool RequestNeedShowGdpr(Locale locale)
    {
        // The plugin gets the name of the enum member, such as "ptbr", so renaming a member
        // changes what is asked for.
        var needShowGdpr = Plugin?.CheckNeedShow($"{locale}") ?? false;
        if (needShowGdpr)
            LoadTexts();
        return needShowGdpr;
    }

    public void SaveUserAnswer() => Plugin?.SaveUserAnswer();

    void LoadTexts()
    {
        try
        {
            var texts = JsonSerializer.Deserialize<Dictionary<string, string>>(Plugin.GdprTexts());
            // A missing key throws, so gdprText is replaced as a whole or not at all.
            gdprText = new(texts["gdpr_title"], texts["gdpr_text"], texts["gdpr_terms"], texts["gdpr_policy"], texts["gdpr_ok"]);
        }
        catch (Exception exception)
        {
            EngineLog.Error($"ERROR: Unable to load GDPR localized texts: {exception.Message}");
            return;
        }
        // Called outside the try, so that an exception from the listener isn't logged as a failure
        // to load the texts.
        OnTextLoaded?.Invoke();
    }
}

/// <summary>The window that asks for consent to the use of data.</summary>
public sealed class AndroidGDPRManager : Component
{
    public StringEvent title = new(), message = new(), termsBtn = new(), privacyBtn = new(), OkBtn = new();
    public SceneObject GdprWindow;
    public Button termsButton, privacyButton, agreeBtn;
    public string m_TermsAddress = "", m_PrivacyAddress = "";

    ConsentPluginBridge bridge;
    bool closeByOkBtn;

    public Action<GDPRResult> OnReceiveAnswer { get; set; }

    /// <summary>Shows the window if the platform wants it and has its texts.</summary>
    public void Init(Locale locale, bool closeByOkBtn = true)
    {
        bridge = new() { OnTextLoaded = ShowGdprWindow };
        this.closeByOkBtn = closeByOkBtn;
        // The addresses are read at the click, not here. Each call adds both handlers again, so
        // Init should run once for a component.
        termsButton.OnClick.Add(() => Addresses.Open(m_TermsAddress));
        privacyButton.OnClick.Add(() => Addresses.Open(m_PrivacyAddress));
        bridge.RequestNeedShowGdpr(locale);
    }

    public void ShowGdprWindow()
    {
        // Removing first keeps Agree attached once, however often the window is shown; attached
        // twice, it would save and report the answer twice.
        agreeBtn.OnClick.Remove(Agree);
        agreeBtn.OnClick.Add(Agree);
        title.Raise(bridge.Title);
        message.Raise(bridge.Message);
        termsBtn.Raise(bridge.TermsOfUseButton);
        privacyBtn.Raise(bridge.PrivacyPolicyButton);
        OkBtn.Raise(bridge.OkButton);
        GdprWindow.Active = true;
    }

    /// <summary>
    /// Reports and closes but doesn't save; that is done in Agree. With closeByOkBtn false, someone
    /// else has to call this to close the window.
    /// </summary>
    public void OnAgree()
    {
        EngineLog.Info("GDPR On Agree invoke");
        OnReceiveAnswer?.Invoke(GDPRResult.Agree);
        GdprWindow.Active = false;
    }

    void Agree()
    {
        bridge.SaveUserAnswer();
        if (closeByOkBtn)
            OnAgree();
    }
}
