namespace GameCore;

/// <summary>The cells where new elements enter; nothing shows them.</summary>
public sealed class SpawnerModule : Module;
