using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement.JsonData;
using Engine;
using Game.Delivery;
using MatchAudio;
using RorirIzido;
using static Game.Ui.WindowManager.Window;

namespace GameCore;

public enum HideType { Simple = 0, WaveFromPoint = 1, Chess = 2 }

public sealed class DifficultyPrefabs : Dictionary<LevelDifficulty, SceneObject>;

/// <summary>The end of a won level: its power-ups go off, the moves that are left become more of them, and every blast throws coins.</summary>
partial class RealTable
{
    static readonly Wait boomDelay = Wait.Seconds(1);

    /// <summary>The player has skipped the show, and the board stands still.</summary>
    public event Action OnSkip;

    /// <summary>A coin has reached the counter.</summary>
    public event Action<int> OnCurrencyAdded;

    public InterfaceController interfaceController;
    public SoundController CoinAddSnd, m_BombFlySound;

    /// <summary>The coin that flies.</summary>
    public DifficultyPrefabs m_Prefabs = [];

    /// <summary>The trail that takes a move to the board.</summary>
    public SceneObject m_BombGlyObject;

    public LocalizedString m_TapToSkipString;
    public Text m_TapToSkipText;
    public Button m_SkipButton;
    public float m_SkipGoldMultiplier = 1.2f;

    /// <summary>Coins and trails on their way.</summary>
    readonly List<SceneObject> flying = [];

    readonly List<Tween> coinsFly = [];
    int goldSkipValue;
    Tween levelDone_seq, m_ScaleTween;
    Routine finalBoom;

    public static bool isLevelDone => LevelFacts.IsLevelDone();

    /// <summary>Power-ups are being set off, one a second.</summary>
    public bool IsFiring => finalBoom is { IsRunning: true };

    public bool HasPowerups => imagine.listed_table.Exists(CanBeFired);

    public bool AreCoinsFlying => coinsFly.Exists(static flight => flight.IsActive);

    /// <summary>What a skip pays at least.</summary>
    public int GetSkipGoldValue() => goldSkipValue;

    /// <summary>From the moves and power-ups that are left, before the show uses them up.</summary>
    public void CountSkipGold(LevelDifficulty difficulty) =>
        goldSkipValue = (int)(m_SkipGoldMultiplier * (m_LevelCondition.Turns + imagine.listed_table.Count(CanBeFired)) * BombBonus(difficulty, 0));

    static bool CanBeFired(ImagineCell cell) =>
        cell.attribute_group is { Movable: true } stack && (stack.HasPowerup || stack.HasAttribute(AttributeType.Rainbow));

    static int BombBonus(LevelDifficulty difficulty, int strength)
    {
        GameRewardJsonData.Data.GetBombBonusValue(difficulty, strength, out var coins);
        return coins;
    }

    public void GoalsDone(LevelDifficulty difficulty)
    {
        if (GetModule(AttributeType.BangPowerup) is BangPowerupModule powerups)
            powerups.OnBanged += (point, strength) =>
                ThrowCoins(difficulty, point, BombBonus(difficulty, strength), powerups.attribute_prefabs[strength].DestructionTime());
        CountSkipGold(difficulty);

        PlayFanfare();
        if (difficulty != LevelDifficulty.Replay)
            ShowCoinsInPlaceOfGoals();
        interfaceController.StartLevel.ShowPopup().AddListenerOnComplete(() =>
        {
            if (difficulty == LevelDifficulty.Replay)
            {
                SkipWinAnimation();
                return;
            }
            m_SkipButton.OnClick.Add(SkipWinAnimation);
            ShowSkipAnimationLabel(m_TapToSkipString);
            StartFiring(difficulty);
        }).Play();
    }

