namespace Meta.Hud;

/// <summary>The names by which windows, managers and flying rewards ask for the elements of the home's display.</summary>
public static class HudKeys
{
    public const string Live = "top.interface.live";
    public const string Gold = "top.interface.gold";
    public const string Cristal = "top.interface.cristal";
    public const string Bolt = "top.interface.bolt";
    public const string Holiday = "top.interface.holiday";
    public const string Mail = "top.interface.mail";

    /// <summary>The player's picture too.</summary>
    public const string Setting = "top.interface.setting";

    public const string Event = "interface.event";
    public const string RoomSelection = "interface.room_selection";
    public const string RoomBack = "interface.room_back";
    public const string ProgressBar = "Top.Interface.progressbar";
    public const string PlayButton = "interface.play_button";
}
