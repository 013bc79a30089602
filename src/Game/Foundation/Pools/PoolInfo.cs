using Engine;

namespace GlobalExtentions;

/// <summary>Marks the object under which a pool keeps its items.</summary>
public class PoolInfo : Component
{
    bool init;

    public void Init(bool dontDestroyOnLoad)
    {
        if (init)
            return;
        init = true;
        if (dontDestroyOnLoad)
            World.Keep(SceneObject);
    }
}
