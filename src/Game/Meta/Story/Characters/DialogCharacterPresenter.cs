/*
 * Drives a character's view in a dialog: which emotion it shows, and how it is highlighted,
 * scaled, ordered and moved. The base class turns effects into one group of tweens at a time, kept
 * in _currentAnimation, while the subclasses switch emotions by picture or by skeleton animation.
 * Both make the view transparent when built and set its alpha to 1 when an emotion shows. Dispose
 * stops the tweens and then lets the subclass release view and asset.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;

namespace Meta.Story;

public interface IDialogCharacterPresenter : IDisposable
{
    /// <summary>0 is the left one.</summary>
    int Side { get; }
    string Name { get; }

    void SwitchEmotion(int emotion, float animationTime);
    void BreakAnimations(bool complete);
    void Select(IEnumerable<IEffectInfo> effects);
    void Deselect(IEnumerable<IEffectInfo> effects);
    void SetDefaultStatement();
}

/// <summary>Lets a character step forward and back. It is unseen until its first emotion shows.</summary>
public abstract class CharacterPresenter(ICharacterView view, int side) : IDialogCharacterPresenter
{
    /// <summary>A time that is over in its first step.</summary>
    public const float Instant = float.Epsilon;

    /// <summary>
    /// -1 is no emotion's index, so a first call with 0 isn't taken for a repeat.
    /// </summary>
    protected int _currentEmotion = -1;

    CTween _currentAnimation;
    bool _disposed;

    public int Side => side;
    public abstract string Name { get; }

    public abstract void SwitchEmotion(int emotion, float animationTime);

    public void Select(params IEnumerable<IEffectInfo> effects) => SetState(effects, selected: true);
    public void Deselect(params IEnumerable<IEffectInfo> effects) => SetState(effects, selected: false);

    public void SetDefaultStatement()
    {
        SwitchEmotion(0, Instant);
        // Size and highlight 0 are also where Deselect ends, so a following Select starts without
        // a jump.
        view.SetSize(0);
        view.SetHighlight(0);
        view.SetActive(true);
    }

    public void BreakAnimations(bool complete)
    {
        _currentAnimation?.Destroy(complete);
        _currentAnimation = null;
    }

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        // The tweens call the view's setters, so they have to stop before Release takes the view
        // away.
        BreakAnimations(complete: false);
        Release();
    }

    protected abstract void Release();

    void SetState(IEnumerable<IEffectInfo> effects, bool selected)
    {
        // The running group is completed before the new tweens are built: Move starts from
        // view.Position, which would otherwise be a point on the way.
        BreakAnimations(complete: true);
        _currentAnimation = CTween.Group(effects.Select(effect => TweenOf(effect, from: selected ? 0 : 1, to: selected ? 1 : 0)));
        _currentAnimation.Play();
    }

    /// <summary>
    /// from and to matter to Highlight and Scale; Order and Move do the same for Select and
    /// Deselect. An effect of another kind gives null.
    /// </summary>
    CTween TweenOf(IEffectInfo effect, float from, float to) => effect switch
    {
        Highlight(var time) => CTween.Do(from, to, time, view.SetHighlight),
        Scale(var time) => CTween.Do(from, to, time, view.SetSize).SetEase(CTweenEase.EaseOutQuad),
        Order(var time) => CTween.DelayCall(time, view.SetLastSibling),
        Move(var time, var place) => CTween.Do(view.Position, place, time, view.SetPosition).SetEase(CTweenEase.EaseOutQuad),
        _ => null,
    };
}

public class DialogCharacterPresenter : CharacterPresenter
{
    readonly IDialogCharacterView _view;
    readonly ICharacterInfoAsset _infoAsset;

    public DialogCharacterPresenter(IDialogCharacterView view, ICharacterInfoAsset infoAsset, int side, DialogCharacterViewSettings viewSettings) : base(view, side)
    {
        (_view, _infoAsset) = (view, infoAsset);
        view.SetDialogCharacterViewSettings(viewSettings);
        view.SetAlpha(0);
    }

    public override string Name => _infoAsset.Name;

    public override void SwitchEmotion(int emotion, float animationTime)
    {
        if (emotion == _currentEmotion || !_infoAsset.GetEmotion(emotion, out var face))
            return;
        face.WhenLoaded(picture =>
        {
            // The view can be gone by the time the picture arrives. _currentEmotion is set only
            // after showing, so a picture that failed can be asked for again.
            if (picture == null || !Alive.Is(_view))
                return;
            _view.SetAlpha(1);
            _view.SetEmotion(picture, animationTime);
            _currentEmotion = emotion;
        });
    }

    protected override void Release()
    {
        (_view as DialogCharacterView)?.SceneObject.Destroy();
        _infoAsset.UnloadAll();
    }
}

public class DialogAnimatedCharacterPresenter : CharacterPresenter
{
    readonly IDialogAnimatedCharacterView _view;
    readonly IAnimatedCharacterInfoAsset _infoAsset;

    public DialogAnimatedCharacterPresenter(DialogCharacterViewSettings settings, IDialogAnimatedCharacterView view, IAnimatedCharacterInfoAsset infoAsset, int side) : base(view, side)
    {
        (_view, _infoAsset) = (view, infoAsset);
        view.SetViewSettings(settings);
        view.SetAlpha(0);
    }

    public override string Name => _infoAsset.Name;

    /// <summary>An instant change plays its animation once; any other loops it.</summary>
    public override void SwitchEmotion(int emotion, float animationTime)
    {
        // GetEmotion hands the animation over at once, so no callback is needed, and an unknown
        // index leaves the present animation as it is.
        if (emotion == _currentEmotion || !_infoAsset.GetEmotion(emotion, out var animation))
            return;
        _view.SetAlpha(1);
        _view.SetEmotion(animation.Name, loop: animationTime > Instant);
        _currentEmotion = emotion;
    }

    protected override void Release()
    {
        // The view goes first, as it may still show the figure that the asset then releases.
        _view.Dispose();
        _infoAsset.Dispose();
    }
}