    void PlayFanfare()
    {
        foreach (var matches in AudioManager.Sound.Base_audio_list.OfType<SymphonySounds>())
        {
            matches.LocalVolume = 0;
            matches.ApplyVolume(0);
        }
        if (AudioManager.Music.GetMusicByType(MusicType.GameAllGoals) is not { } fanfare)
            return;
        fanfare.PlayOneShot();
        if (!AudioManager.Music.Unmuted || AudioManager.Music.GetMusicByType(MusicType.GameFon) is not { } music || !music.IsPlaying())
            return;
        music.FadeVolume();
        Tween.After(0.8f * fanfare.Duration(), () => music.FadeVolume(music.LocalVolume * music.GetGlobalVolume())).Of(this);
    }

    // The last check mark has its moment first.
    void ShowCoinsInPlaceOfGoals() => new Sequence()
        .AppendInterval(0.8f)
        .Append(m_LevelCondition.win_conditions_parent.Get<CanvasGroup>().FadeTo(0, 0.5f).Eased(Ease.OutCubic))
        .Append(LevelUIPanel.Instance.goldPanel.FadeTo(1, 0.2f))
        .Join(ScaleTween(LevelUIPanel.Instance.CurrencyIcon));

    // ---- power-ups

    void StartFiring(LevelDifficulty difficulty)
    {
        if (!IsFiring && !skipTweenStarted)
            finalBoom = StartRoutine(FinalBoom(difficulty));
    }

    public void StopFiring() => finalBoom?.Stop();

    /// <summary>Asks for a turn every second, also for an empty one: whoever leads the level decides at its end what follows.</summary>
    public IEnumerator FinalBoom(LevelDifficulty difficulty)
    {
        GameRewardJsonData.Data.GetRainbowBonusValue(difficulty, out var rainbowBonus);
        while (difficulty != LevelDifficulty.Replay)
        {
            var next = imagine.listed_table.Find(cell => CanBeFired(cell) && imagine.IsCollapseAvailable(cell.coordinates, false));
            if (next is { attribute_group.HasPowerup: false })
                ThrowCoins(difficulty, next.coordinates, rainbowBonus, RainbowModule.AnimationTime);
            OnTurnStart?.Invoke(next is null ? [] : [new CollapseStarter(next.coordinates, InteractionType.Bang, "", StarterType.Default)]);
            yield return boomDelay;
        }
    }

    /// <summary>The moves that are left fly to the board as power-ups, which then go off.</summary>
    /// <returns>False when the board has no room for any.</returns>
    public bool CreateBoosterTurnBoosters(LevelDifficulty difficulty)
    {
        var sequence = new Sequence();
        var turn = 0;
        for (; turn < m_LevelCondition.Turns && imagine.listed_table.FindAll(CanTakeFinalBomb) is { Count: > 0 } free; turn++)
        {
            var cell = free[World.Random.Range(0, free.Count)];
            var start = World.Random.Range(1, 3) * 0.1f * turn;
            var bomb = new Attribute(AttributeType.BangPowerup, 1, Library.getBombIndex(turn));
            sequence.Insert(start, SendFinalBomb(cell, bomb));
            Occupy(cell.coordinates, AnimationType.Collapse, sequence);
        }
        if (turn > 0)
            levelDone_seq = sequence.AppendInterval(BangPowerupModule.GrowthTime).WhenEnded(() => StartFiring(difficulty));
        return turn > 0;
    }

    static bool CanTakeFinalBomb(ImagineCell cell)
    {
        var stack = cell.attribute_group;
        if (stack.IsFree)
            return true;
        return stack is { Movable: true, HasNested: false, HasPowerup: false }
            && (stack.HasAttribute(AttributeType.PureColor) || stack.HasAttribute(AttributeType.Glass));
    }

