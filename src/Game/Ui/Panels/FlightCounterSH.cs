/*
 * Animate finds the counter's icon in the HUD, works out how many coins to show and builds one
 * tween for each, all in one group. Coin clones the template and FlyAwayCoins moves the clone
 * along a Bezier curve, scales it and fades it out. The coins start together but take longer one
 * by one, which spreads their landings. Although only the clones move, the inherited GetTween
 * calls Animate only if m_ParamUI is set.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using Interfaces.Meta;
using Rewards;
using RorirIzido;

namespace Game.Ui;

/// <summary>A fan of coins that leave together and land on a counter of the HUD one after another.</summary>
public class FlightCounterSH : AnimationSHA<Rectangle>
{
    const int FewestCoins = 5;
    const float CoinScale = 0.4563f;

    public string m_TargetKeyInterface = "";
    public Image m_StartObject;
    public FlyObject m_FlyObject;
    public int m_MaxFlyCountDefault;

    /// <summary>Seconds that the first coin takes; the last takes the whole duration.</summary>
    public float m_SpeedFlyTime;

    /// <summary>Shows how many there are.</summary>
    public Text m_Count;
    public float m_FlayControlPoint0;
    public float m_FlayControlPoint1;
    public Rectangle m_FlightTarget;

    /// <summary>
    /// Looks the target up once and keeps it in m_FlightTarget, so a target that was set beforehand
    /// is used without a search. False means that there is nowhere to fly.
    /// </summary>
    public bool LoadFlightTarget()
    {
        if (m_FlightTarget != null)
            return true;
        if (World.Current.Find<InterfaceController>() is not { } hud)
        {
            EngineLog.Info("Not found InterfaceController");
            return false;
        }
        if (!hud.TryGetInterfaceElement(m_TargetKeyInterface, out CurrencyInterfacePanel counter))
            return false;

        m_FlightTarget = counter.GetRewardIcon().Transform as Rectangle;
        if (m_FlightTarget == null)
            EngineLog.Info("Not found CurrencyInterfacePanel");
        return m_FlightTarget != null;
    }

    public CTween FlyAwayCoins(FlyObject currence, Transform startPos, SceneObject targetObj, float fly_away_time, bool scaleToOne)
    {
        var target = targetObj.Transform;
        var (first, second) = FlightBezierSH.Controls(currence.GetRenderer().Transform.Position, target.Position, m_FlayControlPoint0, m_FlayControlPoint1);
        // Both ends are read anew at each step, so the flight follows a moving counter, while the
        // control points stay as they were when the tween was built.
        void Fly(float way) => currence.Transform.Position = CTweenBezier4.CalculateBezierPoint(way, startPos.Position, first, second, target.Position);
        // The fade comes after the landing and adds a tenth: a flight of 2 seconds lasts 2.2 in
        // all.
        return CTween.Sequence()
            .AppendCallback(() => currence.SceneObject.Active = true)
            .Append(CTween.DoValue(fly_away_time, Fly).Of(currence).SetEase(CTweenEase.EaseInOutSine))
            .Join(currence.ScaleTween(scaleToOne ? Vector3.One : currence.ScaleFor(targetObj.Rectangle), fly_away_time))
            .Append(currence.FadeTween(0.1f * fly_away_time));
    }

    protected override CTween Animate()
    {
        if (m_FlyObject == null || !LoadFlightTarget())
            return CTween.Queue();

        // With a maximum of 8, a label of "12" gives 8 coins, and "3" or text that is no number
        // gives 5. The maximum wins even below FewestCoins.
        var count = int.Min(int.Max(int.TryParse(m_Count.Content, out var shown) ? shown : 0, FewestCoins), m_MaxFlyCountDefault);
        // For a duration of 2, a first flight of 0.8 and 5 coins the step is 0.3, so they land at
        // 0.8, 1.1, 1.4, 1.7 and 2. A single coin has no step, which avoids a division by zero.
        var step = count > 1 ? (m_Duration - m_SpeedFlyTime) / (count - 1) : 0;
        return CTween.Group(Enumerable.Range(0, count).Select(i => Coin(m_SpeedFlyTime + step * i)));
    }

    CTween Coin(float time)
    {
        // The clone is made when the tween is built, not when it plays, so it stays hidden until
        // its flight begins.
        var coin = m_FlyObject.SceneObject.Clone(m_StartObject.Transform.Position, Quaternion.Identity).Get<FlyObject>();
        coin.SceneObject.Active = false;
        coin.SetSprite(m_StartObject.Sprite);
        coin.Transform.SetScale(CoinScale);
        return FlyAwayCoins(coin, m_StartObject.Transform, m_FlightTarget.SceneObject, time, false).AddListenerOnComplete(() => coin.SceneObject.Destroy());
    }
}
