using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using Engine;
using Game.Foundation;
using Game.Ui;
using OvellPlugins.Patterns.Pool;
using RorirIzido;
using RorirIzido.Extentions;

namespace Rewards;

/// <summary>Lets copies of a reward fly to its counter. Callers take a <see cref="Copy"/> for each burst and play what it gives.</summary>
[Stored]
public class FlyCurrency
{
    sealed record Resting(Guid Bounce, Vector3 Scale);

    const int FewestModels = 5;
    const float ModelScale = 2.4f;
    const float BounceScale = 1.25f;
    const float BounceTime = 0.3f;

    /// <summary>How far a way bends at most, in units.</summary>
    const float Astray = 2;

    /// <summary>The part of its flight that an item takes to fade on arrival.</summary>
    const float FadeShare = 0.1f;

    /// <summary>Of what is heard on arrival: several ring at once.</summary>
    const float ArrivalVolume = 0.4f;

    public FlyObject m_FlyObject;

    /// <summary>Seconds from the first item's start to the last one's landing.</summary>
    public float m_SpeedFlyTime = 1;

    /// <summary>Seconds that one item flies.</summary>
    public float m_FlyTime = 0.75f;
    public int m_MaxFlyCountDefault = 10;
    public int m_MinFlyCount = 1;
    public SoundClip m_ArrivalSound;

    /// <summary>By an icon's name: what is heard in place of the usual sound when it arrives.</summary>
    public Dictionary<string, SoundClip> m_IconSounds = [];

    /// <summary>How large a counter is when it rests. While one burst lets it bounce, the next can't see that.</summary>
    static readonly ConditionalWeakTable<Transform, Resting> resting = [];

    Guid _targetBounceTweenID;

    public FlyCurrency Copy() => new()
    {
        m_FlyObject = m_FlyObject,
        m_SpeedFlyTime = m_SpeedFlyTime,
        m_FlyTime = m_FlyTime,
        m_MaxFlyCountDefault = m_MaxFlyCountDefault,
        m_MinFlyCount = m_MinFlyCount,
        m_ArrivalSound = m_ArrivalSound,
        m_IconSounds = m_IconSounds,
    };

    /// <summary>Icons, of which the last takes the start object along.</summary>
    public CTween Push(SceneObject startObj, SceneObject targetObj, Sprite iconReward, int rewardsCount, int sortingOrder, Action onFirstRewardReceived = null)
    {
        var count = int.Max(m_MinFlyCount, int.Min(rewardsCount, m_MaxFlyCountDefault));
        var startScale = ScaleOn(startObj, iconReward) ?? startObj.Transform.Scale.X;
        var targetScale = ScaleOn(targetObj, iconReward) is { } fitting ? float.Min(startScale, float.Min(1, fitting)) : startScale;
        var pool = new Pool<FlyObject>(() => CreateObject(startObj.Transform.Position, iconReward, startScale), ActivateFlyObject);
        return Burst(startObj, count, i =>
        {
            var order = sortingOrder + count - i;
            var flight = FlyAwayCoinsImages(pool, order, () => startObj.Transform.Position, targetObj.Transform, m_FlyTime, startScale, targetScale);
            return flight.AddListenerOnComplete(i == 0 ? onFirstRewardReceived : null);
        });
    }

    /// <summary>Coins that turn in space.</summary>
    public CTweenQueue PushModel(SceneObject startObj, SceneObject targetObj, SceneObject goldModel, int maxFlyCount, bool rotate) =>
        CTween.Queue(Burst(startObj, int.Min(int.Max(maxFlyCount, FewestModels), m_MaxFlyCountDefault), _ =>
        {
            var coin = m_FlyObject.SceneObject.Clone(startObj.Transform.Position, Quaternion.Identity).Get<FlyObject>();
            coin.SetInit(goldModel);
            coin.Transform.SetScale(ModelScale * startObj.Transform.LocalScale.X);
            return FlyAwayCoins(coin, targetObj, m_FlyTime, rotate, true).AddListenerOnComplete(() => coin.SceneObject.Destroy());
        }));

    public void ActivateFlyObject(FlyObject flyObject, bool enabled) => flyObject.SceneObject.Active = enabled;

    public FlyObject CreateObject(Vector3 position, Sprite icon, float scale)
    {
        var item = m_FlyObject.SceneObject.Clone(position, Quaternion.Identity).Get<FlyObject>();
        item.SetSprite(icon);
        item.SetScale(scale);
        return item;
    }

