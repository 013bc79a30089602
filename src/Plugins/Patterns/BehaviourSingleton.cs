using Engine;

namespace OvellPlugins.Patterns;

/// <summary>A component of which the game has one: found in the loaded scenes, or made when it is first asked for.</summary>
public abstract class BehaviourSingleton<T> : Component where T : BehaviourSingleton<T>, new()
{
    protected static T m_Instance;

    static BehaviourSingleton() => World.OnNewWorld(() => m_Instance = null);

    public static T Instance
    {
        get
        {
            GetInstance(out var instance);
            return instance;
        }
    }

    /// <summary>Whether there is one now, made just now or not.</summary>
    public static bool GetInstance(out T instance, bool create_if_not_found = true)
    {
        if (m_Instance == null)
            m_Instance = Singletons.Find<T>(create_if_not_found);
        instance = m_Instance;
        return instance != null;
    }
}
