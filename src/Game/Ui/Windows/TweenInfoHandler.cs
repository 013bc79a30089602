/*
 * Pairs each kind of info with the one kind of context that it can change, and builds the tween
 * for it. GenericTweenWindow gets a handler from the factory, offers it contexts through
 * Configure, then calls Handle. The tweens look up the context at each step, so it has to stay in
 * place while they run.
 */
using Game.Foundation;
using OvellPlugins.Patterns.Factory;
using RorirIzido;

namespace Game.Ui;

/// <summary>Turns the description of a change into its tween. Without a context that only takes its time.</summary>
public interface ITweenInfoHandler
{
    CTween Handle(float duration);

    /// <summary>Keeps the context if it is of the right kind.</summary>
    bool Configure(ITweenContext context);
}

public class TweenHandlerFactory : GenericFactory<ITweenInfoHandler, ITweenInfo>;

public abstract class TweenInfoHandler<T>(T tweenInfo) : ITweenInfoHandler where T : ITweenInfo
{
    protected readonly T TweenInfo = tweenInfo;

    public abstract CTween Handle(float duration);
    public abstract bool Configure(ITweenContext context);
}

public class AlphaTweenInfoHandler(AlphaTweenInfo tweenInfo) : TweenInfoHandler<AlphaTweenInfo>(tweenInfo)
{
    CanvasGroupTweenContext _context;

    /// <summary>
    /// A context of the wrong kind also clears one kept before, so offering must stop at the first
    /// success. Given a rectangle, a canvas group and a transform in turn, the first leaves null,
    /// the second is kept, and the third must not be tried.
    /// </summary>
    public override bool Configure(ITweenContext context) => (_context = context as CanvasGroupTweenContext) is not null;

    public override CTween Handle(float duration) =>
        CTween.Do(TweenInfo.From, TweenInfo.To, duration, alpha => _context?.CanvasGroup.Alpha = alpha).SetEase(TweenInfo.Ease);
}

public class AnchoredPositionTweenInfoHandler(AnchoredPositionTweenInfo tweenInfo) : TweenInfoHandler<AnchoredPositionTweenInfo>(tweenInfo)
{
    RectTransformTweenContext _context;

    public override bool Configure(ITweenContext context) => (_context = context as RectTransformTweenContext) is not null;

    /// <summary>
    /// The getter returns the described start, not the present place, so the slide begins at From
    /// wherever the rectangle stands.
    /// </summary>
    public override CTween Handle(float duration) =>
        CTween.Do(() => TweenInfo.From, place => _context?.RectTransform.AnchoredPosition = place, TweenInfo.To, duration).SetEase(TweenInfo.Ease);
}

public class ScaleTweenInfoHandler(ScaleTweenInfo tweenInfo) : TweenInfoHandler<ScaleTweenInfo>(tweenInfo)
{
    TransformTweenContext _context;

    public override bool Configure(ITweenContext context) => (_context = context as TransformTweenContext) is not null;

    public override CTween Handle(float duration) =>
        CTween.Do(TweenInfo.From, TweenInfo.To, duration, scale => _context?.Transform.SetScale(scale)).SetEase(TweenInfo.Ease);
}
