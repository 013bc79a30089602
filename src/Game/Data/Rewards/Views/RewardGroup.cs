/*
 * Shows one reward of the rewards window and runs the offer to multiply it for an advert.
 * InitReward comes first: it picks icon, label and counter key by the reward's class, and may
 * prepare a further tween. The window then queues RevealTween, SubAnimation and
 * RewardAdsButtonTween, of which the last two are empty unless something was prepared, and calls
 * Hide when the reward departs. A successful advert replaces the reward that the player already
 * owns, so the shown count and the reward's own count change together.
 */
using System.Collections.Generic;
using System.Globalization;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Services;
using Game.Ui;
using GlobalExtentions.Math;
using RorirIzido;
using RorirIzido.Extentions;

namespace Rewards;

public enum TypeReward { Bolt = 0, Gold = 1, Cristal = 2, Holiday = 3 }

public class RewardIcons : Dictionary<TypeReward, Sprite>;

/// <summary>One reward of a window: its icon, its count, and the counter that it belongs to.</summary>
public class RewardGroup : Component
{
    const float CountTime = 1;
    const string HolidayIconName = "icon";

    public Text m_Text;
    public Image m_Icon;
    public RewardIcons m_SpritesReward = [];
    public Particles m_ShowParticles;

    /// <summary>Shines behind the icon while that is there.</summary>
    public CanvasGroup m_Glow;
    public SoundClip m_ShowSound;

    /// <summary>The tag of doubled holiday coins.</summary>
    public ClipPlayer m_2XTagAnim;
    public Clip m_X2TagShowClip;
    public Button m_RewardAdsButton;
    public Text m_RewardAdsModifierText;
    public string m_KeyInterfaceGold = "", m_KeyInterfaceCristal = "", m_KeyInterfaceBolt = "", m_KeyInterfaceHolidayCoin = "";

    readonly SpriteLoaderFromBundle m_CurrencyIconLoader = new(new HolidayPreviewComingSoonBundleNameProvider(), new DefaultNameProvider(HolidayIconName));
    CTween _subAnimation, _rewardButtonTween;
    Reward _reward;
    float _rewardModifier;
    RewardedRuntimeAds _rewardedRuntimeAds;
    /// <summary>
    /// The first lets RevealTween run the number up; without it the label is text that must not be
    /// overwritten by digits.
    /// </summary>
    bool showsNumber, isAdvertWithdrawn;

    public TypeReward RewardType { get; private set; }
    public Sprite IconSprite { get; private set; }
    public int Count { get; private set; }

    /// <summary>Of the counter on the HUD; empty for none.</summary>
    public string KeyInterface { get; private set; } = "";

    public Image IconObj => m_Icon;
    public Text TextObj => m_Text;

    /// <summary>
    /// Worked out anew from the reward's present count: 2.5 times 20 gives 50, but once the reward
    /// itself holds 50 it would give 125. OnAdsCompleted therefore reads it once, before it changes
    /// the reward.
    /// </summary>
    int MultipliedCount => (_rewardModifier * _reward.Count).RoundToInt();

    /// <summary>False for a missing reward.</summary>
    public bool InitReward(Reward reward)
    {
        if (reward is null)
            return false;
        _reward = reward;
        KeyInterface = "";
        switch (reward)
        {
            case GoldReward:
                ShowCurrency(TypeReward.Gold, m_KeyInterfaceGold, m_SpritesReward[TypeReward.Gold]);
                break;
            case CristalReward:
                ShowCurrency(TypeReward.Cristal, m_KeyInterfaceCristal, m_SpritesReward[TypeReward.Cristal]);
                break;
            case BoltReward:
                ShowCurrency(TypeReward.Bolt, m_KeyInterfaceBolt, m_SpritesReward[TypeReward.Bolt]);
                break;
            // These have no type of their own, so RewardType is handed back unchanged; on a new
            // widget that is Bolt, the enum's zero. The empty key means that no counter is sought
            // for them.
            case BirdFeedReward or DiamondRunPointsReward:
                ShowCurrency(RewardType, "", reward.Icon);
                break;
            case HolidayReward holiday:
                ShowCurrency(TypeReward.Holiday, m_KeyInterfaceHolidayCoin, HolidayIcon() ?? reward.Icon);
                // Doubling reads Count while it builds its tween, so it has to follow
                // ShowCurrency, which sets Count.
                if (holiday.Multiplier > 1)
                    _subAnimation = Doubling();
                break;
            // A text stands in place of a number: Count stays as it was and showsNumber is not
            // set.
            case TowerOfChampionsFloorUpReward:
                ShowIcon(reward.Icon);
                m_Text.Content = Texts.UiEvents.Toc.Winscreen.Up.Text;
                break;
            // The label may be more than a plain number, so showsNumber stays unset and
            // RevealTween only fades the text in. The count comes from VisualRewardsCount here,
            // not from Count.
            default:
                m_Icon.Sprite = reward.Icon;
                IconSprite = reward.Icon;
                m_Text.Content = reward.GetCountLabel();
                KeyInterface = reward.GetInterfaceKey();
                Count = reward.VisualRewardsCount;
                break;
        }
        return true;
    }