    public void Bounce(Transform target, Vector3 from, Vector3 to)
    {
        CTween.Destroy(_targetBounceTweenID, false);
        var bounce = target.DOScale(from, to, BounceTime).SetEase(CTweenEase.EaseOutCirc);
        _targetBounceTweenID = bounce.ID;
        resting.AddOrUpdate(target, new(bounce.ID, to));
        bounce.Play();
    }

    /// <summary>One icon's flight, which follows its start and its target when they move.</summary>
    public CTween FlyAwayCoinsImages(IPool<FlyObject> pool, int order, Func<Vector3> startPoint, Transform targetBody, float flyAwayTime, float startScale, float targetScale)
    {
        var control = ((startPoint() + targetBody.Position) / 2).AsVector2() + Astray * World.Current.Random.InsideUnitCircle;
        var restScale = RestScaleOf(targetBody);
        FlyObject item = null;
        return CTween.Queue()
            .AppendCallback(() =>
            {
                item = pool.Get();
                item.SetSortingOrder(order);
            })
            .Append(CTween.DoValue(flyAwayTime, t =>
            {
                item.Transform.Position = CTweenBezier3.CalculateBezierPoint(t, startPoint(), new(control, 0), targetBody.Position);
                item.SetScale(float.Lerp(startScale, targetScale, t));
            }).SetEase(CTweenEase.EaseInOutQuad))
            .AppendCallback(() =>
            {
                var icon = item.iconObject.Sprite.IfAlive()?.Name ?? "";
                Arrive(targetBody, restScale, m_IconSounds.GetValueOrDefault(icon, m_ArrivalSound));
            })
            .Append(CTween.DoValueInvert(flyAwayTime * FadeShare, alpha => item.SetAlpha(alpha)))
            .AppendCallback(() => item.SceneObject.Destroy());
    }

    /// <summary>One coin's flight, to where the target is now.</summary>
    public CTween FlyAwayCoins(FlyObject flyObject, SceneObject targetObj, float flyAwayTime, bool rotate, bool scaleToOne)
    {
        var body = flyObject.GetRenderer().Transform;
        var (start, end) = (body.Position, targetObj.Transform.Position);
        var restScale = RestScaleOf(targetObj.Transform);
        var control = new Vector2(end.X, start.Y) + Astray * World.Current.Random.InsideUnitCircle;
        ActivateFlyObject(flyObject, false);
        return CTween.Sequence()
            .AppendCallback(() => ActivateFlyObject(flyObject, true))
            .Append(CTween.DoBezier(start, new Vector3(control, 0), end, flyAwayTime, place => flyObject.Transform.Position = place)
                .SetEase(CTweenEase.EaseInOutQuad))
            .Join(rotate ? Turning(body, flyAwayTime) : CTween.Empty)
            .Join(flyObject.ScaleTween(scaleToOne ? Vector3.One : flyObject.ScaleFor(targetObj.Rectangle), flyAwayTime).SetEase(CTweenEase.EaseInQuad))
            .AppendCallback(() => Arrive(targetObj.Transform, restScale, m_ArrivalSound))
            .Append(flyObject.FadeTween(flyAwayTime * FadeShare));
    }

    static CTween Turning(Transform body, float time)
    {
        var angles = body.LocalAngles;
        return CTween.Do(angles.Y, angles.Y + 720, time, y => body.LocalAngles = angles with { Y = y }).SetEase(CTweenEase.EaseInOutQuad);
    }

    /// <summary>The scale at which the icon is as wide as the object's image; nothing without one.</summary>
    static float? ScaleOn(SceneObject shown, Sprite icon) =>
        shown.Get<Image>() is { } image && icon != null ? shown.Transform.Scale.X * image.Rectangle.Width / icon.Area.Width : null;

    static Vector3 RestScaleOf(Transform target) =>
        resting.TryGetValue(target, out var rest) && CTween.IsInProgress(rest.Bounce) ? rest.Scale : target.LocalScale;

    void Arrive(Transform target, Vector3 restScale, SoundClip sound)
    {
        Bounce(target, BounceScale * restScale, restScale);
        InterfaceSounds.Play(sound, ArrivalVolume);
    }

    CTween Burst(SceneObject startObj, int count, Func<int, CTween> flight)
    {
        var stagger = count > 1 ? MathF.Abs(m_FlyTime - m_SpeedFlyTime) / (count - 1) : 0;
        return CTween.Group(Enumerable.Range(0, count).Select(i =>
            flight(i).AddListenerOnStart(i == count - 1 ? () => startObj.Active = false : null).SetDelay(stagger * i)));
    }
}
