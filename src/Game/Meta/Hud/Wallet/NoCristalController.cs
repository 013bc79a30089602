using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;

namespace Meta.Hud;

/// <summary>Tells how crystals are earned, and offers the next level.</summary>
public class NoCristalController : Component
{
    public StartLevelController LevelController;
    public LocalizedString m_LevelText;
    public Text LevelInfoText;
    public Button LevelButton;

    /// <summary>Takes the place of the level's button when the player is in the middle of something else.</summary>
    public Button CloseButton;

    public WindowManager.Window m_NoCristalWindow;

    public void OpenPanel()
    {
        if (m_NoCristalWindow.IsActive)
            return;
        var offersLevel = LevelController != null && World.Find<WindowManager>() is { Empty: true };
        LevelButton.SceneObject.Active = offersLevel;
        CloseButton.SceneObject.Active = !offersLevel;
        LevelInfoText.Content = $"{m_LevelText} {DataManager<Repository>.Data.GameLevel}";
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
