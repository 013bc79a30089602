using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using GameCore.Modules;
using MatchAudio;
using RorirIzido;

namespace GameCore;

/// <summary>Shows the power-ups: how they come, and how one sets off the next.</summary>
public sealed class BangPowerupModule : Module
{
    // Seconds in which a new one grows beyond its size, and settles.
    const float increase_time = 0.267f;
    const float decrease_time = 0.216f;

    /// <summary>One sound for each strength.</summary>
    public SoundController[] CreateSounds;
    public SoundController[] UseSounds;

    /// <summary>One goes off: where, and how strong it is.</summary>
    public event Action<Point, int> OnBanged;

    /// <summary>A collapse scored for an event: where its first blast was, and how much.</summary>
    public event Action<Point, int> OnESBanged;

    /// <summary>Those that the level begins with come silently.</summary>
    bool turnOnSound;

    /// <summary>The strengths whose goals are not reached yet.</summary>
    List<int> check_subtypes = [];

    RainbowModule rainbow_module;

    RainbowModule CachedRainbowModule => rainbow_module != null ? rainbow_module : rainbow_module = World.Find<RainbowModule>();

    BangPowerupImagineModule Rules => (BangPowerupImagineModule)imagine_module;

    public override Module Init(Transform parent, string data)
    {
        var module = (BangPowerupModule)base.Init(parent, data);
        module.check_subtypes = module.Rules.WinConditions.ConvertAll(goal => goal.special);
        foreach (var template in attribute_prefabs)
            (template as ExplosiveAbstractAttribute)?.ForceSkeletonInit();
        return module;
    }

    public override ImagineModule InitModule(string data) => RuleModules.Read<BangPowerupImagineModule>(data);

    // ---- power-ups come

    RealAttribute CreatePowerup(Attribute attribute, RealCell cell) => CreateView(attribute_prefabs[attribute.subtype], attribute, cell);

    public override Tween? CreateAttributeTween(Attribute attribute, RealCell cell, out RealAttribute real)
    {
        real = CreatePowerup(attribute, cell);
        real.RaiseOrder(cell.coordinates.y - cell.coordinates.x);
        return null;
    }

    public override void CreateAttribute(Attribute attribute, RealCell cell, out RealAttribute real) => real = CreatePowerup(attribute, cell);

    public override Tween? FirstCreateAttribute(Attribute attribute, RealCell cell)
    {
        var view = CreatePowerup(attribute, cell);
        if (view.Renderer != null)
            view.Renderer.Order += cell.coordinates.x + cell.coordinates.y;
        return view.FirstCreate();
    }

    public override Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        var view = CreatePowerup(attribute, cell);
        view.Transform.LocalScale = Vector3.Zero;
        var coming = new Sequence();
        if (view is ExplosiveAbstractAttribute { creation_particle: { } sparkles })
            coming.AppendCallback(() => sparkles.PlayCopy(view.Transform.Position));
        coming.AppendCallback(() => Grow(view.Transform));
        if (turnOnSound)
            coming.WhenStarted(CreateSounds[attribute.subtype].Play);
        return coming;
    }

    static void Grow(Transform view)
    {
        var turn = new Vector3(0, 0, 30);
        new Sequence()
            .Append(view.ScaleTo(1.15f, increase_time))
            .Join(view.RotateBy(turn, increase_time))
            .Append(view.ScaleTo(1, decrease_time))
            .Join(view.RotateBy(-turn, decrease_time))
            .AppendCallback(() => view.LocalRotation = Quaternion.Identity);
    }

    // ---- power-ups go off

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        turnOnSound = true;
        var blasts = collapse.behaviours.FindAll(behaviour => behaviour.AttributeType == Type);
        if (blasts.Count == 0)
            return null;

        var sequence = new Sequence();
        if (Rules.GetESScore is > 0 and var score)
        {
            var first = blasts[0].coordinates;
            sequence.AppendCallback(() => OnESBanged?.Invoke(first, score));
        }
        var views = blasts.ConvertAll(blast => table[blast.coordinates].GetAttribute(Type) as ExplosiveAbstractAttribute);
        var isCharged = false;
        for (var i = 0; i < blasts.Count; i++)
        {
            var (view, point, strength) = (views[i], blasts[i].coordinates, blasts[i].performed_attribute.subtype);
            var start = CausesOf(blasts, i).Sum(cause => views[cause] != null ? views[cause].DestructionTime() : 0);
            if (view != null)
            {
                World.Tweens.KillOf(view.Transform);
                sequence.Insert(start, view.Destruction(0));
            }
            sequence.InsertCallback(start, () =>
            {
                OnBanged?.Invoke(point, strength);
                UseSounds[strength].Play();
            });
            if (view == null)
                continue;
            var (position, scale) = (view.Transform.Position, view.Transform.Scale.X);
            sequence.AppendCallback(() =>
            {
                view.CreateShader(Transform, position);
                if (RainbowImagineModule.RainbowActive)
                    SendSpark(view.CreateFlyObject(Transform, position, scale), ChargeOnce);
            });
        }
        ReportProgress(blasts);
        return sequence;

        void ChargeOnce()
        {
            if (!isCharged)
                CachedRainbowModule.RegistratePowerups();
            isCharged = true;
        }
    }

    /// <summary>The numbers of those before it in the list whose blasts, one after the other, set it off; the nearest first.</summary>
    internal static IEnumerable<int> CausesOf(List<CollapseBehaviour> blasts, int index)
    {
        var head = blasts[index].coordinates;
        for (var i = index - 1; i >= 0; i--)
        {
            var blast = blasts[i];
            if (!BangPowerupImagineModule.Reaches(blast.coordinates, blast.performed_attribute.PowerupSubtype, head))
                continue;
            yield return i;
            head = blast.coordinates;
        }
    }

    /// <summary>Lets the spark fly to the rainbow's meter.</summary>
    void SendSpark(SceneObject spark, Action arrived)
    {
        const float time = 0.8f;

        if (spark == null)
            return;
        var flying = spark.Transform;
        var start = flying.Position with { Z = 0 };
        var end = RainbowIndicator.GetFlyPoint() with { Z = 0 };
        var control = (start + end) / 2 + new Vector3(World.Random.InsideUnitCircle * 3, 0);
        new Sequence()
            .Append(Tween.Value(0, 1, time, way => flying.Position = CTweenBezier3.CalculateBezierPoint(way, start, control, end)).Eased(Ease.Linear)
                .WhenCompleted(() => CachedRainbowModule.RainbowIndicator.burst_particle.Play()))
            .AppendInterval(spark.Find<Trail>()?.Time ?? 0)
            .AppendCallback(() =>
            {
                spark.Destroy();
                arrived();
            });
    }

    /// <summary>At once, not when the blasts are seen.</summary>
    void ReportProgress(List<CollapseBehaviour> blasts)
    {
        foreach (var group in blasts.GroupBy(blast => blast.performed_attribute.subtype))
        {
            if (!check_subtypes.Contains(group.Key)
                || LevelUIPanel.Instance.level_condition.GetWinConditionView(Type, group.Key) is not { Completed: false } view)
                continue;
            CallConditionProgress(new WinConditionKey(Type, group.Key), group.Count());
            if (view.Completed)
                check_subtypes.Remove(group.Key);
        }
    }
}
