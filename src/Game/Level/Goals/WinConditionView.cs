using System;
using System.Globalization;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Foundation;

namespace GameCore;

public enum GoalLabelType
{
    /// <summary>What is left, and in the end a check mark.</summary>
    CurrentOnly = 0,

    /// <summary>"3/10", and in the end a word.</summary>
    CurrentAndTarget = 1,
}

/// <summary>One goal of the level: what is reached, and what the player has seen of it.</summary>
/// <remarks>A kind reports its progress, sets <see cref="labelCount"/> back, and raises it by one for each piece that lands.</remarks>
public sealed class WinConditionView : Component, IWinCondition
{
    [NotStored] public WinCondition condition;

    public Image condition_icon;
    public Text count_label;
    public Particles burst_partickle;

    /// <summary>Seconds.</summary>
    public float block_time = 1;

    /// <summary>Where collected elements fly to.</summary>
    public Transform fly_point;

    public event Action OnCompleted;

    public LocalizedString m_DoneLable;
    public Image m_CheckMarkImage;
    public GoalLabelType m_GoalType;

    bool progress_show_blocked;
    Tween m_ScaleTween;

    public int shown_progress { get; private set; }

    public int current_progress { get; private set; }

    public WinCondition Condition => condition;

    public int condition_count => condition.count;

    public int condition_special => condition.special;

    /// <summary>The scale at which the goal's picture is as large in the world as on the panel.</summary>
    public float IconScale => condition_icon.Sprite == null ? 1 : condition_icon.GetSpriteScale().X;

    public void Init(WinCondition condition)
    {
        this.condition = condition;
        condition_icon.Sprite = LevelGoalPanel.IconOf(condition);
        Current = 0;
    }

    public int Current
    {
        get => current_progress;
        set
        {
            labelCount = current_progress = Math.Clamp(value, 0, condition.count);
            Completed = current_progress == condition.count;
        }
    }

    public int Remaining => condition.count - current_progress;

    public bool Completed
    {
        get => current_progress == condition.count;
        set
        {
            if (value)
                OnCompleted?.Invoke();
        }
    }

    public void EditCount(int diff)
    {
        condition.count -= diff;
        labelCount = current_progress;
    }

    /// <summary>The progress that the label tells; it may lag behind, but not run ahead.</summary>
    public int labelCount
    {
        get => shown_progress;
        set
        {
            if (value <= current_progress)
                shown_progress = value;
            ShowCount();
        }
    }

    /// <summary>The goal has grown by so many that the player is still to see: the label leaves them out.</summary>
    public int UnseenGrowth
    {
        get;
        set
        {
            field = value;
            ShowCount();
        }
    }

    void ShowCount()
    {
        var isDone = shown_progress == condition.count;
        var target = condition.count - UnseenGrowth;
        if (m_GoalType == GoalLabelType.CurrentAndTarget)
        {
            count_label.Content = isDone ? m_DoneLable : $"{shown_progress}/{target}";
            return;
        }
        // One that is cleared before it was seen doesn't count below 0.
        count_label.Content = Math.Max(target - shown_progress, 0).ToString(CultureInfo.InvariantCulture);
        count_label.Enabled = !isDone;
        ShowCheckMark(isDone);
    }

    // It goes again when the label is set back, or the goal grows.
    void ShowCheckMark(bool isShown)
    {
        var mark = m_CheckMarkImage;
        if (mark.SceneObject.Active == isShown)
            return;
        World.Tweens.KillOf(mark);
        World.Tweens.KillOf(mark.Transform);
        mark.SceneObject.Active = isShown;
        if (!isShown)
            return;
        mark.FillAmount = 0;
        mark.Transform.LocalScale = new Vector3(1.8f);
        mark.FillTo(1, 0.5f).Eased(Ease.OutCubic);
        mark.Transform.ScaleTo(1, 0.5f).Eased(Ease.OutBack);
    }

    /// <summary>The picture takes a piece that lands.</summary>
    public Tween ScaleTween()
    {
        m_ScaleTween.Kill();
        condition_icon.Transform.LocalScale = new Vector3(1.2f);
        return m_ScaleTween = condition_icon.Transform.ScaleTo(1, 0.4f).Eased(Ease.OutBack).WhenStarted(burst_partickle.Play);
    }

    public void ShowProgress()
    {
        if (progress_show_blocked)
            return;
        progress_show_blocked = true;
        Tween.After(block_time, () => progress_show_blocked = false).Of(this).InRealTime();
    }
}

/// <summary>A goal as the offer of more moves shows it.</summary>
public sealed class TargetViews : Component
{
    public Image targetIcon;
    public Image doneIcon;
    public Image notDoneIcon;
    public Text targetLabel;
}
