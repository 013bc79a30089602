/*
 * Moves one shader parameter that the whole world shares: enabling starts a loop that waits a
 * random 20 to 30 seconds and then runs the tween, and disabling stops it.
 */
using System.Collections;
using Engine;
using RorirIzido;

namespace RarozUzod;

/// <summary>Now and then sweeps a glare across all that has a shader for it.</summary>
public class InterfaceController : Component
{
    const string GlareKey = "_UIGlareCenter";

    /// <summary>
    /// Checked only before each wait; once the loop has ended, it takes a new enabling to start it.
    /// </summary>
    public bool is_glare = true;

    public CTween Glare() => CTween.DoValue(1, center => World.ShaderParameters.Set(GlareKey, center));

    protected override void OnCreated() => World.ShaderParameters.Set(GlareKey, 0);
    protected override void OnEnabled() => StartRoutine(GlareLoop());
    protected override void OnDisabled() => StopAllRoutines();

    IEnumerator GlareLoop()
    {
        while (is_glare)
        {
            yield return Wait.Seconds(World.Random.Range(20, 30));
            yield return Glare();
        }
    }
}
