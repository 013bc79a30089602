using System.Collections;
using System.Globalization;
using Engine;
using Game.Ui;
using Rewards;

namespace Meta.Rooms;

public class RewardsInfoEvent : SceneEvent<RoomRewardsCollection>;

/// <summary>The window that presents a room: its picture, its owner, a few words, and how far it is.</summary>
public class RoomInfoPreview : Component
{
    public DialogDirectionWindow m_Window;
    public Button m_ButtonClose;

    /// <summary>Shows the tooltip with what the finished room gives.</summary>
    public Button m_ButtonReward;

    public Button m_ButtonCloseTooltipe;
    public ShowHiddenUI m_Tooltip;
    public RewardsCollectionViewBehaviour m_Rewards;
    public Text m_Label, m_Description;
    public Image m_BG, m_Hero;
    public RoomInfoProgressBar m_ProgressBar;

    BundleContainerInfo room;
    Routine m_GetRoomInfoRoutine;

    public void Init(BundleContainerInfo bundleContainerInfo)
    {
        room = bundleContainerInfo;
        room.LoadRoomInfo();
        Wire(m_Tooltip, m_ButtonReward, m_ButtonCloseTooltipe);
        m_ButtonClose.OnClick = new();
        m_ButtonClose.OnClick.Add(Close);
    }

    [Operation]
    public void Open()
    {
        // Filled each time: the language may have changed.
        if (m_Window.TryOpenWindow())
            m_GetRoomInfoRoutine = StartRoutine(Fill());
    }

    [Operation] public void Close() => m_Window.TryCloseWindow();

    public void LoadInfo(
        bool result, Sprite background, Sprite hero, string room_name, string preview_text, string short_preview_text, RoomRewardsCollection rewards,
        int products_count, int buyed_products_count)
    {
        (m_Hero.SceneObject.Active, m_Hero.Sprite) = (hero != null, hero);
        m_BG.Enabled = background != null;
        m_BG.Sprite = background;
        m_Label.Content = room_name;
        var isFinished = Progress.RoomIsCompleted(room);
        m_Description.Content = isFinished ? short_preview_text : preview_text;
        m_ButtonReward.SceneObject.Active = !isFinished;
        m_Rewards.IfAlive()?.ClearUI();
        m_Rewards.IfAlive()?.UpdateUI(rewards?.roomRewards.Find(stage => stage.lvl == products_count)?.Rewards.GetPreviews());
    }

    /// <summary>One button shows the tooltip; the other, which is there only meanwhile, hides it.</summary>
    internal static void Wire(ShowHiddenUI tooltip, Button show, Button hide)
    {
        hide.SceneObject.Active = false;
        tooltip.onShow = new();
        tooltip.onStartHidden = new();
        show.OnClick = new();
        hide.OnClick = new();
        tooltip.onShow.Add(() => hide.SceneObject.Active = true);
        tooltip.onStartHidden.Add(() => hide.SceneObject.Active = false);
        show.OnClick.Add(tooltip.Show);
        hide.OnClick.Add(tooltip.Hidden);
    }

    protected override void OnDisabled() => m_GetRoomInfoRoutine?.Stop();

    IEnumerator Fill()
    {
        yield return room.GetRoomInfo(Show);
        if (room.IsLoadBundlePreview)
            yield break;
        yield return room.LoadPreviewFromDevice();
        yield return room.GetRoomInfo(Show);
    }

    void Show(bool result, Sprite background, Sprite owner, string name, string text, string shortText, int total, int bought)
    {
        LoadInfo(result, background, owner, name, text, shortText, room.RewardsCollection, total, bought);
        m_ProgressBar.InitBar(bought, total, room.RewardsCollection, Profile.InterimRewardsEnable);
    }
}

/// <summary>A reward as a count beside its icon.</summary>
public class RewardRoomInfo : Component
{
    public Text m_Text;
    public Image m_Icon;

    public void InitReward(Reward reward)
    {
        m_Text.Content = reward is UnlimitedLifeReward ? GetTime(reward.Count) : reward.Count.ToString(CultureInfo.InvariantCulture);
        m_Icon.Sprite = reward.Icon;
    }

    /// <summary>The largest unit alone.</summary>
    public static string GetTime(int seconds)
    {
        TimeHelper.ToTimeFromSeconds(seconds, out _, out var minutes, out var hours, out var days);
        if (days > 0)
            return $"{days}{TimeHelper.daysString}";
        if (hours > 0)
            return $"{hours}{TimeHelper.hoursString}";
        return minutes > 0 ? $"{minutes}{TimeHelper.minString}" : "0";
    }
}
