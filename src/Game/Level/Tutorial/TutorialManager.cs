using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using Game.Ui;
using GlobalExtentions.String;
using Meta.Story;
using RorirIzido;
using static GameCore.TutorialData;

namespace GameCore;

/// <summary>Plays a level's tutorial step by step, and lets the player touch only what the step is about.</summary>
public sealed partial class TutorialManager : Component
{
    const float OpenTime = 0.2f, DarkenTime = 0.3f, HideTime = 0.15f;

    /// <summary>Seconds of each of the two nudges of a hint, and of the rest between hints.</summary>
    const float NudgeTime = 0.5f;

    /// <summary>Seconds before a tap anywhere is an answer to what a step says, and not one of those that made the turn before.</summary>
    const float ReadTime = 1;

    public RealTable RealTable;
    public Vignette Vignette;
    public TutorialMessageBox MessageBox;
    public TutorialArrow Arrow;

    /// <summary>They miss the pointer until the tutorial has ended, or it is known that there is none.</summary>
    public Canvas[] ToLock = [];

    Queue<TutorialObjectBase> m_Tutorials = [];
    TutorialObjectBase _currentTutorial;
    bool m_TutorialStarted;
    PopupPanel _tempPopup;
    List<TriggerEntry> OldCallback;
    ITutorialAttributeInteractionProperty awaited;

    /// <summary>The step's move was made: the end of its turn brings the next one. A refused swap ends as a turn too.</summary>
    bool isMoveMade;

    CTween ShowMove, opening, hiding;
    Routine m_ShowTip, tapWait;

    /// <summary>From its first step to the end of its last.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>The step that waits for the player now, if any.</summary>
    public TutorialData Shown => m_TutorialStarted ? _currentTutorial.TutorialData : null;

    public static Vector2 Center(RealCell[] cells) => cells.Aggregate(Vector2.Zero, (sum, cell) => sum + cell.Transform.Position.AsVector2()) / cells.Length;

    public void Initilize(List<TutorialObjectBase> tutorials)
    {
        m_Tutorials = new(tutorials);
        tutorials.ForEach(step => step.Init());
        RealTable.OnTurnStart += _ => StopTip();
        RealTable.OnCollapseStart += OnCollapseStart;
        RealTable.OnTurnEnd += OnTurnEnd;
        RealTable.OnTurnEnd += LightAnew;
        foreach (var button in Abilities)
        {
            button.OnSelect += AbilityButton_OnSelect;
            button.OnDeselect += A_Button_OnDeselect;
            // The shop opens, and its fade would lie below what is lifted.
            button.OnCancel += ReturnUIElement;
        }
        if (tutorials.Count == 0)
            CompleteCurrentTutorial();
    }

    /// <summary>False when there is none to show. A step that leads nowhere is left out.</summary>
    public bool StartNextTutorial()
    {
        while (m_Tutorials.TryDequeue(out _currentTutorial))
        {
            if (FindFault(_currentTutorial.TutorialData) is { } fault)
            {
                EngineLog.Warning($"A step of the level's tutorial is left out: {fault}");
                continue;
            }
            if (!ApplyProperties())
                break;
            Show(_currentTutorial);
            return true;
        }
        m_Tutorials.Clear();
        SetRunning(false);
        return false;
    }

    public void NextStepTutor()
    {
        if (LevelFacts.IsLevelDone() || !StartNextTutorial())
            CompleteCurrentTutorial();
    }

    /// <summary>What has a left and a right form is found by the path of either.</summary>
    public SceneObject FindTutorialElementOnScene(string path) =>
        World.FindObject(path) ?? World.FindObject(string.Join("Right", path.Split("Left").Select(part => part.ReplaceIfContains("Right", "Left"))));

    protected override void OnDestroyed()
    {
        foreach (var tween in new[] { ShowMove, opening, hiding })
            tween?.Destroy(complete: false);
        CTween.Destroy(id, false);
    }

    // A booster that is taken before the first step would make its swap impossible.
    protected override void OnCreated() => Lock(true);

    protected override void OnDisabled()
    {
        m_ShowTip?.Stop();
        tapWait?.Stop();
    }

    string FindFault(TutorialData step)
    {
        if (!step.IsInfo || step.IsAttribute || string.IsNullOrEmpty(step.UIPath))
            return step.FindFault(RealTable.imagine);
        if (FindTutorialElementOnScene(step.UIPath) is not { ActiveInScene: true } target)
            return $"nothing is shown at {step.UIPath}";
        return step.FindEventTrigger && target.Find<EventTrigger>() == null ? $"nothing can be clicked at {step.UIPath}" : null;
    }

