using System;
using Engine;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

partial class CTween
{
    /// <summary>Ticks at whole multiples of an interval on the device's clock, for a number of times or without end.</summary>
    public class RealStopwatch(float tick_interval, int? loops_count = null) : CTween
    {
        DateTime m_StartTime;
        int m_CurrentLoop;

        /// <summary>Hears the seconds since the start.</summary>
        public event Action<double> OnTimerTick;

        protected override void Start() => m_StartTime = World.Current.Time.UtcNow;

        // Ticks missed in a long frame follow one a step.
        protected override bool Validate()
        {
            var elapsed = (World.Current.Time.UtcNow - m_StartTime).TotalSeconds;
            if (elapsed < tick_interval * (m_CurrentLoop + 1))
                return true;

            m_CurrentLoop++;
            OnTimerTick?.Invoke(elapsed);
            return loops_count == null || m_CurrentLoop < loops_count;
        }
    }
}
