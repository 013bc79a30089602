using Engine;

namespace SceneManagement.Navigation;

public interface INavigationLink
{
    string Key { get; }
    bool TryGetObject(out EngineObject obj);
}

/// <summary>Refers to an object of one scene by its key there. In other scenes it leads nowhere.</summary>
[Stored]
public class NavigationLink : INavigationLink
{
    [Stored] string m_Key = "";
    [Stored, Scene] int m_SceneIndex;

    EngineObject uObject;

    public NavigationLink() { }

    public NavigationLink(string key, int sceneIndex) => (m_Key, m_SceneIndex) = (key, sceneIndex);

    public string Key => m_Key;

    /// <summary>The number of the scene.</summary>
    public int SceneIndex => m_SceneIndex;

    public bool TryGetObject(out EngineObject obj)
    {
        obj = null;
        if (World.Current.ActiveScene.Index != m_SceneIndex)
            return false;
        if (uObject == null && !SceneObjectNavigator.TryGetObject(this, out uObject))
            return false;
        obj = uObject;
        return true;
    }
}