    Sequence SendFinalBomb(ImagineCell target, Attribute bomb)
    {
        var cell = this[target.coordinates];
        var old = ViewsOf(Replace(target, bomb), cell);
        var trail = Launch(m_BombGlyObject, Vector3.Zero);
        trail.Active = false;
        return new Sequence()
            .AppendCallback(() =>
            {
                trail.Transform.Position = m_LevelCondition.LoseLablePosition;
                trail.Active = true;
                m_BombFlySound.PlayOneShotIfAny();
                m_LevelCondition.MoveNext();
                m_LevelCondition.UpdateTurnLableCount();
                m_LevelCondition.LableBounceEffect();
            })
            .Append(FlyAwayFinalBombs(trail.Transform, cell.Transform.Position, World.Random.Range(5, 10) * 0.1f, trail.Transform.Scale.X))
            .AppendCallback(() =>
            {
                Remove(old);
                GetModule(bomb.type).CreateAttribute(bomb, cell);
                foreach (var head in trail.FindAll<SpriteRenderer>())
                    head.Enabled = false;
                trail.Destroy(trail.Get<Trail>().Time);
            });
    }

    /// <summary>From where the item is when the flight begins.</summary>
    public Sequence FlyAwayFinalBombs(Transform item, Vector3 goal_point, float fly_away_time, float after_jump_scale)
    {
        var aside = AnyWay(4);
        Vector3 start = default;
        return new Sequence()
            .Append(Tween.Value(0, 1, fly_away_time, Fly).Of(item).Eased(Ease.InOutSine).WhenStarted(() => start = item.Position))
            .Join(item.RotateBy(new Vector3(0, 720, 0), fly_away_time).Eased(Ease.InOutSine))
            .Join(item.ScaleTo(after_jump_scale, fly_away_time));

        void Fly(float way) => item.Position = CTweenBezier3.CalculateBezierPoint(way, start, (start + goal_point) / 2 + aside, goal_point);
    }

    Vector3 AnyWay(float length) => new(World.Random.OnUnitCircle * length, 0);

    SceneObject Launch(SceneObject template, Vector3 from)
    {
        flying.Add(template.Clone(from, Quaternion.Identity));
        return flying[^1];
    }

    // ---- coins

    /// <summary>When what stood there has gone off: they would hide it.</summary>
    void ThrowCoins(LevelDifficulty difficulty, Point point, int value, float delay) =>
        Tween.After(delay, () => AddCurrencyTween(difficulty, point, value)).Of(this);

    /// <summary>So many coins leave a cell together, and reach the counter one after the other.</summary>
    public Sequence AddCurrencyTween(LevelDifficulty difficulty, Point point, int value)
    {
        var counter = LevelUIPanel.Instance.CurrencyIcon;
        var sequence = new Sequence();
        for (var i = 0; i < value && !skipTweenStarted; i++)
        {
            var coin = Launch(m_Prefabs[difficulty], this[point].Transform.Position);
            var flight = FlyAwayCoins(coin.Transform, counter.Transform, 1.5f + 0.2f * i, coin.Transform.LocalScale.X);
            sequence.Insert(0, flight.AppendCallback(() =>
            {
                coin.Destroy();
                ScaleTween(counter);
                OnCurrencyAdded?.Invoke(1);
                CoinAddSnd.PlayOneShotIfAny();
            }));
        }
        coinsFly.Add(sequence);
        return sequence;
    }

    public Sequence FlyAwayCoins(Transform item, Transform goal, float fly_away_time, float after_jump_scale)
    {
        var model = item.SceneObject.Find<MeshRenderer>();
        var start = model.Transform.Position;
        var outwards = start + AnyWay(4);
        var inwards = 0.4f * (goal.Position - start);
        return new Sequence()
            .Append(Tween.Value(0, 1, fly_away_time, Fly).Of(item).Eased(Ease.InOutSine))
            .Join(model.Transform.RotateBy(new Vector3(0, 720, 0), fly_away_time).Eased(Ease.InOutSine))
            .Join(item.ScaleTo(after_jump_scale, fly_away_time))
            .Insert(0.9f * fly_away_time, model.FadeTo(0, 0.1f * fly_away_time));

        void Fly(float way) => item.Position = CTweenBezier4.CalculateBezierPoint(way, start, outwards, inwards, goal.Position);
    }

