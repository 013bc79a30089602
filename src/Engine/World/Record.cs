namespace Engine;

/// <summary>A record of configuration: settings that content holds and the game reads, shared by all who refer to it.</summary>
public abstract class Record : EngineObject
{
    /// <summary>Runs once after the record was read from content, which for a scene happens on another thread.</summary>
    protected internal virtual void OnLoaded() { }
}
