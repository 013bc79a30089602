using System;
using System.Globalization;
using System.Numerics;
using DataManagement;
using Engine;

namespace GameCore;

/// <summary>Hands the player a booster for the board, or leads to its shop when none is left.</summary>
public sealed class AbilityButton : Component
{
    const float PressTime = 0.05f, ReleaseTime = 0.3f;

    public BoosterShopController BoosterShopController;

    /// <summary>Only while there is one to use.</summary>
    public event Action<AbilityButton> OnClick;

    public event Action<AbilityButton> InappRequest;
    public event Action<AbilityButton> OnSelect;

    /// <summary>With the seconds in which what shows the choice should go.</summary>
    public event Action<AbilityButton, float> OnDeselect;

    /// <summary>It was clicked while none is left.</summary>
    public event Action OnCancel;

    /// <summary>The sign on the badge, in the place of the count.</summary>
    public Image Icon;

    /// <summary>The badge.</summary>
    public Image MiniButton;

    public Sprite ActiveSpriteMiniButton, EmptySpriteMiniButton, CountSpriteMiniButton;
    public Sprite ActiveSprite, EmptySprite, BaseSprite;

    /// <summary>The booster itself; unseen while it is at work on the board.</summary>
    public Image icon;

    public SpecialActionType type;
    public Text count_label;
    public float m_TextScaleValue = 1;
    public LayoutGroup m_ParentLayoutGroup;

    /// <summary>Shown while the booster is in the player's hand.</summary>
    public SceneObject effect;

    public SceneObject locked, active;

    /// <summary>Tells on the locked button at which level it opens.</summary>
    public Text m_UnlockLevelLabel;

    public Curve ClickCurve = Curve.Line(0, 1);

    int count;
    bool selected;
    Tween anim_tween;
    float t1 = PressTime, t2 = ReleaseTime;
    BButtonState? state;
    Vector2? _countPos;

    static Repository.BoostersInfo Boosters => Profile.Boosters;

    /// <summary>What the player has; a change is saved.</summary>
    public int Count
    {
        get => count;
        set
        {
            Boosters.SetBoosterCount((int)type, value);
            DataManager<Repository>.Save();
            ActualityBButtonIcon();
        }
    }

    public BButtonState State
    {
        get => state ?? BButtonState.Empty;
        set
        {
            if (state == value)
                return;
            state = value;
            if (value == BButtonState.Unlimited)
                return;
            (Icon.Sprite, MiniButton.Sprite) = value switch
            {
                BButtonState.Active => (ActiveSprite, ActiveSpriteMiniButton),
                BButtonState.Empty => (EmptySprite, EmptySpriteMiniButton),
                _ => (BaseSprite, CountSpriteMiniButton),
            };
            count_label.Enabled = value == BButtonState.Inactive;
            Icon.Enabled = !count_label.Enabled;
        }
    }

    /// <summary>Shows that the booster is in the player's hand, as <see cref="RealTable.SpecialAction"/> has it. Escape then puts it back.</summary>
    public bool Selected
    {
        get => selected;
        set
        {
            if (selected == value)
                return;
            effect.Active = selected = value;
            if (active.Get<Button>() is { } button)
                button.Shortcut = value ? Key.Escape : Key.None;
            StopAnimation();
            DoBounceAnimation();
            if (value)
            {
                OnSelect?.Invoke(this);
                return;
            }
            OnDeselect?.Invoke(this, t2);
        }
    }

    protected override void OnCreated()
    {
        BoosterShopController.UpdateInfoDelegate += ActualityBButtonIcon;
        ActualityBButtonIcon();
    }

    protected override void OnDestroyed() => BoosterShopController.UpdateInfoDelegate -= ActualityBButtonIcon;

    public void ActualityBButtonIcon()
    {
        count = Boosters.GetBoosterCount((int)type);
        count_label.Content = count.ToString(CultureInfo.InvariantCulture);
        State = selected ? BButtonState.Active : count < 1 ? BButtonState.Empty : BButtonState.Inactive;
    }

    public void SetBoosterActive(bool isActive)
    {
        (active.Active, locked.Active) = (isActive, !isActive);
        if (!isActive && m_UnlockLevelLabel != null)
            m_UnlockLevelLabel.Content = LevelUIPanel.UnlockLevelOf((int)type).ToString(CultureInfo.InvariantCulture);
    }

    [Operation]
    public void Click()
    {
        if (count < 1)
        {
            OnCancel?.Invoke();
            BoosterShopController.OpenPopupWithType((int)type);
            return;
        }
        OnClick?.Invoke(this);
        // The buttons keep their places while one of them is lifted out.
        if (m_ParentLayoutGroup != null)
            m_ParentLayoutGroup.Enabled = false;
    }

    [Operation]
    public void InAppClick() => InappRequest?.Invoke(this);

    // ---- movements

    public void DoLightingAnimation() => State = BButtonState.Active;

    public void DoBounceAnimation()
    {
        RestIcon();
        anim_tween = new Sequence()
            .Append(icon.Transform.ScaleTo(0.8f, t1).Eased(Ease.OutQuad))
            .Append(icon.Transform.ScaleTo(1, t2).Eased(ClickCurve))
            .WhenCompleted(() => (t1, t2) = (PressTime, ReleaseTime));
    }

    public void DoSwapAnimation()
    {
        RestIcon();
        anim_tween = icon.Transform.RotateBy(new Vector3(0, 0, 360), 0.8f).Looped();
    }

    public void StopAnimation()
    {
        ActualityBButtonIcon();
        RestIcon();
    }

    void RestIcon()
    {
        anim_tween.Kill();
        (icon.Transform.LocalScale, icon.Transform.LocalAngles) = (Vector3.One, Vector3.Zero);
    }

    /// <summary>For the next bounce and the next <see cref="OnDeselect"/>.</summary>
    public void SetHideTime(float time) => t1 = t2 = time;

    [Operation]
    public void ScaleTextWithButtonPress()
    {
        _countPos ??= count_label.Rectangle.AnchoredPosition;
        count_label.Rectangle.AnchoredPosition = Vector2.Zero;
        count_label.Transform.LocalScale = new Vector3(m_TextScaleValue, m_TextScaleValue, 1);
    }

    [Operation]
    public void RestoreTextScale()
    {
        count_label.Rectangle.AnchoredPosition = _countPos ?? count_label.Rectangle.AnchoredPosition;
        count_label.Transform.LocalScale = Vector3.One;
    }
}
