using System.Collections.Generic;
using Engine;

namespace SceneManagement.Navigation;

public class NavigationDictionary : Dictionary<string, EngineObject>;

/// <summary>Gives objects of its scene by keys, so that other content can refer to them.</summary>
public class SceneObjectNavigator : Component
{
    static SceneObjectNavigator instance;

    /// <summary>Objects or components.</summary>
    public NavigationDictionary m_NavigationDictionary = [];

    static SceneObjectNavigator() => World.OnNewWorld(() => instance = null);

    public static bool HasInstance() => instance != null;

    public static bool TryGetObject<T>(INavigationLink link, out T sceneObject) where T : EngineObject => TryGetObject(link.Key, out sceneObject);

    /// <summary>The object behind the key, or its component of that type. Says in the log when there is none.</summary>
    public static bool TryGetObject<T>(string key, out T sceneObject) where T : EngineObject
    {
        sceneObject = null;
        if (instance == null)
            instance = World.Current.Find<SceneObjectNavigator>();
        if (instance != null)
            return instance.TryGetObjectLocal(key, out sceneObject);
        EngineLog.Error($"Can't find instance of [{nameof(SceneObjectNavigator)}] on scene [{World.Current.ActiveScene.Name}]!");
        return false;
    }

    bool TryGetObjectLocal<T>(string key, out T sceneObject) where T : EngineObject
    {
        var found = m_NavigationDictionary.GetValueOrDefault(key);
        sceneObject = found as T ?? (found as SceneObject)?.Get<T>();
        if (sceneObject != null)
            return true;
        EngineLog.Error($"Can't get object with key [{key}] from [{this}]!");
        return false;
    }
}
