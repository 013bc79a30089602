using Engine;
using Game.Ui;
using RorirIzido;

namespace Game.App;

/// <summary>The start screen's picture. Its door stands ajar when the house is ready; closing the panel walks in through it.</summary>
public sealed class PorchPanel : PopupPanel
{
    // How much of its width a leaf of the door shows.
    const float Ajar = 0.86f, Wide = 0.12f;
    const float Closeness = 3.4f;

    /// <summary>Each turns about its pivot.</summary>
    public Image[] m_Leaves = [];

    /// <summary>Grows about its pivot, the brightest point of the hall.</summary>
    public Transform m_Porch;

    /// <summary>All that stands before the porch.</summary>
    public CanvasGroup m_Front;
    public CanvasGroup m_Whole;

    Tween _swing;

    [Operation] public void SetDoorClosed(bool isClosed) => Swing(isClosed ? 1 : Ajar, 0.5f);

    public override void Initialize() { }

    protected override CTween OnOpenEffects() => CTween.Empty;

    protected override CTween OnCloseEffects() => CTween.Group(
        CTween.Action(() => Swing(Wide, 0.5f)),
        CTween.DoValueInvert(0.25f, alpha => m_Front.Alpha = alpha),
        CTween.Do(1, Closeness, 0.75f, scale => m_Porch.LocalScale = new(scale)).SetEase(CTweenEase.EaseInCubic).SetDelay(0.2f),
        CTween.DoValueInvert(0.3f, alpha => m_Whole.Alpha = alpha).SetDelay(0.65f));

    // It is large, and not seen again.
    protected override void OnClosed() => World.Resources.Unload(m_Porch.SceneObject.Find<Image>().Sprite);

    void Swing(float width, float seconds)
    {
        _swing.Kill();
        _swing = Tween.Value(m_Leaves[0].Transform.LocalScale.X, width, seconds, ShowLeaves).Eased(Ease.InOutSine).Of(this);
    }

    void ShowLeaves(float width)
    {
        var light = float.Lerp(0.62f, 1, width);
        foreach (var leaf in m_Leaves)
        {
            leaf.Transform.LocalScale = new(width, 1, 1);
            leaf.Color = new(light, light, light);
        }
    }
}
