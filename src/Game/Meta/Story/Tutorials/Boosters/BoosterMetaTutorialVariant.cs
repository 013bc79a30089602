/*
 * Introduces the boosters that are new to the player, with movies and gifts. A variant is used in
 * a fixed order: Initialize prepares it and calls back when ready, GetTutorialTweens gives the
 * steps to queue, and EndTutorial clears up after them. Both variants leave the gifts to
 * BoosterTutorialPresenter, which also marks them as shown and saves. The simple one needs no
 * window, while the standard one loads a window first and takes the boosters to animate from it.
 */
using System;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using GameCore;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Story;

/// <summary>One way to introduce the boosters at home.</summary>
public abstract class BoosterMetaTutorialVariant : Component
{
    // For its movies.
    public LocalizedString[] m_Strings = [];
    public Vignette m_Vignette;
    public Text m_TutorialText;
    public Transform m_TutorialPopupTransform;

    /// <summary>They play one after another.</summary>
    public abstract CTween[] GetTutorialTweens();

    /// <summary>Doesn't call back when it can't be shown.</summary>
    public abstract void Initialize(Action onInitializationCompleted);

    public abstract void EndTutorial();

    [Operation]
    public void SetTutorialText(int index)
    {
        // An index out of range, or an empty slot, leaves the text as it is.
        if (m_Strings.ElementAtOrDefault(index) is { } text)
            m_TutorialText.Content = text;
    }

    [Operation] public void ScaleTutorialPopup(bool show) => m_TutorialPopupTransform.DOScale(show ? Vector3.One : Vector3.Zero, 0.5f).SetEase(CTweenEase.EaseOutCubic).Play();
}

public class SimpleBoostersTutorialVariant : BoosterMetaTutorialVariant
{
    public MovieBehaviour m_TutorialMovie;

    BoosterTutorialPresenter _presenter;

    public override void Initialize(Action onInitializationCompleted)
    {
        // No loader is needed, as this variant uses the presenter for the gifts only; GetView
        // stays null here.
        _presenter = new(null);
        onInitializationCompleted();
    }

    /// <summary>
    /// The gifts are a step of their own, so they are given when the queue runs and not when the
    /// array is built. Initialize must have made the presenter by then.
    /// </summary>
    public override CTween[] GetTutorialTweens() => [CTween.Action(_presenter.AppendBoosters), m_TutorialMovie.BuildMovie()];

    public override void EndTutorial() { }
}

/// <summary>The boosters jump out of a toolbox, and fly into the Play button.</summary>
public class StandardBoostersTutorialVariant : BoosterMetaTutorialVariant
{
    const float FadeTime = 0.3f, FlightTime = 1;

    public MovieBehaviour m_ToolBoxTutorialMovie, m_StartLevelTutorialMovie;
    public BoosterTutorFrame m_BoosterTutorFrame;
    public Button m_StartWindowButton;
    public ContentReference m_WindowReference = new();
    public Transform m_WindowParent;

    BoosterTutorialPresenter _presenter;

    /// <summary>
    /// Null until the load in Initialize has finished, so whatever uses it must come after that.
    /// </summary>
    BoosterTutorialWindow Window => _presenter.GetView();

    public override void Initialize(Action onInitializationCompleted)
    {
        _presenter = new(new AssetReferenceLoader<BoosterTutorialWindow>(m_WindowReference, m_WindowParent));
        _presenter.Load(() =>
        {
            // The frame gets its tween before the call back, which is what hooks the tutorial to
            // the Play button.
            m_BoosterTutorFrame.SetTween(Window.GetTutorialTween());
            onInitializationCompleted();
        });
    }

    /// <summary>
    /// Collecting reads the window's boosters during this call, before the toolbox movie has
    /// played, so the window must already be loaded.
    /// </summary>
    public override CTween[] GetTutorialTweens() => [m_ToolBoxTutorialMovie.BuildMovie(), Collecting(), m_StartLevelTutorialMovie.BuildMovie()];

    [Operation] public void OpenTutorialWindow() => Window.OpenWindow();

    [Operation] public override void EndTutorial() => Window.CloseWindow();

    CTween Collecting() => CTween.Queue()
        .AppendCallback(() =>
        {
            Window.HideAllTexts(FadeTime);
            _presenter.AppendBoosters();
        })
        .AppendInterval(FadeTime)
        .Append(CTween.Group(Window.GetBoosters().Select((booster, i) =>
        {
            // The delays are 0.3, 0.2, 0.1 and then 0, so the later boosters take off first. Max
            // keeps the fifth and those after it from a negative delay.
            var delay = Math.Max(0.3f - 0.1f * i, 0);
            return Flight(booster, m_StartWindowButton.Transform).SetDelay(delay);
        })));

    static CTween Flight(BoosterTutorialObject booster, Transform button)
    {
        var picture = booster.GetImage().Transform;
        // Lies 1 along x and 2 along y from the midpoint: between (0, 0) and (4, 0) it is (3, 2).
        // It is worked out anew at each step, so the path follows a button that moves.
        Vector3 Bend() => (booster.Transform.Position + button.Position) / 2 + new Vector3(1, 2, 0);
        // The start is read from the booster and not from the picture, whose own position this
        // changes at each step.
        void Fly(float way) => picture.Position = CTweenBezier3.CalculateBezierPoint(way, booster.Transform.Position, Bend(), button.Position);
        // The picture shrinks as it flies, and is gone before the button pulses. Each pulse starts
        // from a fixed scale of 1, so pulses that overlap don't add up.
        return CTween.Queue()
            .Append(CTween.Group(
                CTween.DoValue(FlightTime, Fly).SetEase(CTweenEase.EaseInQuad),
                picture.DOScale(new Vector3(0.1f), FlightTime).SetEase(CTweenEase.EaseInQuad),
                booster.SetShine(false, 0.5f),
                booster.SetText(false, 0.5f)))
            .AppendCallback(() => picture.SceneObject.Destroy())
            .Append(button.DOScale(Vector3.One, new Vector3(1.2f, 1.2f, 1), 0.2f).SetLoopType(CTweenLoop.PingPong, 1));
    }
}

public class BoosterTutorialPresenter(IAsyncAssetLoader<BoosterTutorialWindow> _loader)
{
    BoosterTutorialWindow _window;

    /// <summary>Calls back only for the load that brings the window.</summary>
    public void Load(Action onLoadComplete)
    {
        if (_window == null)
            _loader?.LoadAsync(window =>
        {
            _window = window;
            onLoadComplete?.Invoke();
        });
    }

    public BoosterTutorialWindow GetView() => _window;

    /// <summary>Gives one of each that is new to the player.</summary>
    public void AppendBoosters()
    {
        // Each gift is marked as it is given, and the one save after the loop stores them all
        // together.
        foreach (var index in StartBoosters.Unknown)
        {
            StartBoosters.Give(index, 1);
            Profile.Boosters.SetBoosterTutorialShown(index);
        }
        DataManager<Repository>.Save();
        BoosterShopController.UpdateInfoDelegate?.Invoke();
    }
}