    /// <returns>Whether the step may be shown.</returns>
    bool ApplyProperties()
    {
        foreach (var property in _currentTutorial.GetProperties())
        {
            if (property is ITutorialShowProperty condition && !condition.CanShow())
                return false;
            property.ApplyProperty();
            if (property is ITutorialAttributeInteractionProperty interaction)
                (awaited, interaction.Next) = (interaction, EndByMove);
        }
        return true;
    }

    // ---- a step begins

    void Show(TutorialObjectBase tutorial)
    {
        var step = tutorial.TutorialData;
        m_TutorialStarted = true;
        SetRunning(true);
        RealTable.SetTipActive(false);
        RealTable.DeselectCell();
        RealTable.SetCollidersEnabled(false);
        step.InvokeOnStart();

        MessageBox.DisableButton();
        if (step is TutorialViewData view)
            view.LoadView(template => OpenView(tutorial, template, view));
        else if (step.ShowText && !step.m_Text.IsEmpty)
        {
            opening = MessageBox.OpenPanel(step.Text, step.Alignment, OpenTime);
            opening.Play();
        }

        if (step.IsFreeMove)
            TutorialFreeCollapseInitilize();
        else if (step.HighlightField && step is not TutorialViewData)
            TutorialCollapseDataInitilize(step);
        else
            TutorialInfoDataInitilize(step);
    }

    void OpenView(TutorialObjectBase tutorial, PopupPanel template, TutorialViewData view)
    {
        if (template is null || this == null || !m_TutorialStarted || tutorial != _currentTutorial)
        {
            view.Dispose();
            return;
        }
        _tempPopup = template.SceneObject.Clone(SceneObject).Get<PopupPanel>();
        _tempPopup.Closed += view.Dispose;
        _tempPopup.OpenPanel();
    }

    void TutorialFreeCollapseInitilize()
    {
        // It stays as bright as it is, but the message gives way to it.
        Light(TableMask, LevelTexture, TablePosition);
        RealTable.SetCollidersEnabled(true);
    }

    void TutorialCollapseDataInitilize(TutorialData step)
    {
        // From the last row up, for the first may lie above the board.
        var lastRow = step.Width - 1;
        var foot = Center([RealTable[step.StartMaskPoint.Plus(lastRow, 0)], RealTable[step.StartMaskPoint.Plus(lastRow, step.Height - 1)]]);
        var rise = Vector2.UnitY * lastRow / 2 * RealTable.CellSize * RealTable.Transform.Scale.X;
        Light(step.GetMask(), _currentTutorial.GeneratedTexture, foot + rise);
        Fade(1, DarkenTime).Play();
        if (step.EnableArrow)
            PointAt(RealTable[step.Mover.Value].Transform, step);
        if (step.Action == TutorialData.ActionType.None)
        {
            AwaitTap();
            return;
        }
        var mover = RealTable[step.Mover.Value];
        mover.getCollider.Enabled = true;
        if (step.Action == TutorialData.ActionType.Bang)
        {
            m_ShowTip = StartRoutine(ShowTip(Nudge(way => mover.MoveTrans.SetScale(1 + way / 10))));
            return;
        }
        var partner = RealTable[step.Partner.Value];
        partner.getCollider.Enabled = true;
        RealTable.isDoubleTapEnabled = false;
        var reach = (partner.coordinates - mover.coordinates).ToVector3() * RealTable.CellSize / 10;
        m_ShowTip = StartRoutine(ShowTip(Nudge(way =>
        {
            mover.MoveTrans.LocalPosition = way * reach;
            partner.MoveTrans.LocalPosition = -way * reach;
        })));
    }

    void TutorialInfoDataInitilize(TutorialData step)
    {
        var target = TargetOf(step);
        if (step.IsAttribute && step.VignetteCircleSize == 0)
        {
            var mask = QuartersAround(step);
            Light(mask, TextureOf(mask), TablePosition, share: 0.5f);
        }
        else if (target != null)
            Vignette.Encircle(target, () => MiddleOf(target.Transform).AsVector2(), step.VignetteCircleSize);
        else
            Light(new MaskInfo[0, 0], Vignette.Black, TablePosition);
        Vignette.CircleAspect = step.VignetteCircleAspect;
        Vignette.CircleScreenFadePower = 1;
        if (target != null || step.BlurScreen)
            Fade(1, DarkenTime).Play();
        if (target != null && step.EnableArrow)
            PointAt(target.Transform, step);

        if (step.FindEventTrigger && target?.Find<EventTrigger>() is { } trigger)
        {
            Lift(target, catchesPointer: true);
            OldCallback = trigger.Entries;
            trigger.Entries = [];
            trigger.Add(PointerEventKind.Click, click => OnTriggerClick(click, trigger));
        }
        else
            AwaitTap();
    }