    public Tween ScaleTween(Image condition_icon)
    {
        m_ScaleTween.Kill();
        condition_icon.Transform.LocalScale = new Vector3(1.2f);
        return m_ScaleTween = condition_icon.Transform.ScaleTo(1, 0.4f).Eased(Ease.OutBack);
    }

    // ---- skipping

    CanvasGroup SkipGroup => m_SkipButton.Get<CanvasGroup>();

    public void ShowSkipAnimationLabel(string text)
    {
        m_TapToSkipText.Content = text;
        World.Tweens.KillOf(SkipGroup);
        SkipGroup.FadeTo(1, 0.5f).WhenCompleted(() => SkipGroup.Interactable = SkipGroup.BlocksPointer = true);
    }

    public void HideSkipAnimationLabel()
    {
        m_SkipButton.OnClick.RemoveAll();
        SkipGroup.Interactable = SkipGroup.BlocksPointer = false;
        World.Tweens.KillOf(SkipGroup);
        SkipGroup.FadeTo(0, 0.5f);
    }

    public void SkipWinAnimation()
    {
        m_SkipButton.OnClick.RemoveAll();
        SkipWinRoutine();
    }

    public void SkipWinRoutine()
    {
        skipTweenStarted = true;
        StopFiring();
        PauseTweenIfPlaying(collapse_seq, fallSequence, levelDone_seq);
        coinsFly.ForEach(static flight => flight.Kill());
        foreach (var thing in flying)
            if (thing != null)
                thing.Active = false;
        HideSkipAnimationLabel();
        OnSkip?.Invoke();
    }

    /// <summary>Lets the player look at the board until the offer of more moves is back: a tap brings it, and so does the wish to leave.</summary>
    public void ShowTable(string text)
    {
        var offer = interfaceController.ExtraTurnPanel;
        ShowSkipAnimationLabel(text);
        SetTipActive(false);
        m_SkipButton.OnClick.RemoveAll();
        m_SkipButton.OnClick.Add(offer.OpenWindow);
        offer.AddListener(CallbackType.OnOpen, EndLook);
        TutorialManager.SetLevelMask(this);
        TutorialManager.ShowTableVignette();
    }

    void EndLook()
    {
        interfaceController.ExtraTurnPanel.RemoveListener(CallbackType.OnOpen, EndLook);
        TutorialManager.HideVignette();
        HideSkipAnimationLabel();
    }

    // ---- the board goes

    public HideType GetRandomHideType() => (HideType)World.Random.Range(0, 3);

    public void HideTable() => HideTable(GetRandomHideType());

    public Sequence HideTable(HideType type)
    {
        const float time = 0.5f;
        DeselectCell();
        foreach (var border in TableBoreder.BoredersTransform)
            border.Get<SpriteRenderer>().FadeTo(0, time);

        var isWave = type == HideType.WaveFromPoint;
        var cells = isWave ? GetPointListForWave(imagine.listed_table.GetRandomElement(cell => cell.coordinates.x == 0 || cell.coordinates.y == 0))
            : listed_table.ConvertAll(cell => cell.coordinates);
        var sequence = new Sequence();
        foreach (var (i, point) in cells.Index())
            sequence.Insert(isWave ? 0.01f * i : 0, this[point].HideEntireCell());
        // After a skip, views may be between their cells.
        return sequence.AppendCallback(() =>
        {
            foreach (var left in SceneObject.FindAll<Renderer>())
                left.Enabled = false;
        });
    }

    /// <summary>All cells, in the order of a walk from neighbour to neighbour.</summary>
    public static List<Point> GetPointListForWave(ImagineCell cell, List<Point> hideList = null)
    {
        (hideList ??= []).Add(cell.coordinates);
        foreach (var next in cell.Neighbours)
            if (!hideList.Contains(next.coordinates))
                GetPointListForWave(next, hideList);
        return hideList;
    }
}
