using System;
using System.Collections;
using Engine;

namespace Meta.Rooms;

/// <summary>Tells a component of taps on the room that no part of the interface has taken.</summary>
sealed class RoomTaps
{
    const float LongPress = 0.2f;

    readonly Component host;
    Routine watching;

    public RoomTaps(Component host, Camera camera, Action onTap)
    {
        this.host = host;
        Clicks = new(camera, autoReset: true, LongPress, blockUIMatch: _ => true);
        Clicks.OnClick += onTap;
    }

    public ClickSystem Clicks { get; }

    public void Start()
    {
        Stop();
        watching = host.StartRoutine(Watch(host.World.Time.Frame));
    }

    public void Stop()
    {
        watching?.Stop();
        Clicks.HardReset();
    }

    IEnumerator Watch(int firstFrame)
    {
        // A tap so short that it fits into this frame has done its work already: it is why the watch begins.
        while (host.World.Time.Frame == firstFrame)
            yield return null;
        while (Clicks.MoveNext())
            yield return null;
    }
}
