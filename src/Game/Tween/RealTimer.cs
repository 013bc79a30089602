using System;
using Engine;
using Meta.Core;

namespace RorirIzido;

partial class CTween
{
    /// <summary>
    /// Counts down on the device's clock, pauses and time in the background included. Listeners hear the seconds left
    /// at the start, at every tick and once more at the end.
    /// </summary>
    public class RealTimer(float duration, float tickInterval) : CTween, ITimer
    {
        DateTime m_StartTime;
        double m_Duration = duration;

        public event TimerTickCallback OnTimerTick;

        /// <summary>At every frame until the clock has come back to the last tick. The countdown stands still meanwhile: what ends at a date ends later.</summary>
        public event Action OnClockSetBack;

        /// <summary>Seconds, as of the last tick.</summary>
        public float TimeLeft => (float)m_Duration;

        public bool IsPlaying => IsTweening && !IsDestroyed;

        public void Destory(bool complete) => Destroy(complete);

        protected override void Start()
        {
            m_StartTime = World.Current.Time.UtcNow;
            OnTimerTick?.Invoke(TimeLeft);
        }

        protected override bool Validate()
        {
            var now = World.Current.Time.UtcNow;
            var span = (now - m_StartTime).TotalSeconds;
            if (span < 0)
                OnClockSetBack?.Invoke();
            if (span < tickInterval)
                return true;

            m_StartTime = now;
            m_Duration -= span;
            OnTimerTick?.Invoke(TimeLeft);
            // Half a second or less counts as over.
            return Math.Round(m_Duration) > 0;
        }

        protected override void Complete() => OnTimerTick?.Invoke(TimeLeft);
    }
}
