using System;
using Engine;

namespace Game.Ui;

/// <summary>Tells tools what an attribute of theirs may mark.</summary>
public sealed class EditorUsageAttribute(AttributeTargets attributeTargets) : Attribute
{
    public readonly AttributeTargets AttributeTargets = attributeTargets;
}

/// <summary>The list is filled by dropping things on it.</summary>
public sealed class DragNDropAreaAttribute : FieldNoteAttribute;
