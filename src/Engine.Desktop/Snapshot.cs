namespace Engine.Desktop;

/// <summary>What the window shows so many seconds after a scene has been loaded, written to a PNG.</summary>
public sealed record Snapshot(string File, double After);
