using System;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;
using OvellPlugins.Tweens;
using OvellPlugins.Tweens.Extentions.Animations;

namespace Meta.Story;

public interface IDialogView
{
    event Action OnMoveNextButtonClick;
    event Action OnBreakButtonClick;

    /// <summary>It is opening or closing.</summary>
    bool OpeningInProcess { get; }

    /// <summary>Where the characters stand: left, then right.</summary>
    Rectangle[] Sides { get; }
    IVFXTextField DialogTextField { get; }
    IVFXTextField[] CharacterNameFields { get; }
    IFactory<IDialogCharacterView> CharacterViewFactory { get; }

    void Initialize();

    /// <param name="onComplete">Called once it is open.</param>
    /// <param name="pause">Seconds before it shows. It keeps all clicks from what lies behind it already then.</param>
    void Open(Action onComplete, float pause);

    void Close(Action onComplete);
    void ShowTail(int side, float position);
    void DisableBreakAction(bool value);
}

/// <summary>The window of dialogs: two sides, a bubble, and bars as in the cinema.</summary>
public class DialogView : Component, IDialogView
{
    public ClipPlayer m_Animation;
    public Clip m_OpenClip;
    public Clip m_CloseClip;
    public Rectangle m_LeftSideParent;
    public Rectangle m_RightSideParent;
    public Button m_MoveNextButton;
    public Button m_BreakButton;
    public Rectangle m_CinemaFrameBottomRect;
    public Rectangle m_CinemaFrameTopRect;
    public DialogMainTextField m_DialogMainTextField;
    public Rectangle m_Tail;
    public float m_AfterCloseInterval = 0.3f;
    public DialogCharacterTextField m_LeftNameFields;
    public DialogCharacterTextField m_RightNameField;
    public DialogCharacterView m_DialogCharacterView;

    /// <summary>How far the tail withdraws behind the bubble, and the seconds in which it leaves one speaker and reaches the next.</summary>
    const float TailDepth = 80, TailLeaves = 0.1f, TailComes = 0.2f;

    /// <summary>Seconds after a phrase was typed in which a click was still meant to show the whole of it.</summary>
    const float Reaction = 0.2f;

    bool initilized;
    double typedAt = double.NegativeInfinity;
    CTween tween, tailTween;

    public event Action OnMoveNextButtonClick;
    public event Action OnBreakButtonClick;

    public bool OpeningInProcess => tween is not null;
    public Rectangle[] Sides => [m_LeftSideParent, m_RightSideParent];
    public IVFXTextField DialogTextField => m_DialogMainTextField;
    public IVFXTextField[] CharacterNameFields => [m_LeftNameFields, m_RightNameField];
    public IFactory<IDialogCharacterView> CharacterViewFactory => new BehaviourFactory<IDialogCharacterView>(new DefaultContentLoader(m_DialogCharacterView));

    /// <summary>For the clips: at 0 the bars are outside, at 1 in their places.</summary>
    public float CinemaFrame
    {
        get => 1 - m_CinemaFrameTopRect.AnchoredPosition.Y / m_CinemaFrameTopRect.Height;
        set => CinemaFramePosition(value);
    }

    public void Initialize()
    {
        if (initilized)
            return;
        initilized = true;
        m_MoveNextButton.OnClick.Add(MoveNext);
        m_BreakButton.OnClick.Add(() => OnBreakButtonClick?.Invoke());
        m_DialogMainTextField.OnTextTyped += AwaitReader;
        m_OpenClip.Pose(m_Animation.SceneObject, 0);
        SceneObject.Active = false;
    }

    public void Open(Action onComplete, float pause)
    {
        Initialize();
        SceneObject.Active = true;
        DestroyCurrentTween(complete: false);
        tailTween?.Destroy(false);
        m_Tail.LocalScale = new(0, 1, 1);
        // Nobody may skip what hasn't begun to show.
        m_BreakButton.SceneObject.Active = false;
        var opening = CTween.Queue(CTween.Interval(pause), CTween.Action(() => m_BreakButton.SceneObject.Active = true), m_Animation.GetAnimationTween(m_OpenClip));
        Play(opening, onComplete);
    }

    public void Close(Action onComplete)
    {
        DestroyCurrentTween(complete: true);
        // A name plate on its way up has stopped there, and hides no tail that goes on.
        tailTween?.Destroy(false);
        var closing = CTween.Queue(m_Animation.GetAnimationTween(m_CloseClip))
            .AppendInterval(m_AfterCloseInterval)
            .AppendCallback(() => SceneObject.Active = false);
        Play(closing, onComplete);
    }

    /// <summary>It follows its name plate: away with the old speaker's, out from behind the new one's.</summary>
    public void ShowTail(int side, float position)
    {
        var sign = side == 1 ? 1 : -1;
        tailTween?.Destroy(false);
        tailTween = CTween.Queue(
            CTween.DoValue(TailLeaves, SinkTail),
            CTween.Action(() =>
            {
                m_Tail.LocalScale = new(sign, 1, 1);
                m_Tail.AnchoredPosition = new(sign * position, -TailDepth);
            }),
            CTween.DoValueInvert(TailComes, SinkTail).SetEase(CTweenEase.EaseOutQuad));
        tailTween.Play();
    }

    public void DisableBreakAction(bool value) => m_BreakButton.Interactable = !value;

    public void CinemaFramePosition(float value)
    {
        m_CinemaFrameTopRect.AnchoredPosition = new(0, m_CinemaFrameTopRect.Height * (1 - value));
        m_CinemaFrameBottomRect.AnchoredPosition = new(0, -m_CinemaFrameBottomRect.Height * (1 - value));
    }

    public void DestroyCurrentTween(bool complete)
    {
        tween?.Destroy(complete);
        tween = null;
    }

    void MoveNext()
    {
        if (World.Time.RealNow - typedAt <= Reaction)
            return;
        OnMoveNextButtonClick?.Invoke();
        // Who has just made a phrase whole may go on.
        typedAt = double.NegativeInfinity;
    }

    // Who pressed to see the whole phrase hasn't read it yet.
    void AwaitReader()
    {
        m_MoveNextButton.BeginAnew();
        typedAt = World.Time.RealNow;
    }

    void SinkTail(float part) => m_Tail.AnchoredPosition = m_Tail.AnchoredPosition with { Y = -TailDepth * part };

    void Play(CTween motion, Action then)
    {
        tween = motion.AddListenerOnComplete(() =>
        {
            tween = null;
            then?.Invoke();
        });
        motion.Play();
    }
}
