/*
 * Plays effects that are described as data: a group lists the changes, and GetTween turns it into
 * one tween. For each change the factory makes a handler, the handler takes a context from
 * m_TweenContexts, and its tween joins the rest. This happens anew at each request, so an edited
 * group counts from the next change on.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>A window whose four effects are described in content.</summary>
public class GenericTweenWindow : WindowManager.Window
{
    /// <summary>What the effects move; each description takes the first of its kind.</summary>
    public List<ITweenContext> m_TweenContexts = [];
    public TweenInfoGroup m_OnOpenEffects = new();
    public TweenInfoGroup m_OnCloseEffects = new();
    public TweenInfoGroup m_OnShowEffects = new();
    public TweenInfoGroup m_OnHideEffects = new();

    TweenHandlerFactory _factory;

    public override void Initialize() => _factory = new();

    /// <summary>Opens with an effect of that length, this once.</summary>
    public void Open(float duration)
    {
        // The length is read while OpenWindow builds the effects, so it can be put back right
        // after: with a usual 0.3, Open(1) builds with 1 and leaves 0.3 for the next opening.
        var usual = m_OnOpenEffects.GetDuration();
        m_OnOpenEffects.SetDuration(duration);
        OpenWindow();
        m_OnOpenEffects.SetDuration(usual);
    }

    public CTween GetTween(TweenInfoGroup tweenInfoGroup, IEnumerable<ITweenContext> tweenContexts)
    {
        // Initialize makes the factory that is needed below, and this public method may be called
        // before it has run.
        StartInitialization();
        var together = CTween.Group();
        foreach (var handler in tweenInfoGroup.TweenList.Select(_factory.Create))
        {
            // Configure keeps what it accepts, and Any stops there, so a later context can't
            // replace it. A handler that finds none is reported but still joined.
            if (!tweenContexts.Any(handler.Configure))
                EngineLog.Error($"Can't configure this: [{this}] with [{handler}]");
            together.Join(handler.Handle(tweenInfoGroup.GetDuration()));
        }
        return together;
    }

    protected override CTween OnOpenEffects() => GetTween(m_OnOpenEffects, m_TweenContexts);
    protected override CTween OnCloseEffects() => GetTween(m_OnCloseEffects, m_TweenContexts);
    protected override CTween OnShowEffects() => GetTween(m_OnShowEffects, m_TweenContexts);
    protected override CTween OnHideEffects() => GetTween(m_OnHideEffects, m_TweenContexts);
}
