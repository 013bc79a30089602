using Engine;

namespace QVPlugins.ContentManagement;

/// <summary>Runs the loads of code that has no scene object of its own, across scene changes.</summary>
class Routiner : Component
{
    static Routiner _instance;

    static Routiner() => World.OnNewWorld(() => _instance = null);

    public static Routiner Instance
    {
        get
        {
            if (_instance != null) return _instance;
            var host = World.Current.Create(nameof(Routiner));
            World.Current.Keep(host);
            return _instance = host.Add<Routiner>();
        }
    }
}
