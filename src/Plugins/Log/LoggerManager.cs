/*
 * Passes the component's fields to Logger.Init when it is created. The Logger is static, so these
 * settings stay in force after the component is gone, until another Init or a new world.
 */
using Engine;

namespace OvellPlugins;

/// <summary>Sets up the <see cref="Logger"/> for a scene and those after it.</summary>
public class LoggerManager : Component
{
    public bool m_InitilizeOnAwake = true;
    public LogLevel m_LogLevel = LogLevel.Verbose;
    public bool m_ReceiveLogs = true;
    public int m_LogsCapacity = 100;
    public bool m_AutoWirteLog;
    public bool m_WriteLogOnApplicationPause;

    public static void Create(LoggerSettings settings) => Logger.Init(settings);

    protected override void OnCreated()
    {
        if (!m_InitilizeOnAwake)
            return;
        Create(new LoggerSettings
        {
            logLevel = m_LogLevel,
            receiveLogs = m_ReceiveLogs,
            logsCapacity = m_LogsCapacity,
            autoWriteLog = m_AutoWirteLog,
        });
    }

    protected override void OnPause(bool paused)
    {
        // With m_ReceiveLogs off nothing new is kept, but a pause still writes its session mark.
        if (m_WriteLogOnApplicationPause)
            Logger.WriteApplicationPause(paused);
    }
}
