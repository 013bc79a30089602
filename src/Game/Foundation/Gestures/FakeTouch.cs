using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using GlobalExtentions.Math;

/// <summary>
/// A finger that isn't there, where its object is, for trying out code that takes its touches from here instead of the
/// screen.
/// </summary>
public class FakeTouch : Component
{
    static readonly List<FakeTouch> FakeTouches = [];

    [NotStored] public Touch Touch;

    bool _IsActive;
    Routine change;

    static FakeTouch() => World.OnNewWorld(FakeTouches.Clear);

    public static Touch[] Touches => [.. FakeTouches.Select(fake => fake.Touch)];

    /// <summary>An empty touch when there are not that many.</summary>
    public static Touch GetTouch(int index) => index < FakeTouches.Count ? FakeTouches[index].Touch : default;

    /// <summary>Puts the finger down or lifts it, which takes some frames.</summary>
    public new bool IsActive
    {
        get => _IsActive;
        set
        {
            if (value != _IsActive)
                change = StartRoutine(value ? Activate() : Deactivate());
        }
    }

    public int FingerID => _IsActive ? Touch.Finger : -1;
    public TouchPhase Phase => _IsActive ? Touch.Phase : TouchPhase.Canceled;

    Vector2 Place => new(Transform.Position.X, Transform.Position.Y);

    public IEnumerator Activate()
    {
        Touch = new Touch(FakeTouches.Count, TouchPhase.Began, Place, Place);
        FakeTouches.Add(this);
        _IsActive = true;
        yield return null;
        Touch.Phase = TouchPhase.Stationary;
    }

    public IEnumerator Deactivate()
    {
        Touch.Phase = TouchPhase.Ended;
        yield return null;
        _IsActive = false;
        yield return null;
        FakeTouches.Remove(this);
        for (var i = 0; i < FakeTouches.Count; i++)
            FakeTouches[i].Touch.Finger = i;
    }

    protected override void OnFrame()
    {
        if (!_IsActive || change is { IsRunning: true })
            return;
        Touch.Phase = new Vector3(Touch.Position, 0).IsNear(Transform.Position) ? TouchPhase.Stationary : TouchPhase.Moved;
        Touch.Position = Place;
    }

    protected override void OnDisabled() => change?.Stop();
}
