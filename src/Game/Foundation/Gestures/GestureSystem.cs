using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

/// <summary>
/// Follows one press at a time from its beginning to its end and says what it means. A component runs it as a routine.
/// Places are pixels from the lower left corner.
/// </summary>
/// <param name="targetCamera">Looks at the world; the main camera without one.</param>
/// <param name="autoReset">Goes on with the next press; else the routine ends with the first.</param>
/// <param name="breakDelay">Seconds after which a press is a long one, and no click; never without a value.</param>
/// <param name="blockUIMatch">Says which part of the interface keeps presses to itself. The topmost is asked first.</param>
public abstract class GestureSystem(Camera targetCamera, bool autoReset, float? breakDelay, Func<Rectangle, bool> blockUIMatch) : IEnumerator
{
    public enum State { Null = 0, Start = 1, DragHold = 2, DragMove = 3, Break = 4, End = 5 }

    /// <summary>How far a press may tremble before it counts as a drag.</summary>
    const float DeltaMagnitude = 10;

    /// <summary>How far from the camera meshes of chosen layers may be.</summary>
    const float MaskedReach = 100;

    protected Vector2 m_LastPosition;
    bool Pressed;

    /// <summary>A press begins.</summary>
    public event Action<Vector2> OnDown;

    /// <summary>It ends, whatever it meant.</summary>
    public event Action<Vector2> OnUp;

    /// <summary>Each frame in which it is held without being moved.</summary>
    public event Action<Vector2> OnDrag;

    /// <summary>Each frame in which it is moved.</summary>
    public event Action<Vector2> OnDragMoved;

    /// <summary>A part of the interface kept the press to itself; nothing else is told about it.</summary>
    public event Action<Vector2, Rectangle> OnUIRaycast;

    public State CurrentState { get; private set; }
    public Vector2 StartPosition { get; private set; }

    /// <summary>From the present place back to that of the last move, or of the beginning.</summary>
    public Vector2 LastDeltaPixels { get; private set; }

    /// <summary>The same in the world.</summary>
    public Vector3 LastDeltaPosition { get; private set; }

    /// <summary>Seconds of game time.</summary>
    public float PressedTime { get; private set; }

    public bool Moved { get; private set; }
    public bool Breaked { get; private set; }

    /// <summary>True from the end of a press until the next reset; null before.</summary>
    public bool? Upped { get; private set; }

    public bool BlockedByUI { get; private set; }

    /// <summary>What of the interface lay under the last press, the topmost first. Filled only when the interface can block.</summary>
    public List<Rectangle> AllUI { get; private set; } = [];

    /// <summary>Keeps everything as it is. What the player does meanwhile goes unseen.</summary>
    public bool IsPaused { get; set; }

    public object Current => null;

    protected Camera TargetCamera => targetCamera != null ? targetCamera : World.Current.Camera;
    protected float? BreakDelay => breakDelay;

    protected abstract bool IsBeginning { get; }
    protected abstract bool IsEnding { get; }
    protected abstract Vector2 Position { get; }

    public bool MoveNext()
    {
        if (IsPaused)
            return true;
        Look();
        if (!Pressed)
        {
            if (!IsBeginning)
                return true;
            if (IsBlocked())
                return Finish();
            Begin();
            OnDown?.Invoke(Position);
        }
        if (!IsEnding)
        {
            Hold();
            return true;
        }
        End();
        return Finish();
    }

    /// <summary>Forgets the press; who listens stays.</summary>
    public virtual void Reset()
    {
        CurrentState = State.Null;
        Pressed = Breaked = Moved = BlockedByUI = IsPaused = false;
        Upped = null;
        PressedTime = 0;
    }

    public void HardReset() => Reset();

    /// <summary>Where the press meets meshes, the nearest first.</summary>
    public List<RayHit> GetAll() => World.Current.Colliders.Along(TargetCamera.RayThrough(Position));

    /// <param name="mask">A bit for each layer of colliders that counts.</param>
    /// <inheritdoc cref="GetAll()"/>
    public List<RayHit> GetAll(int mask) => World.Current.Colliders.Along(TargetCamera.RayThrough(Position), MaskedReach, mask);

    /// <summary>The first of <see cref="GetAll()"/> that fits, or an empty one.</summary>
    public RayHit Find(Predicate<RayHit> match) => GetAll().Find(match);

    /// <inheritdoc cref="Find(Predicate{RayHit})"/>
    public RayHit Find(int mask, Predicate<RayHit> match) => GetAll(mask).Find(match);

    /// <summary>The flat colliders under the press, the latest first.</summary>
    public List<Collider> GetAll2D(int mask = Colliders.AllLayers)
    {
        var place = Position.ToWorldPosition(TargetCamera);
        return World.Current.Colliders.At(new Vector2(place.X, place.Y), mask);
    }

    /// <summary>The first of <see cref="GetAll2D"/> that fits, or nothing.</summary>
    public Collider Find2D(Predicate<Collider> match) => GetAll2D().Find(match);

    /// <inheritdoc cref="Find2D(Predicate{Collider})"/>
    public Collider Find2D(int mask, Predicate<Collider> match) => GetAll2D(mask).Find(match);

    /// <summary>Counts the press as begun there.</summary>
    public void ResetPosition(Vector2 position) => StartPosition = m_LastPosition = position;

    /// <summary>Takes in what the player does in this frame.</summary>
    protected virtual void Look() { }

    /// <summary>The press has become a long one.</summary>
    protected abstract void Break();

    /// <summary>The press ends and was no long one, however far it was moved.</summary>
    protected abstract void Click();

    protected void Begin()
    {
        Pressed = true;
        CurrentState = State.Start;
        ResetPosition(Position);
    }

    protected virtual void Hold()
    {
        LastDeltaPixels = m_LastPosition - Position;
        LastDeltaPosition = m_LastPosition.ToWorldPosition(TargetCamera) - Position.ToWorldPosition(TargetCamera);
        if (Vector2.Distance(StartPosition, Position) > DeltaMagnitude && LastDeltaPixels != Vector2.Zero)
        {
            CurrentState = State.DragMove;
            m_LastPosition = Position;
            Moved = true;
            OnDragMoved?.Invoke(Position);
        }
        else
        {
            CurrentState = State.DragHold;
            OnDrag?.Invoke(Position);
        }

        PressedTime += World.Current.Time.Delta;
        if (Breaked || !(PressedTime >= breakDelay))
            return;
        Break();
        CurrentState = State.Break;
        Breaked = true;
    }

    protected virtual void End()
    {
        (LastDeltaPixels, LastDeltaPosition) = (default, default);
        Upped = true;
        CurrentState = State.End;
        if (!Breaked)
            Click();
        OnUp?.Invoke(Position);
    }

    bool Finish()
    {
        if (autoReset)
            Reset();
        return autoReset;
    }

    protected virtual bool IsBlocked()
    {
        if (blockUIMatch is null)
            return false;
        AllUI = [.. World.Current.Interaction.HitsAt(Position).Select(hit => hit.Transform).OfType<Rectangle>()];
        if (AllUI.FirstOrDefault(blockUIMatch) is not { } blocker)
            return false;
        BlockedByUI = true;
        OnUIRaycast?.Invoke(Position, blocker);
        return true;
    }
}
