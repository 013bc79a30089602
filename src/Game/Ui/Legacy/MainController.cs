using Engine;
using RorirIzido;

namespace RarozUzod.Legacy;

/// <summary>Tells the loading screen when the map stands, and keeps whether the controls are on.</summary>
public class MainController : Component
{
    public bool initialize;
    public bool controlls_deactiveted, controlls_activeted;

    /// <summary>Set once the characters are there.</summary>
    public bool m_char_int;

    public void Init() => InitializedQueue().Play();

    public CTween InitializedQueue() => initialize ? CTween.Empty : CTween.WaitUntil(() => m_char_int, () => MetaHelpers.IsInitMap = true);

    /// <summary>For content to bind to.</summary>
    [Operation] public void Initialized() { }

    [Operation] public void DeactivetedControlls() => (controlls_deactiveted, controlls_activeted) = (true, false);

    [Operation]
    public void ActivetedControlls()
    {
        if (!MetaHelpers.TaskIsPlaying)
            (controlls_deactiveted, controlls_activeted) = (false, true);
    }

    protected override void OnStarted() => Init();
}
