/*
 * Changes a skeletal piece of furniture from one figure to another: a duplicate skeleton takes
 * over the old figure and fades out, while the main one takes the new figure, fades in and plays
 * its entrance. OnUse starts the fades on two timers, Taiming for the duplicate and
 * TaimingSkeletal for the new figure. In sequential mode the end of the first timer starts the
 * second. Init has to come before Use, as OnInit fetches the duplicate and the material.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Meta.Rooms;

public struct AnimationSkeletalSequenceData : IFirnitureDataCompoonent
{
    /// <summary>The new figure comes only when the old one has gone.</summary>
    public bool SequentialAnimation;

    /// <summary>Seconds.</summary>
    public float Time;
}

public struct ShadersIDSkeletalData : IFirnitureDataCompoonent
{
    public readonly int AlphaShaderID => Parameters.IdOf("_Alpha");
}

/// <summary>Fades one figure into another, which plays its entrance.</summary>
public class AnimationSkeletalSequenceTransition : SkeletalFurnitureTransition
{
    /// <summary>Stands in for the settings below.</summary>
    public PresetFurnitureTransition m_PresetFurnitureTransition;

    public AnimationSkeletalSequenceData m_AnimationSkeletalSequence;

    readonly AnimationSkeletalSequenceSystem m_TransitionSystem = new();

    public override IFurnitureTransitionSystem system => m_TransitionSystem;

    protected override void OnInit()
    {
        if (m_PresetFurnitureTransition != null)
            m_PresetFurnitureTransition.LoadDataComponents(this);
        else
            SetDataComponent(m_AnimationSkeletalSequence);
    }
}

public class AnimationSkeletalSequenceSystem : FurnitureTransitionSystem
{
    /// <summary>What every figure of a design plays when it comes, and what it may play from then on.</summary>
    public const string Entrance = "animation", Rest = "idle";

    const float LateFadeTime = 0.1f;

    public class DataGroup
    {
        public GeneralSkeletalFurnitureData General;
        public ShadersIDSkeletalData ShadersID;
        public SkeletalFurnitureData Furniture;
        public AnimationSkeletalSequenceData Animation;
    }

    /// <summary>
    /// The initializer runs before the base constructor, which takes this object as the target for
    /// components. They are matched by exact type to its public fields.
    /// </summary>
    [Inject] readonly DataGroup m_Data = new();

    Skeleton m_DuplicateSkeletalMeshRenderer;
    SkeletonData m_NewSkeletonData;
    Material m_MaterialSkeletal;

    Skeleton Figure => m_Data.General.SkeletonAnimation;
    Skeleton Duplicate => m_DuplicateSkeletalMeshRenderer;

    public override void Prepare()
    {
        foreach (var name in m_Data.Furniture.TextureNames ?? [])
            m_Data.General.AssetBundle.Picture(name).Prepare();
    }

    public override void Finish()
    {
        // This timer goes first, since in sequential mode its end action starts the other one and
        // the entrance. A looping animation is left as it is.
        m_Data.General.Taiming.Finish();
        m_Data.General.TaimingSkeletal.Finish();
        if (Figure.Track(0) is { Loops: false } entrance)
            entrance.Time = entrance.Animation.Duration;
    }

    protected override void OnInit()
    {
        m_DuplicateSkeletalMeshRenderer = m_Data.General.BundleRoom.DuplicateSkeletal;
        m_MaterialSkeletal = m_Data.General.MatGetter.Get(MaterialSelection.Skeletal);
    }

    protected override void OnUse()
    {
        var general = m_Data.General;
        var next = general.AssetBundle != null ? general.AssetBundle.Load<SkeletonData>(m_Data.Furniture.SkeletonDataAssetName) : null;

        // Only what the player sees has to fade away.
        var old = Figure.IsActive ? Figure.Data : null;
        // The figure is already shown, so nothing restarts and a running fade goes on.
        if (old != null && old == next && general.TargetStatement)
            return;
        m_NewSkeletonData = next;
        if (!general.TargetStatement)
            Figure.SceneObject.Active = true;

        // With no old figure Taiming isn't started again below. If it still ran, EndTiming would,
        // in sequential mode, begin the entrance a second time.
        general.Taiming.Pouse();
        general.TaimingSkeletal.Pouse();
        // Of a change that this one cuts short.
        if (Duplicate.SceneObject.Active)
            RemoveOld();
        if (old != null)
            FadeOutOld(old);
        // Sequential mode empties the figure and leaves the new one to EndTiming. With no old
        // figure there is no fade-out to wait for, so the new one comes at once, over the full
        // Time.
        if (old != null && m_Data.Animation.SequentialAnimation)
            Figure.Data = null;
        else
            FadeInNew(m_Data.Animation.Time);
        // Comes after FadeOutOld, which copies the figure's world transform, so that the duplicate
        // stays at the old place.
        LoadTransform();
    }

    protected override void OnUnloadAll() => ClearTextures(m_NewSkeletonData);

    void FadeOutOld(SkeletonData old)
    {
        Duplicate.Data = old;
        Duplicate.Layer = Figure.Layer;
        Duplicate.Order = Figure.Order - 1;
        Duplicate.Material = m_MaterialSkeletal;
        Duplicate.Transform.CopyWorldFrom(Figure.Transform);
        Duplicate.SceneObject.Active = true;
        Duplicate.Initialize(again: true);
        // Counts down, so the seconds left give the alpha: with Time at 2, after 0.5 s it is 1.5 /
        // 2 = 0.75.
        Run(m_Data.General.Taiming, m_Data.Animation.Time, 0, UpdateAlphaMaterial, EndTiming);
    }

    void FadeInNew(float seconds)
    {
        PlayAnimation(m_NewSkeletonData);
        Run(m_Data.General.TaimingSkeletal, 0, seconds, time => SetAlpha(Figure, time / seconds), EndTimingNewSkeleton);
    }

    void PlayAnimation(SkeletonData figure)
    {
        Prepare();
        Figure.Data = figure;
        Figure.Material = m_MaterialSkeletal;
        m_Data.General.BoundingBoxFollower.Slot = m_Data.Furniture.SlotName;
        if (figure == null)
            return;
        Figure.Initialize(again: true);
        Figure.Play(Entrance);
        if (figure.Find(Rest) is not null)
            Figure.Queue(Rest, loops: true);
    }

    void UpdateAlphaMaterial(float time) => SetAlpha(Duplicate, time / m_Data.Animation.Time);
    /// <summary>
    /// A fade of 0 seconds never gets above alpha 0, so the end has to set 1.
    /// </summary>
    void EndTimingNewSkeleton() => SetAlpha(Figure, 1);

    void EndTiming()
    {
        RemoveOld();
        if (m_Data.Animation.SequentialAnimation)
            FadeInNew(LateFadeTime);
    }

    void RemoveOld()
    {
        Duplicate.SceneObject.Active = false;
        ClearTextures(Duplicate.Data);
    }

    void LoadTransform()
    {
        var own = m_Data.Furniture.SkeletalTransform;
        // Position alone decides: if it is zero, the default's rotation and scale are taken as
        // well.
        var place = own.Position != Vector3.Zero ? own : m_Data.General.SkeletalTransformDefault;
        var target = m_Data.General.TransformObject;
        target.LocalPosition = place.Position;
        target.LocalRotation = place.Rotate;
        target.LocalScale = place.Scale;
    }

    /// <summary>
    /// The comparison also catches a fade of 0 seconds: 0 / 0 is NaN, NaN &gt; 0 is false, and the
    /// alpha becomes 0.
    /// </summary>
    void SetAlpha(Skeleton figure, float alpha) => figure.Parameters.Set(Parameters.NameOf(m_Data.ShadersID.AlphaShaderID), alpha > 0 ? alpha : 0);

    void ClearTextures(SkeletonData figure)
    {
        if (figure == null || !m_Data.General.TargetStatement)
            return;
        foreach (var part in figure.Skins.SelectMany(skin => skin.Parts))
            part.Sprite.Release();
    }

    static void Run(Taiming timer, float from, float to, Action<float> show, Action end)
    {
        timer.SetRange(from, to);
        timer.SetActionTimingValue(show);
        timer.SetEndAction(end);
        timer.Play();
        // The timer reports a value only from its next step on; until then the figure would keep
        // the alpha it had before.
        show(from);
    }
}
