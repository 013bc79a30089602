using System;
using Engine;

namespace Game.Delivery;

/// <summary>Changes what a label says, or how, just before it is laid out. The label keeps its own text and settings.</summary>
public interface ITextMeshHandler
{
    /// <summary>Whether it has anything to do in the current language.</summary>
    bool IsValid();

    void ModifySettings(Text textComp, ref TextSettings settings);
    string ModifyText(Text textComp, string text);
}

[Stored]
public abstract class TextMeshHandler : ITextMeshHandler
{
    public virtual bool IsValid() => true;
    public virtual void ModifySettings(Text textComp, ref TextSettings settings) { }
    public virtual string ModifyText(Text textComp, string text) => text;
}

/// <summary>Lets its handlers work on the label of its object, in their order.</summary>
public sealed class TextMeshEditor : Component, ITextPreparer
{
    public ITextMeshHandler[] m_TextMeshHandlers = [];

    public Text TextComp => Get<Text>();

    public void Prepare(ref string text, ref TextSettings settings)
    {
        foreach (var handler in m_TextMeshHandlers)
            if (handler.IsValid())
            {
                handler.ModifySettings(TextComp, ref settings);
                text = handler.ModifyText(TextComp, text);
            }
    }

    protected override void OnEnabled()
    {
        TranslationManager.OnLanguageChanged += Refresh;
        TextComp.Refresh();
    }

    protected override void OnDisabled()
    {
        TranslationManager.OnLanguageChanged -= Refresh;
        TextComp.IfAlive()?.Refresh();
    }

    void Refresh(PlatformLanguage language) => TextComp.Refresh();
}

/// <summary>In Arabic, lines begin on the other side of their box. Their words are ordered by the engine.</summary>
public sealed class ArabicLineInverter : TextMeshHandler
{
    /// <summary>A single line stays beside what it belongs to: it only turns where that changes sides, by a <see cref="ReadingOrder"/>.</summary>
    public bool m_IsSingleLine;

    public static TextAnchor Reverse(TextAnchor textAnchor) => Enum.IsDefined(textAnchor) ? textAnchor + 2 - (int)textAnchor % 3 * 2 : textAnchor;

    public override bool IsValid() => TranslationManager.CurrentLanguage == PlatformLanguage.Arabic;

    public override void ModifySettings(Text textComp, ref TextSettings settings)
    {
        if (!m_IsSingleLine || textComp.Rectangle.Parent is Rectangle { MirrorsChildren: true })
            settings.Anchor = Reverse(settings.Anchor);
    }
}

public sealed class TextCaseHandler : TextMeshHandler
{
    public enum Case { Normal = 0, Lower = 1, Upper = 2 }

    public Case m_Case;

    public override string ModifyText(Text textComp, string text) => m_Case switch
    {
        Case.Lower => text.ToLowerInvariant(),
        Case.Upper => text.ToUpperInvariant(),
        _ => text,
    };
}

/// <summary>All digits equally wide, so that a counter stands still.</summary>
public sealed class NumbersWidthHandler : TextMeshHandler
{
    public override void ModifySettings(Text textComp, ref TextSettings settings) => settings.TabularDigits = true;
}