    SceneObject TargetOf(TutorialData step)
    {
        if (!step.IsAttribute)
            return string.IsNullOrEmpty(step.UIPath) ? null : FindTutorialElementOnScene(step.UIPath);
        var cell = RealTable.imagine.listed_table.Find(cell => cell.attribute_group.HasAttribute(step.AttributeType));
        return RealTable[cell.coordinates].SceneObject;
    }

    static Vector3 MiddleOf(Transform target) => target is Rectangle box ? box.PointToWorld(new(box.LocalRect.Center, 0)) : target.Position;

    void PointAt(Transform target, TutorialData step)
    {
        Arrow.ShowArrow(MiddleOf(target), step.ArrowDirection, Arrow.Time);
        Follower.Tie(Arrow, target, MiddleOf(target) - target.Position);
    }

    CTween Nudge(Action<float> pose) => ShowMove = CTween.DoValue(NudgeTime, pose).SetEase(CTweenEase.EaseInOutQuad).SetLoopType(CTweenLoop.PingPong, 2)
        .AddListenerOnComplete(() => pose(0)).SetDestroyOnComplete(false);

    static IEnumerator ShowTip(CTween tween)
    {
        while (true)
        {
            yield return Wait.Seconds(NudgeTime);
            yield return tween;
            tween.Reset();
        }
    }

    void StopTip()
    {
        m_ShowTip?.Stop();
        ShowMove?.Destroy(complete: true);
        (m_ShowTip, ShowMove) = (null, null);
    }

    // ---- a step ends

    /// <summary>The button goes on at once, and a tap anywhere a little later.</summary>
    void AwaitTap()
    {
        MessageBox.EnableButton(GoOn);
        tapWait = StartRoutine(Listen());

        IEnumerator Listen()
        {
            yield return Wait.Seconds(ReadTime);
            // A press that began before is none of its own.
            var taps = new ClickSystem(null, autoReset: false);
            taps.OnUp += _ => GoOn();
            yield return taps;
        }

        void GoOn() => HideTutorial().AddListenerOnComplete(NextStepTutor);
    }

    /// <summary>The element's own answer comes when the tutorial has moved on.</summary>
    void OnTriggerClick(PointerEvent click, EventTrigger trigger) => HideTutorial().AddListenerOnComplete(() =>
    {
        var own = trigger.Entries = OldCallback;
        ReturnUIElement();
        NextStepTutor();
        own.ForEach(entry => entry.Callback.Raise(click));
    });

    void OnCollapseStart(CollapseResult result)
    {
        if (awaited is not null)
            awaited.InteractionCallback(result);
        else
            EndByMove();
    }

    void EndByMove()
    {
        if (!m_TutorialStarted)
            return;
        awaited = null;
        isMoveMade = true;
        RealTable.isDoubleTapEnabled = true;
        HideTutorial();
    }

    void OnTurnEnd()
    {
        if (!isMoveMade)
            return;
        isMoveMade = false;
        hiding.Destroy(complete: true);
        NextStepTutor();
    }

    /// <summary>Of several ends of one step only the first counts: the others get a tween that never plays.</summary>
    CTween HideTutorial()
    {
        if (!m_TutorialStarted)
            return CTween.Empty;
        m_TutorialStarted = false;
        tapWait?.Stop();
        opening?.Destroy(complete: false);
        RealTable.SetCollidersEnabled(false);
        _tempPopup.IfAlive()?.ClosePanel();
        _tempPopup = null;
        Fade(0, HideTime).Play();
        hiding = CTween.Group(MessageBox.ClosePanel(HideTime), Arrow.HideArrowTween(HideTime));
        hiding.Play();
        return hiding;
    }

    void CompleteCurrentTutorial()
    {
        SetRunning(false);
        RealTable.SetCollidersEnabled(true);
    }

    void SetRunning(bool isRunning)
    {
        IsRunning = isRunning;
        Lock(isRunning);
    }

    void Lock(bool isLocked)
    {
        foreach (var canvas in ToLock)
            canvas.CatchesPointer = !isLocked;
    }
}
