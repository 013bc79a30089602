namespace Engine;

/// <summary>Content that can't be written or read: says what is wrong, in which object and field.</summary>
public sealed class ContentException(string message, Exception? inner = null) : Exception(message, inner);
