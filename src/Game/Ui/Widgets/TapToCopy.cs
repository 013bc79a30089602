using Engine;
using Game.Delivery;
using GlobalExtentions.String;

namespace Game.Ui;

/// <summary>Shows a text that a click copies, and lets a hint rise to say so.</summary>
public class TapToCopy : Component, IClickable
{
    const float HalfTime = 0.5f;

    public LocalizedString m_Prefix = new(), m_Suffix = new();
    public Text m_Text;
    public CanvasGroup m_CanvasGroupHelpBlock;
    public string m_Info = "";

    /// <summary>How far the hint rises in each half of its time, in units of the world.</summary>
    public float m_Rise = 1;

    Tween rising;

    public void SetCopyText(string info)
    {
        m_Info = info;
        m_Text.IfAlive()?.Content = $"{m_Prefix} {info} {m_Suffix}";
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        m_Info.CopyToClipboard();
        var (hint, from) = (m_CanvasGroupHelpBlock, Transform.Position);
        rising.Kill();
        hint.Transform.Position = from;
        rising = new Sequence()
            .Append(hint.FadeTo(1, HalfTime)).Join(hint.Transform.MoveYTo(from.Y + m_Rise, HalfTime))
            .Append(hint.FadeTo(0, HalfTime)).Join(hint.Transform.MoveYTo(from.Y + 2 * m_Rise, HalfTime));
    }
}
