/*
 * Moves an object along one axis by adding an eased offset to its local position. Play picks a
 * random phase; OnFrame advances it and applies just the difference from the last offset, so
 * movement from elsewhere is kept. Stop leaves the offset in place, and a later Play takes that
 * position as the new centre.
 */
using System;
using System.Numerics;
using Engine;
using OvellPlugins.Tweens;

namespace Game.Ui;

/// <summary>Swings its object to and fro about the place where it found it.</summary>
public class Fluctuator : Component
{
    public Axis m_Axis = Axis.Vertical;

    /// <summary>From one end to the other.</summary>
    public float m_Amplitude = 30;
    public bool m_AutoPlay = true;
    public CTweenEase m_Ease = CTweenEase.EaseInOutQuad;

    /// <summary>Ways a second.</summary>
    public float m_Frequency = 1;

    CTween<float>.EaseTypeAction _easeMethod;
    float _currentTime;
    Vector3 _currentOffset;

    public bool Active { get; private set; }

    [Operation]
    public void Play()
    {
        Active = true;
        _currentTime = 2 * World.Random.Value;
        _currentOffset = Vector3.Zero;
        ResetEaseMethod();
    }

    /// <summary>It stays where it is.</summary>
    [Operation] public void Stop() => Active = false;
    [Operation] public void Pause() => Stop();

    /// <summary>
    /// Needed after m_Ease changes during play, as OnFrame uses the stored method.
    /// </summary>
    public void ResetEaseMethod() => _easeMethod = CTween<float>.GetEasedMethod(m_Ease);

    protected override void OnStarted()
    {
        if (m_AutoPlay)
            Play();
    }

    protected override void OnFrame()
    {
        if (!Active || _easeMethod is null)
            return;
        _currentTime = (_currentTime + World.Time.Delta * m_Frequency) % 2;
        // Folds the phase, 0 to 2, into a way there and back, then centres it: with amplitude 30
        // and the default ease, phase 0 gives -15, 0.5 gives 0, 1 gives 15 and 1.5 gives 0 again.
        var offset = _currentOffset.WithElement((int)m_Axis, (_easeMethod(1 - MathF.Abs(_currentTime - 1)) - 0.5f) * m_Amplitude);
        Transform.LocalPosition += offset - _currentOffset;
        _currentOffset = offset;
    }
}