    /// <summary>Hides icon and count at once. In the tween the icon springs up, and the count runs up to its number.</summary>
    public CTween RevealTween()
    {
        m_Icon.Color = Color.White.WithAlpha(0);
        m_Text.SetAlpha(0);
        m_Glow.IfAlive()?.Alpha = 0;
        // The longest part takes 0.7 seconds, a delay of 0.2 and then 0.5 of counting. A reward
        // without a number gets an empty interval of the same length, so what is queued after the
        // reveal starts equally late for both.
        return CTween.Group(
            CTween.Action(PlayShowParticles),
            CTween.DoValue(0.1f, m_Icon.SetAlpha),
            m_Icon.Transform.DoScale(0.3f, 1, 0.4f).SetEase(CTweenEase.EaseOutBack, 2),
            m_Glow.IfAlive()?.DOFade(0, 1, 0.4f),
            CTween.DoValue(0.2f, m_Text.SetAlpha).SetDelay(0.2f),
            (showsNumber ? Counting(0, Count, 0.5f).SetEase(CTweenEase.EaseOutQuad) : CTween.Interval(0.5f)).SetDelay(0.2f));
    }

    public CTween SubAnimation() => _subAnimation ?? CTween.Empty;
    public CTween RewardAdsButtonTween() => _rewardButtonTween ?? CTween.Empty;

    public void PlayShowParticles()
    {
        m_ShowParticles.IfAlive()?.Play();
        InterfaceSounds.Play(m_ShowSound);
    }

    /// <summary>The reward leaves.</summary>
    public void Hide()
    {
        m_2XTagAnim.IfAlive()?.SceneObject.Active = false;
        m_Glow.IfAlive()?.DoFade(0, 0.4f).Play();
    }

    /// <summary>Offers to multiply the reward for an advert. The button shows, and can be clicked, with its tween.</summary>
    public void SetupRewardAds(float rewardModifier)
    {
        var button = m_RewardAdsButton.SceneObject;
        var group = button.GetOrAdd<CanvasGroup>();
        _rewardModifier = rewardModifier;
        button.Active = true;
        group.Alpha = 0;
        group.BlocksPointer = false;
        // Adds one more handler at each call, so call this once for a widget.
        m_RewardAdsButton.OnClick.Add(WatchAdsAndAddCurrency);
        m_RewardAdsModifierText.Content = "x" + rewardModifier.ToString(CultureInfo.InvariantCulture);
        // The button starts transparent and lets clicks through; it takes them once the fade is
        // over, so nobody can hit a button that isn't visible yet.
        _rewardButtonTween = CTween.Queue()
            .AppendCallback(() => button.SiblingIndex = button.Parent.Children.Count - 1)
            .Append(group.DOFade(0, 1, 0.3f))
            .AppendCallback(() => group.BlocksPointer = true);
    }

    public void WithdrawAdvert()
    {
        // Stops new adverts, not one that is already running: that one still pays out in
        // OnAdsCompleted, which reads this flag to learn whether it must refresh the counter
        // itself.
        isAdvertWithdrawn = true;
        m_RewardAdsButton.IfAlive()?.SceneObject.Active = false;
    }

