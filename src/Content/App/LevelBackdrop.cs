using Engine;
using Game.App;

namespace Content;

/// <summary>A blurred picture of the room, taken as a level begins, for the level to stand before.</summary>
static class LevelBackdrop
{
    [Asset("Data/ObjectStorage")]
    public static EngineObjectStorage Storage() => new();

    public static void AddTo(HomeScene home)
    {
        var camera = home.Add(new SceneObject("Shot camera")).Add(new Camera
        {
            Enabled = false,
            Layers = ["Default", "Back"],
            Background = home.Camera.Background,
        });
        var shooter = camera.SceneObject.Add(new Screenshooter { m_TargetCamera = camera, m_Quality = 0.25f });
        shooter.m_OnScreenReady.Bind(Made.By(Storage).AddObject);
        home.Controller.m_OnLevelStarting.Bind(shooter.TakeHiResShot);
    }
}
