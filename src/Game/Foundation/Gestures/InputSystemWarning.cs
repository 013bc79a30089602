using Engine;

/// <summary>Marks its object, and does nothing else.</summary>
public class InputSystemWarning : Component;
