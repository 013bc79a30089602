using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Draws one kind of element and owns the kind's rules.</summary>
public class Module : Component
{
    public AttributeType Type;

    /// <summary>The kind's view templates, by subtype where it has any.</summary>
    public RealAttribute[] attribute_prefabs;
}

/// <summary>The view of one element.</summary>
public class RealAttribute : Component
{
    /// <summary>Seconds.</summary>
    public virtual float DestructionTime() => 0;
}
