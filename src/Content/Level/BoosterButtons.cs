using Engine;
using GameCore;

namespace Content.Level;

/// <summary>The column at the right of the board: vacuum cleaner, torpedo, glove.</summary>
static class BoosterButtons
{
    const float Size = 128, Step = 142;

    public static SceneObject Make(LevelUIPanel panels, RealTable board, BoosterShopController shop)
    {
        var column = new SceneObject("Boosters", new Rectangle(Size + 20, 3 * Step));
        panels.ability_buttons =
        [
            Make(column, Step, SpecialActionType.Hammer, Art.Ui.BoosterVacuum, null),
            Make(column, 0, SpecialActionType.Torpedo, Art.Ui.BoosterTorpedo, null),
            Make(column, -Step, SpecialActionType.Swap, Art.Ui.BoosterGlove, null),
        ];
        foreach (var button in panels.ability_buttons)
            button.BoosterShopController = shop;
        return column;
    }

    static AbilityButton Make(SceneObject column, float y, SpecialActionType type, Sprite picture, BoosterBehavior? behavior)
    {
        var place = column.Box(type.ToString(), Size, Size, y: y);
        var effect = Halo(place);

        var open = place.FullBox("Open");
        open.Add(new Image(Art.Ui.SlotBooster));
        var icon = open.Picture(picture, Size * 0.76f, y: 3);
        var badge = open.Picture(Art.Ui.Badge, 46, 48, -44);
        var count = badge.SceneObject.Title("", 26, 38, 34, y: 1);
        count.Settings = count.Settings with { BestFit = true, MinSize = 14, MaxSize = 26 };

        var locked = place.FullBox("Locked");
        locked.Active = false;
        locked.Picture(Art.Ui.SlotGoal, Size).Color = Color.White.WithAlpha(0.9f);
        locked.Picture(picture, Size * 0.7f, y: 3).Color = Color.Parse("#7A431C38");
        locked.Picture(Art.Ui.IconPadlock, 52, y: 14);

        var made = place.Add(new AbilityButton
        {
            type = type, icon = icon, effect = effect, active = open, locked = locked, m_AbilityBehavior = behavior,
            m_UnlockLevelLabel = locked.Title("", 26, 100, 34, y: -30, rim: Kit.Ink),
            count_label = count, m_TextScaleValue = 0.9f, ClickCurve = Curve.Through((0, 0), (0.45f, 1.5f), (0.75f, 0.85f), (1, 1)),
            MiniButton = badge, CountSpriteMiniButton = Art.Ui.Badge, ActiveSpriteMiniButton = Art.Ui.Badge, EmptySpriteMiniButton = Art.Ui.BadgeGreen,
            Icon = badge.SceneObject.Picture(Art.Ui.IconPlus, 24, y: 1), ActiveSprite = Art.Ui.IconClose, EmptySprite = Art.Ui.IconPlus,
        });
        open.Add<Button>().OnClick.Bind(made.Click);
        var trigger = open.Add<EventTrigger>();
        foreach (var (kind, operation) in new (PointerEventKind, Action)[] { (PointerEventKind.Down, made.ScaleTextWithButtonPress), (PointerEventKind.Up, made.RestoreTextScale) })
        {
            trigger.Entries.Add(new TriggerEntry { Kind = kind });
            trigger.Entries[^1].Callback.Bind(operation);
        }
        return made;
    }

    /// <summary>Shines behind the booster that is in the player's hand.</summary>
    static SceneObject Halo(SceneObject place)
    {
        var halo = place.FullBox("Halo");
        halo.Active = false;
        halo.Picture(Art.Effects.Glow, 280).Color = Color.Parse("#FFE066");
        halo.Box("Rays", 0, 0).Add(new Particles
        {
            Loops = true, PlaysWhenEnabled = true, Bursts = [new(0, 1)], Duration = 0.7f, Speed = 0, Life = 1.8f, Size = 260, Angle = (0, 360), Spin = 30,
            Sprites = [Art.Effects.Rays], StartColor = Color.Parse("#FFF3B0"), ColorOverLife = new(Color.White.WithAlpha(0), Color.White, Color.White, Color.White.WithAlpha(0)),
        });
        halo.Picture(Art.Ui.SlotChosen, Size + 14);
        return halo;
    }
}