    public void WatchAdsAndAddCurrency()
    {
        // One that could not be shown never completes, so only the player of adverts knows whether one runs.
        if (isAdvertWithdrawn || AdController.Instance.IsShowingReward)
            return;
        // The second argument carries the multiplied amount, not the factor: 1.5 times 30 gives
        // crystal_bonus_x45.
        _rewardedRuntimeAds = AdvertisingManager.ShowAds<RewardedRuntimeAds>(new RewardedAdsRequestArgs("lvl_win", $"crystal_bonus_x{MultipliedCount}"));
        // The advert may be over by the time ShowAds returns, and then the handler is called
        // directly instead of being left to wait for the event.
        if (_rewardedRuntimeAds.IsCompleted)
            OnAdsCompleted();
        else
            _rewardedRuntimeAds.OnAdsCompleted += OnAdsCompleted;
    }

    /// <summary>The multiplied reward takes the place of the one that the player has already.</summary>
    public void OnAdsCompleted()
    {
        // The field is emptied before anything is given, so a second call finds null and gives
        // nothing. An advert without success returns below with the button still up, and it can be
        // clicked again.
        var advert = _rewardedRuntimeAds;
        _rewardedRuntimeAds = null;
        if (advert is not { IsSucceeded: true })
            return;

        var (shown, total) = (Count, MultipliedCount);
        // Revoked while the reward still holds its old count, and earned again with the new one.
        // With 20 turned into 50, the player ends with 50 from this reward, not 70.
        _reward.Revoke();
        Count = _reward.Count = total;
        _reward.EarnWithoutUpdate(new() { Scene = "Game", ReachType = "bonus", ReachValue = Number(total), Reason = "reward_ads" });
        DataManager<CurrencyDataManager>.Save();
        AdvertisingManager.RewardAdsCountInSession++;

        // The window may have closed meanwhile, and then tells the counters nothing more.
        if (isAdvertWithdrawn)
            _reward.UpdateViewCount();
        // Earning and saving are done by now, even if the widget has gone meanwhile; what follows
        // only draws.
        if (IsDestroyed)
            return;
        WithdrawAdvert();
        CTween.Queue(CTween.Action(PlayShowParticles), Counting(shown, total, CountTime)).Play();
    }

    public void OnRewardCompleted(bool adsShow) { }

    static string Number(int count) => count.ToString(CultureInfo.InvariantCulture);

    /// <summary>The running holiday's own coin, if its bundle is at hand.</summary>
    Sprite HolidayIcon() =>
        AssetBundleManager.TryGetBundle(m_CurrencyIconLoader._bundleNameProvider.Get(), out var bundle) && bundle?.Contains(HolidayIconName) == true
            && m_CurrencyIconLoader.Load(out var icon) ? icon as Sprite : null;

    void ShowCurrency(TypeReward type, string key, Sprite icon)
    {
        RewardType = type;
        KeyInterface = key;
        Count = _reward.Count;
        m_Text.Content = Number(_reward.Count);
        showsNumber = true;
        ShowIcon(icon);
    }

    /// <summary>
    /// Without a sprite the icon's object is switched off. IconSprite keeps the same sprite for the
    /// flight to the counter.
    /// </summary>
    void ShowIcon(Sprite icon)
    {
        m_Icon.Sprite = icon;
        IconSprite = icon;
        m_Icon.SceneObject.Active = icon != null;
    }

    /// <summary>
    /// Changes the label alone; Count keeps its value while the number runs.
    /// </summary>
    CTween<float> Counting(int from, int to, float time) => CTween.Do(from, to, time, (float count) => m_Text.Content = Number(count.RoundToInt())).Of(this);

    /// <summary>
    /// The number runs from Count to twice that, say 40 to 80, and starts when half of the tag's
    /// clip has played.
    /// </summary>
    CTween Doubling() => CTween.Queue()
        .AppendCallback(() => m_2XTagAnim.SceneObject.Active = true)
        .AppendCallback(PlayShowParticles)
        .Append(CTween.Group(
            m_2XTagAnim.DOClip(m_X2TagShowClip),
            Counting(Count, 2 * Count, CountTime).SetEase(CTweenEase.EaseOutQuad).SetDelay(m_X2TagShowClip.Length / 2)));
}
