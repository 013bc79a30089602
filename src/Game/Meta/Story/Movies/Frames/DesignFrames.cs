/*
 * Leads the player through choosing a design for a piece of furniture. SelectFurnitureFrame hands
 * one piece to the manager and waits as long as the manager has a target. DesignSelectionFrame
 * runs Step twice, first for the design buttons and then for the apply button. Step lays cloned
 * triggers and arrows over the real buttons, waits for a tap and passes it on to the real one.
 * Both steps share offered and clicked, which Step empties at its end so that the next one starts
 * afresh.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Meta.Rooms;
using RorirIzido;

namespace Meta.Story;

/// <summary>Waits until the player taps one piece of the room, which opens its designs. No other piece answers meanwhile.</summary>
public class SelectFurnitureFrame : TargetedFrame
{
    public string m_FurniturePath = "";
    public FurnitureCustomizationManager m_FurnitureCustomizationManager;

    public override string TargetPath { get => m_FurniturePath; protected set => m_FurniturePath = value; }

    /// <summary>
    /// The piece is looked up when the frame is built, not when it plays; one that is missing or
    /// inactive gives an empty tween.
    /// </summary>
    public override CTween GetFrame() => FindTarget()?.Get<FurnitureElement>() is not { SceneObject.ActiveInScene: true } piece ? CTween.Empty : CTween.Queue()
        .AppendCallback(() =>
        {
            m_FurnitureCustomizationManager.Activate();
            m_FurnitureCustomizationManager.SetTarget(piece);
        })
        .Append(CTween.WaitWhile(m_FurnitureCustomizationManager.HasTarget));

    public override string GetName() => $"Select furniture at: [{m_FurniturePath}]";

    public override string FindFault() => m_FurnitureCustomizationManager == null ? "nobody shows its designs" : null;
}

/// <summary>With the designs of a piece open, leads the player to try another one, and to keep it.</summary>
public class DesignSelectionFrame : Frame
{
    const float HideTime = 0.2f;

    readonly record struct FakeButtonInfo(EventTrigger Trigger, TutorialArrow Arrow, int Index);

    public TutorialArrow m_TutorialArrowSample;
    public EventTrigger m_TrggerSample;
    public FurnitureCustomizationManager m_FurnitureCustomizationManager;
    public float m_Time = 0.7f;
    public Vector2 m_Direction;
    public VignetteFrame m_HighlightSelectButtons, m_HighlightApplyButton, m_HideVignette;

    readonly List<FakeButtonInfo> offered = [];
    /// <summary>
    /// Null means no tap yet. Index 0 is a real button, so it can't serve for that.
    /// </summary>
    int? clicked;

    FurnitureEditButton[] Buttons => m_FurnitureCustomizationManager.m_Buttons;
    IDesignBehaviourView View => m_FurnitureCustomizationManager.DesignBehaviourController.View;

    /// <summary>
    /// The second step ignores the index, since OfferApply offers a single button.
    /// </summary>
    public override CTween GetFrame() => CTween.Queue(
        Step(OfferDesigns, m_HighlightSelectButtons, index => Buttons[index].ClickButton()),
        Step(OfferApply, m_HighlightApplyButton, _ => View.onApply.Raise()));

    public override string GetName() => "Design frame";

    public override string FindFault()
    {
        Component[] parts =
        [
            m_TutorialArrowSample, m_TrggerSample, m_FurnitureCustomizationManager,
            m_HighlightSelectButtons, m_HighlightApplyButton, m_HideVignette,
        ];
        return Array.TrueForAll(parts, part => part != null) ? null : "one of its parts is missing";
    }

    /// <summary>Where nothing can be offered, nothing is waited for.</summary>
    CTween Step(Action offer, VignetteFrame highlight, Action<int> click) => CTween.Queue()
        .AppendCallback(offer)
        .Append(highlight.GetFrame())
        .Append(CTween.WaitUntil(() => clicked is not null || offered.Count == 0))
        .AppendCallback(() =>
        {
            // Still null when nothing was offered; then no button is pressed, but the cleanup
            // below runs all the same.
            if (clicked is { } index)
                click(index);
            // The arrows only begin to fade here. Their objects must outlive the fade, so they are
            // destroyed after the vignette's frame has played.
            offered.ForEach(fake => fake.Arrow.HideArrow(HideTime));
        })
        .Append(m_HideVignette.GetFrame())
        .AppendCallback(() =>
        {
            // Trigger and arrow are separate clones, so each offer has two objects to destroy.
            foreach (var part in offered.SelectMany(fake => new Component[] { fake.Trigger, fake.Arrow }))
                part.SceneObject.Destroy();
            offered.Clear();
            clicked = null;
        });

    void OfferDesigns()
    {
        // The design in use is left out: with four buttons and design 1 in use, 0, 2 and 3 are
        // offered.
        foreach (var (index, button) in Buttons.Index())
            if (index != m_FurnitureCustomizationManager.CurrentDesignIndex)
                Offer(button.Transform, index);
    }

    void OfferApply()
    {
        // The highlight's tween is already built, but it looks for its target only when it plays.
        // This callback stands before it in the queue, so the target is set in time.
        m_HighlightApplyButton.SetTarget(View.TriggerRect.SceneObject);
        Offer(View.TriggerRect, 0);
    }

    void Offer(Transform button, int index)
    {
        // A hidden button gets no offer. If that leaves the list empty, Step doesn't wait.
        if (!button.SceneObject.ActiveInScene)
            return;
        var fake = new FakeButtonInfo(CopyOf(m_TrggerSample), CopyOf(m_TutorialArrowSample), index);
        offered.Add(fake);
        // The first tap counts; a later one, before the cleanup, doesn't change the choice.
        fake.Trigger.Cover(button, PointerEventKind.Click, () => clicked ??= fake.Index);
        fake.Arrow.ShowArrow(button.Position, m_Direction, m_Time);
        Follower.Tie(fake.Arrow, button);
    }

    /// <summary>
    /// The clone gets the sample's parent, so it lives in the same part of the scene tree.
    /// </summary>
    static T CopyOf<T>(T sample) where T : Component => sample.SceneObject.Clone(sample.SceneObject.Parent).Get<T>();
}
