using DataManagement;
using Engine;
using Game.Ui;

namespace Game.App;

/// <summary>Tells the player, once in a run and in whatever scene, that the progress can't be saved.</summary>
public sealed class UnsavedProgressNotice : Component
{
    public PopupPanel m_Window;

    bool wasGiven;

    protected override void OnFrame()
    {
        if (wasGiven || !Saving.HasFailed)
            return;
        wasGiven = true;
        m_Window.OpenPanel();
    }
}
