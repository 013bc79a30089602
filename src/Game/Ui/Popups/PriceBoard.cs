using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>A board that pops up with the name of a thing, and tells more once that is bought.</summary>
public class PriceBoard : PopupPanel
{
    const float Time = 0.3f, Overshoot = 2.5f;

    public Rectangle InfoHolder;
    public Text NameText;

    public Rectangle Rect { get; private set; }

    public override void Initialize() => Rect = Rectangle;

    public void SetNewInfo(string name, bool bought)
    {
        StartInitialization();
        (NameText.Content, InfoHolder.SceneObject.Active) = (name, bought);
        Layouts.Rebuild(Rect);
    }

    protected override CTween OnOpenEffects() => Rect.DoScale(0, 1, Time).SetEase(CTweenEase.EaseOutBack, Overshoot);
    protected override CTween OnCloseEffects() => Rect.DoScale(1, 0, Time).SetEase(CTweenEase.EaseInBack, Overshoot);
}
