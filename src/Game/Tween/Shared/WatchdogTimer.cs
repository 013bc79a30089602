using System;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

partial class CTween
{
    /// <summary>Ends once the device's clock has reached a date, which it looks at now and then.</summary>
    public class WatchdogTimer(DateTime complete_date, float tick_interval) : CTween
    {
        readonly DateTime m_CompleteDate = complete_date.ToUniversalTime();
        DateTime m_NowTime;

        protected override void Start() => m_NowTime = World.Current.Time.UtcNow;

        protected override bool Validate()
        {
            var now = World.Current.Time.UtcNow;
            if ((now - m_NowTime).TotalSeconds < tick_interval)
                return true;

            m_NowTime = now;
            return now < m_CompleteDate;
        }
    }
}
