using Engine;

/// <summary>Writes to the log what events of content tell it.</summary>
public class DebugObject : Record
{
    [Operation]
    public void Log(object message) => EngineLog.Info($"{message}");

    [Operation]
    public void LogError(object message) => EngineLog.Error($"{message}");
}
