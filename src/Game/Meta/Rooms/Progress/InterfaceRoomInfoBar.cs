using DataManagement;
using Engine;
using Game.Ui;

namespace Meta.Rooms;

/// <summary>A bar for the room of an event: it follows purchases by itself, has one button for all gifts, and goes when the event ends.</summary>
public class InterfaceRoomInfoBar : RoomBarElement
{
    public Button m_ButtonReward, m_ButtonCloseTooltipe;
    public Text m_TimerText;
    public SceneObject m_TimerView;
    public Text m_CountFurnitures;
    public Slider m_Slider;
    public Rectangle m_RectTransformReward;
    public ShowHiddenUI m_Tooltip;
    public Image m_Glare;

    BundleContainerInfo room;
    FurnitureDataManager followed;
    bool _isInit;

    public Button ButtonReward => m_ButtonReward;

    protected override Slider Bar => m_Slider;
    protected override Text CountText => m_CountFurnitures;
    protected override Image Glare => m_Glare;

    public override void Initialize()
    {
        base.Initialize();
        if (_isInit)
            return;
        _isInit = true;
        RoomInfoPreview.Wire(m_Tooltip, m_ButtonReward, m_ButtonCloseTooltipe);
        m_ButtonReward.OnClick.Add(() => Layouts.Rebuild(m_RectTransformReward));
    }

    public void InitBar(BundleContainerInfo room)
    {
        if (this.room is not null)
            return;
        this.room = room;
        if (room.RoomType == RoomType.Story)
        {
            m_TimerView.Active = false;
            return;
        }
        ShowProgressBar(room.BoughtCount, room.FurnitureCount);
        followed = Progress;
        followed.OnFurnitureAdded += OnFurnitureAdded;
        StartTimer(room, m_TimerText, () =>
        {
            IsDisabled = true;
            HideImmediately();
        });
    }

    public void ShowProgressBar(float current, float max) => ShowProgress(current, max);

    public override void ForceDestroy()
    {
        base.ForceDestroy();
        followed?.OnFurnitureAdded -= OnFurnitureAdded;
    }

    void OnFurnitureAdded(IRoomInfo changed, FurnitureShopBase piece) => ShowProgressBar(room.BoughtCount, room.FurnitureCount);
}
