/*
 * Starts attribution and the advert SDK and then, if there is a window for it, the question of
 * consent. GdprProvider only builds the AndroidGdprAdapter, whose Initialize does the work in a
 * fixed order. GdprAnswerHandler is called from the SDK's Initialized event and reports its flag
 * to analytics.
 */
using Engine;

namespace Game.Services;

public interface IGdprAdapter
{
    void Initialize();
}

/// <summary>Starts what depends on the player's consent.</summary>
public sealed class GdprProvider(AndroidGDPRManager gdprManager, IAnalyticsAdapter analyticsAdapter, MobileAttributionManager attributionManager)
{
    readonly IGdprAdapter gdprAdapter = new AndroidGdprAdapter(gdprManager, new(analyticsAdapter), attributionManager);

    public void InitGdpr() => gdprAdapter.Initialize();
}

public sealed class AndroidGdprAdapter(AndroidGDPRManager gdprManager, GdprAnswerHandler gdprAnswerHandler, MobileAttributionManager attributionManager) : IGdprAdapter
{
    /// <summary>
    /// Only the language decides: "pt" gives ptbr whatever the country, and a language without an
    /// entry gives English.
    /// </summary>
    public static Locale GetAndroidGdprLocale() => World.Current.Device.Language switch
    {
        "fr" => Locale.fr,
        "de" => Locale.de,
        "it" => Locale.it,
        "ja" => Locale.jp,
        "ko" => Locale.ko,
        "pt" => Locale.ptbr,
        "ru" => Locale.ru,
        _ => Locale.en,
    };

    public void Initialize()
    {
        var adverts = AdController.Sdk;
        // Subscribed before Initialize, so that the event is heard even if it is raised within
        // that call.
        adverts.Initialized += isReady =>
        {
            EngineLog.Info("On Sdk Initialized");
            gdprAnswerHandler.OnReceiveGDPRAnswer(isReady);
        };
        attributionManager?.Initialize();
        // What the player has really said; no answer is no consent.
        adverts.HasUserConsent = World.Current.Outside.Consent?.HasAgreed ?? false;
        adverts.Initialize(AdController.Instance.SDK_KEY);
        // Without a window the adverts keep the consent read above.
        if (gdprManager == null)
            return;
        // Set before Init, which may show the window at once. The answer reaches adverts whose
        // Initialize has already been called.
        gdprManager.OnReceiveAnswer = answer => adverts.HasUserConsent = answer == GDPRResult.Agree;
        gdprManager.Init(GetAndroidGdprLocale());
    }
}

public sealed class FakeGdprAdapter : IGdprAdapter
{
    public void Initialize() => EngineLog.Info("Fake GDPR adapter initialization!");
}

/// <summary>Reports the outcome, once for an installation.</summary>
public sealed class GdprAnswerHandler(IAnalyticsAdapter analyticsAdapter)
{
    const string Key = "gdpr_request";

    public void OnReceiveGDPRAnswer(bool result)
    {
        EngineLog.Info($"[GDPR] answered with result: [{result}];");
        var values = World.Current.Storage.Values;
        if (values.GetInt(Key) == 1)
            return;
        // Marked and saved before the report, so a failing LogEvent can't lead to a second one.
        // Key is also the event's name; changing it would make installations that have reported do
        // so again.
        values.Set(Key, 1);
        values.Save();
        analyticsAdapter.LogEvent(new(Key, new() { [Analytics.Param.STATUS] = $"{result}" }));
    }
}
