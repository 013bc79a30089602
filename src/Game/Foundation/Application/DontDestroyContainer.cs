using Engine;

/// <summary>Lets its object, with all below it, survive scene changes.</summary>
public class DontDestroyContainer : Component
{
    protected override void OnCreated() => World.Keep(SceneObject);
}
