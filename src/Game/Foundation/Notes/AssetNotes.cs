using System;
using Engine;

namespace Game.Foundation;

/// <summary>The text is the path of an asset that ships with the game.</summary>
public sealed class AssetPathAttribute(Type type) : FieldNoteAttribute
{
    public Type TargetType { get; } = type;

    public override string FaultIn(object value, World world) =>
        value is string { Length: > 0 } path && world.Resources.Load(TargetType, path) is null ? $"there is no {TargetType.Name} at \"{path}\"" : null;
}

/// <summary>The text is the name of an asset, which may lie in a bundle of its own.</summary>
public sealed class AssetNameAttribute(Type type) : FieldNoteAttribute
{
    public Type TargetType { get; } = type;
}

/// <summary>The text is taken from an object's name.</summary>
public sealed class GetNameAttribute(Type type) : FieldNoteAttribute
{
    public Type TargetType { get; } = type;
}

/// <summary>The field refers to objects of one kind only.</summary>
public sealed class ObjectReferencePickerAttribute(Type filter = null) : FieldNoteAttribute
{
    public Type Filter { get; } = filter ?? typeof(EngineObject);

    public override string FaultIn(object value, World world) =>
        value is null || Filter.IsInstanceOfType(value) ? null : $"{value} is no {Filter.Name}";
}
