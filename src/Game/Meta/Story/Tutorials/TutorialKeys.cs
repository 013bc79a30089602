namespace Meta.Story;

/// <summary>The marks that the guidance of a new player leaves in the save.</summary>
public static class TutorialKeys
{
    public const string Intro = "tutorials/intro", FirstPlay = "tutorials/base_0", FirstChoice = "tutorials/first_choice", Reminder = "tutorials/remainer_action",
        Name = "tutorials/userNameInputed", Portrait = "tutorials/profile_icon", RoomButton = "tutorials/room_button", RoomChoice = "tutorials/room_selection";

    public static readonly string[] All = [Intro, FirstPlay, FirstChoice, Reminder, Name, Portrait, RoomButton, RoomChoice];
}
