using Engine;

namespace Game.App;

/// <summary>Tells at the start what is wrong with saved data, and in which folder or file.</summary>
public abstract class FolderNotice : Component
{
    public Text m_FolderText;

    /// <summary>Null while there is nothing to tell.</summary>
    protected abstract string Place { get; }

    public void OpenIfDue()
    {
        if (Place is null)
            return;
        m_FolderText.Content = Place;
        SceneObject.Active = true;
    }

    [Operation]
    public virtual void Close() => SceneObject.Active = false;
}
