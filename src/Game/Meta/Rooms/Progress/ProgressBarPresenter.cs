using System;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Ui;
using MatchAudio;
using OvellPlugins.Patterns.Factory;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Rooms;

public interface IProgressBarPresenter
{
    /// <summary>A spark flies from the piece to the bar, which fills.</summary>
    void ShowAnimation(FurnitureShopBase newFurniture, Action callback);

    /// <summary>A gift's marker flies to the middle and bursts.</summary>
    void ShowRoomReward(Transform buttonRewardTransform, Action callback);
}

/// <summary>What is missing, be it bar, marker or effect, is left out: the caller always hears of the end.</summary>
public class ProgressBarPresenter(
    InterfaceController _interfaceController, BundleContainerInfo _bundleContainerInfo, ShowHiddenUI _furnitureButtonPlace,
    IFactory<Particles> _particleFlyObjectFactory, IFactory<Particles> _particleExplosionFactory, IFactory<Particles> _boxExplosionFactory) : IProgressBarPresenter
{
    public const string ROOM_PROGRESS_KEY = "room_progress";
    public const string INTERFACE_SETTING_KEY = "Top.Interface.progressbar";

    readonly ProgressBarInterfacePanel _settingInterface = _interfaceController.TryGetInterfaceElement(INTERFACE_SETTING_KEY, out ProgressBarInterfacePanel bar) ? bar : null;

    public void ShowAnimation(FurnitureShopBase newFurniture, Action callback)
    {
        if (_settingInterface == null || _bundleContainerInfo is null)
            callback?.Invoke();
        else
            CTween.PlayDelayCall(0.3f, () => _particleFlyObjectFactory.CreateAsync((spark, _) => Fly(spark, StartOf(newFurniture), callback)));
    }

    public void ShowRoomReward(Transform buttonRewardTransform, Action callback)
    {
        if (buttonRewardTransform is not { IsDestroyed: false } marker)
        {
            callback?.Invoke();
            return;
        }
        var burst = _boxExplosionFactory.Create();
        marker.Get<Button>()?.Enabled = false;
        CTween.Queue()
            .AppendCallback(ShowBarAlone)
            .AppendInterval(0.5f)
            .Append(CTween.Group(FlightToMiddle(marker), marker.DoScale(2.3f, 1).SetEase(CTweenEase.EaseInOutQuad)))
            .Append(marker.DoScale(0, 0.5f).SetEase(CTweenEase.EaseInBack))
            .AppendCallback(() =>
            {
                PlayAt(burst, marker.Position);
                _settingInterface.IfAlive()?.m_BurstSound.PlayIfAny();
                marker.SceneObject.Active = false;
            })
            .AppendInterval(0.25f)
            .AppendCallback(() => EndShow(callback))
            .AppendInterval(1)
            .AppendCallback(() => Release(_boxExplosionFactory, burst))
            .AppendCallback(() => _furnitureButtonPlace?.Show())
            .Play();
    }

    void Fly(Particles spark, Vector3 start, Action callback)
    {
        var bar = _settingInterface;
        var count = _bundleContainerInfo.BoughtCount;
        var total = _bundleContainerInfo.FurnitureCount;
        var burst = _particleExplosionFactory.Create();

        // The bar slides in while the spark is on its way, so its tip is asked for at every step.
        void Move(float part) => spark?.Transform.Position = CTweenBezier3.CalculateBezierPoint(part, start, Vector3.Zero, bar.GetSliderPeek());

        PlayAt(burst, start);
        PlayAt(spark, start);
        CTween.Queue()
            .AppendCallback(ShowBarAlone)
            .Append(CTween.DoValue(1, Move).SetEase(CTweenEase.EaseInQuad))
            .AppendCallback(() =>
            {
                spark?.Stop();
                bar.FlashTween(0.4f).Play();
                bar.ShowProgressBarTween(count, total, 0.5f).Play();
                bar.m_FillSound.PlayIfAny();
            })
            .AppendInterval(0.2f)
            .AppendCallback(() => EndShow(callback))

            // The last sparkles go out by themselves.
            .AppendInterval(0.6f)
            .AppendCallback(() => Release(_particleFlyObjectFactory, spark))
            .AppendCallback(() => Release(_particleExplosionFactory, burst))
            .Play();
    }

    void ShowBarAlone()
    {
        _settingInterface.IfAlive()?.TakesPointer = false;
        _interfaceController.SetActiveInterfaces([INTERFACE_SETTING_KEY]);
    }

    void EndShow(Action callback)
    {
        _settingInterface.IfAlive()?.TakesPointer = true;
        callback?.Invoke();
    }

    static Vector3 StartOf(FurnitureShopBase piece)
    {
        var shapes = piece.SceneObject.FindAll<Collider>().Where(shape => shape.Enabled);
        return shapes.Random()?.Bounds.Center ?? piece.DragTargetPosition;
    }

    static CTween FlightToMiddle(Transform marker) => CTween.Action(() =>
    {
        // It begins where the marker is once the bar has come to rest.
        var start = marker.Position.AsVector2();
        var (half, bend) = (start / 2, start.Length() / 6);
        CTween.DoBezier(start, half + new Vector2(start.Y, -start.X) * bend, Vector2.Zero, 1, (Vector2 place) => marker.Position = new(place, 0))
            .SetEase(CTweenEase.EaseInOutQuad).Play();
    });

    static void PlayAt(Particles effect, Vector3 place)
    {
        if (effect == null)
            return;
        effect.Transform.Position = place;
        effect.Play();
    }

    static void Release(IFactory<Particles> factory, Particles effect)
    {
        if (effect != null)
            factory.ReleaseInstance(effect);
    }
}
