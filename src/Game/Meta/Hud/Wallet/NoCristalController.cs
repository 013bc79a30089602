using System.Linq;
using Engine;
using Game.Delivery;
using Game.Events;
using Game.Ui;
using GameCore;
using Meta.Rooms;

namespace Meta.Hud;

/// <summary>Tells how crystals are earned, and offers the next level.</summary>
public class NoCristalController : Component
{
    public StartLevelController LevelController;
    public LocalizedString m_LevelText;

    /// <summary>Of the level's button when there is no level left, and it leads to the tower.</summary>
    public LocalizedString m_PlayText;

    public Text LevelInfoText;
    public Button LevelButton;

    /// <summary>Takes the place of the level's button when the player is in the middle of something else.</summary>
    public Button CloseButton;

    public WindowManager.Window m_NoCristalWindow;

    /// <summary>Ways to earn them that aren't always open: hard levels, the tower while that is climbed in their place, and rooms.</summary>
    public SceneObject m_ByLevels, m_ByTower, m_ByRooms;

    static bool HasRoomToFurnish =>
        BundleRoomCollection.RoomsOf(RoomType.Story).Any(room => room is not null && !Progress.RoomIsFurnished(room))
        || RoomEvents.IsPlayable(RoomType.Special, isGateOpen: true)
        || RoomEvents.IsPlayable(RoomType.Holiday, isGateOpen: true);

    public void OpenPanel()
    {
        if (m_NoCristalWindow.IsActive)
            return;
        var offersLevel = LevelController != null && World.Find<WindowManager>() is { Empty: true };
        LevelButton.SceneObject.Active = offersLevel;
        CloseButton.SceneObject.Active = !offersLevel;
        var hasLevel = LevelManager.Data.IsNextLevelOffered();
        LevelInfoText.Content = hasLevel ? $"{m_LevelText} {Profile.GameLevel}" : m_PlayText;
        m_ByLevels.Active = hasLevel;
        m_ByTower.Active = TowerFloor.IsPlayed;
        m_ByRooms.Active = HasRoomToFurnish;
        m_NoCristalWindow.TryOpenWindow();
    }

    [Operation]
    public void ClosePanel() => m_NoCristalWindow.TryCloseWindow();

    [Operation]
    public void PlayLevel()
    {
        if (m_NoCristalWindow.TryCloseWindow())
            LevelController.ClickPlayButton();
    }
}
