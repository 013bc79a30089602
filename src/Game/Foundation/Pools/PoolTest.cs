using System.Collections;
using System.Numerics;
using Engine;
using RorirIzido;

namespace Meta.Pool;

[Stored]
public class TestPool : BehaviourPool<PoolObjectTemplate>;

/// <summary>Shows a pool at work: ten effects a second around its object.</summary>
public class PoolTest : Component
{
    public TestPool m_Pool = new();

    bool m_Spawn;

    protected override void OnStarted()
    {
        m_Pool.Preload(Transform);
        Play();
    }

    protected override void OnDisabled() => StopAllRoutines();

    [Operation]
    public void Play() => StartRoutine(Spawn());

    IEnumerator Spawn()
    {
        if (m_Spawn)
            yield break;
        m_Spawn = true;
        while (true)
        {
            yield return Wait.Seconds(0.1f);
            var place = World.Random.Value * World.Random.InsideUnitCircle * 5;
            var item = m_Pool.Spawn(new Vector3(place, 0), Quaternion.Identity, Transform);
            CTween.PlayDelayCall(1, item.Deactivate);
        }
    }
}
