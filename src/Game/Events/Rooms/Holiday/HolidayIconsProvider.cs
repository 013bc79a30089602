using Engine;

namespace Game.Events;

/// <summary>The coin of the holiday that is near or runs, once the home has read it from its bundle.</summary>
public static class HolidayIconsProvider
{
    static HolidayIconsProvider() => World.OnNewWorld(() => Icon = IconBig = IconSmall = null);

    // A picture goes with its bundle.
    public static Sprite Icon { get => field != null ? field : null; set; }
    public static Sprite IconBig { get => field != null ? field : null; set; }
    public static Sprite IconSmall { get => field != null ? field : null; set; }
}

/// <summary>Shows that coin; until it is known, the picture that it was made with.</summary>
public class HolidayCurrencyIcon : Component
{
    public Image m_Icon;

    protected override void OnEnabled() => m_Icon.Sprite = HolidayIconsProvider.IconSmall.IfAlive() ?? m_Icon.Sprite;
}
