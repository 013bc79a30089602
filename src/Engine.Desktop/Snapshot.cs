namespace Engine.Desktop;

/// <summary>What the window shows after so many seconds, written to a PNG.</summary>
public sealed record Snapshot(string File, double After);
