using Engine;

namespace Meta.Story;

/// <summary>Keeps the pointer from the scene between the steps of a tutorial, when nothing else covers it.</summary>
public sealed class PointerShield : Component
{
    [Operation] public void Cover(bool covers) => SceneObject.Active = covers;
}
