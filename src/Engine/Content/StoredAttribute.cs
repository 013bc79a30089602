namespace Engine;

/// <summary>
/// On a non-public field or property: it belongs to the object and is cloned, frozen and thawed, as public fields are.
/// On a plain class: content may name it where a field leaves the class open.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class StoredAttribute : Attribute;

/// <summary>Marks a public field that is run-time state only.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotStoredAttribute : Attribute;
