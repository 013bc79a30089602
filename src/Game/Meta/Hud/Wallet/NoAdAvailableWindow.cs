using Engine;
using Game.Ui;

namespace Meta.Hud;

/// <summary>Says that there is no advert to watch.</summary>
public class NoAdAvailableWindow : DirectionWindow
{
    public static bool GetInstance(out NoAdAvailableWindow window) => (window = World.Current.Find<NoAdAvailableWindow>(inactiveToo: true)) != null;

    public static void Open()
    {
        if (GetInstance(out var window))
            window.OpenWindow();
        else
            EngineLog.Error("Can't open no available window!");
    }
}
