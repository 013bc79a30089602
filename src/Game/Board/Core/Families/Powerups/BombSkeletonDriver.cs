using Engine;

namespace GameCore;

/// <summary>Plays the animations of a power-up's figure, which hangs on the same object.</summary>
public sealed class BombSkeletonDriver : Component
{
    // The names of the animations.
    public string Idle;
    public string Active;
    public string Destract;

    /// <summary>The event in <see cref="Destract"/> at which the power-up goes off. Its time is a part of the whole, 0 to 1.</summary>
    public string DestructionCallback;

    Skeleton m_Animation;

    public Skeleton Animation => m_Animation != null ? m_Animation : m_Animation = Get<Skeleton>();

    SkeletonAnimation Destruction => Animation.Data.Find(Destract);

    /// <summary>Begins anew.</summary>
    public void ForceInitilize() => Animation.Initialize(again: true);

    public void PlayIdle() => Animation.Play(Idle, loops: true);
    public void PlayActive() => Animation.Play(Active, loops: true);

    /// <summary>Lasts until the power-up goes off.</summary>
    public Sequence DestroyAnimation() => new Sequence()
        .AppendCallback(() => Animation.Play(Destract))
        .AppendInterval(GetDestructionEventTime() / Animation.TimeScale);

    public float GetDestructionEventTime()
    {
        foreach (var happening in Destruction.Events)
            if (happening.Name == DestructionCallback)
                return Destruction.Duration * happening.Time;
        return Destruction.Duration;
    }

    /// <summary>How long the figure still moves after that.</summary>
    public float GetAfterDesstructionEventTime() => Destruction.Duration - GetDestructionEventTime();
}
