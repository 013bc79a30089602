using System.Linq;
using Engine;
using Game.Ui;
using Testing.Extentions;

namespace Game.Tester;

/// <summary>Opens the testers' window in the scene's stack, while their tools are unlocked.</summary>
public sealed class TestingWizard : Component
{
    public const string Path = "Windows/Tester";

    WindowManager.Window window;

    [Operation]
    public void Open()
    {
        if (!Utils.PasswordIsActual() || World.FindAll<WindowManager>().FirstOrDefault() is not { } windows)
            return;
        if (window == null)
            window = World.Resources.Load<SceneObject>(Path).Clone(windows.SceneObject).Get<WindowManager.Window>();
        window.OpenWindow();
    }
}
