using Engine;

namespace GameCore;

/// <summary>Begins the object's loop at a time of chance, so that no two move in step.</summary>
public sealed class IdleMotion : Component
{
    protected override void OnCreated() => Get<ClipPlayer>().States[0].NormalizedTime = World.Random.Value;
}
