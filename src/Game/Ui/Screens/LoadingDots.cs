/*
 * Two endless indicators, one switching objects on in turn and one rewriting a text, each run by a
 * routine that enabling starts and disabling stops.
 */
using System;
using System.Collections;
using Engine;

namespace Game.Ui;

/// <summary>Shows its dots one by one, again and again.</summary>
public class LoadingDotsObject : Component
{
    public SceneObject[] m_DotImpls = [];
    public float m_WaitForADot = 0.3f;

    /// <summary>
    /// Kept so that stopping ends this routine alone.
    /// </summary>
    Routine _currentRoutine;

    public void KillCurrentRoutine() => _currentRoutine?.Stop();

    protected override void OnEnabled() => _currentRoutine = StartRoutine(Dots());
    protected override void OnDisabled() => KillCurrentRoutine();

    IEnumerator Dots()
    {
        // With an empty array the endless loop below would never reach a yield and would hang the
        // game.
        if (m_DotImpls is not { Length: > 0 })
        {
            EngineLog.Error($"[Loading Dots]: Any dots not assigned to {this}!");
            yield break;
        }
        var pause = Wait.Seconds(m_WaitForADot);
        while (true)
        {
            Array.ForEach(m_DotImpls, static dot => dot.Active = false);
            foreach (var dot in m_DotImpls)
            {
                dot.Active = true;
                yield return pause;
            }
        }
    }
}

/// <summary>Writes no dot, one, two and so on, again and again.</summary>
public class LoadingDotsText : Component
{
    public Text m_UIText;
    public float m_WaitForADot = 0.3f;
    public int m_MaxDotsCount = 3;

    protected override void OnEnabled() => StartRoutine(Dots());
    protected override void OnDisabled() => StopAllRoutines();

    IEnumerator Dots()
    {
        var pause = Wait.Seconds(m_WaitForADot);
        // With a maximum of 3 the counts run 0, 1, 2, 3, 0, so a round has four steps, the first
        // of them blank.
        for (var count = 0; ; count = count < m_MaxDotsCount ? count + 1 : 0)
        {
            m_UIText.IfAlive()?.Content = new('.', count);
            yield return pause;
        }
    }
}
