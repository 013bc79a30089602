using DataManagement;
using Engine;
using GameCore;
using MatchAudio;
using RorirIzido;
using Velmora.TowerOfChampions.Model;

namespace Game.App;

public sealed class GameManagersController : ManagersController
{
    protected override void StartTheGame()
    {
        if (m_InterfaceController == null)
            return;
        m_InterfaceController.Initilize();
        m_InterfaceController.DefaultStatement();
    }

    protected override void EndTheGame()
    {
        if (m_InterfaceController != null)
            m_InterfaceController.HideAll();
    }
}

/// <summary>Of the scene in which levels are played.</summary>
public sealed class GameSceneController : SimpleSceneController<GameManagersController>
{
    /// <summary>The track is silent by the time that the cover is closed, and the next scene begins its own.</summary>
    const float MusicFade = 0.5f;

    public BaseSceneLoader m_TowerOfChampionsSceneLoader;

    /// <summary>Levels take them in turn, so that neighbours differ.</summary>
    public SoundClip[] m_Tunes;

    public int MetaIndex => m_MetaSceneIndex;
    public int GameIndex => m_GameSceneIndex;

    public override bool ThisSceneManagersIsReady() => MainController.instance is { level: not null };

    protected override void OnStarted()
    {
        base.OnStarted();
        SceneMusic.Stop(MusicType.MetaFon);
        SceneMusic.Play(MusicType.GameFon, m_Tunes[Profile.GetCurrentLevel() % m_Tunes.Length]);
    }

    protected override CTween ShowSceneEffect(BaseSceneLoader loader) =>
        base.ShowSceneEffect(DataManager<EventDataManager>.Data.GetEvent<TowerOfChampionsData>().IsActive ? m_TowerOfChampionsSceneLoader : loader);

    protected override void OnBeginNextSceneLoading()
    {
        base.OnBeginNextSceneLoading();
        SceneMusic.FadeOut(MusicType.GameFon, MusicFade);
    }
}
