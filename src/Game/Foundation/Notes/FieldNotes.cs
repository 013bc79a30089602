using System;
using Engine;

namespace Game.Foundation;

/// <summary>The colour is written as web pages write it.</summary>
public sealed class ColorHtmlPropertyAttribute : FieldNoteAttribute;

/// <summary>The value can be handed on as JSON.</summary>
public sealed class CopyAsJsonAttribute : FieldNoteAttribute;

/// <summary>The vector is a direction.</summary>
public sealed class DirectionAttribute : FieldNoteAttribute;

/// <summary>The list is filled by dropping things on it.</summary>
public sealed class DragAndDropAreaAttribute : FieldNoteAttribute;

/// <summary>The number is an angle in degrees, counted from an offset.</summary>
public sealed class AngleAttribute(float offset) : FieldNoteAttribute
{
    public float Offset { get; } = offset;
}

/// <summary>The property is shown among the fields.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ExposePropertyAttribute : Attribute
{
    public ExposePropertyAttribute() { }
    public ExposePropertyAttribute(int order) => Order = order;
    public ExposePropertyAttribute(string tag) => Tag = tag;

    public int Order { get; }
    public string Tag { get; } = "";
}
