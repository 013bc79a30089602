using System;
using Engine;
using Game.Delivery;
using GlobalExtentions.Math;
using Meta.Rooms;
using RorirIzido;

namespace Game.Ui;

/// <summary>The screen on which a room loads: a roll of paper uncovers its blueprint, which draws itself while things land on the table.</summary>
public class SwitchScenePopup : PopupPanel
{
    const string FadeKey = "_Fade";

    /// <summary>The blueprint's place.</summary>
    public Rectangle m_BaseRect;
    public Rectangle m_RollRect;

    /// <summary>The paper, as far as it is unrolled.</summary>
    public Image m_FillImage;
    public Image m_BluePrint;

    /// <summary>Its rectangle ends where the roll is.</summary>
    public Mask m_FillMask;
    public TableThingsViewer m_TableThingsViewer;
    public string m_ScreenLoaderNameInBundles = "room_loader_screen";

    /// <summary>Of the picture that stands in for the room's own.</summary>
    public Color m_BluePrintColor = Color.White;
    public string m_ScreenLoaderNameInResources = "room_loader_screen";
    public bool m_UseDrawEffect = true;

    float m_FillValue = -1, m_DrawValue;
    Sprite m_Tex;

    public Material material { get; private set; }
    public Guid tweenGuid { get; set; }

    public float MinXPosition => -MaxXPosition;
    public float MaxXPosition => (m_RollRect.Width + m_BaseRect.Width) / 2;

    /// <summary>The parts of the way at which the roll's middle crosses the blueprint's edges.</summary>
    public float MinOffsetPrecent => m_RollRect.Width / 2 / (m_BaseRect.Width + m_RollRect.Width);
    public float MaxOffsetPrecent => 1 - MinOffsetPrecent;

    public float FillValue { get => m_FillValue; set => SetFillValue(value); }
    public float DrawValue { get => m_DrawValue; set => SetDrawValue(value); }

    public override void Initialize() { }

    /// <summary>Gets it ready for the player's present room; whoever opens it calls this first.</summary>
    public void Init()
    {
        if (m_FillImage.Type != ImageType.Filled)
            (m_FillImage.Type, m_FillImage.FillMethod) = (ImageType.Filled, FillMethod.Horizontal);
        m_BluePrint.Material = material = m_BluePrint.Material.IfAlive()?.Copy();
        (m_BluePrint.Color, m_FillMask.Enabled) = (m_BluePrintColor, true);
        SetDrawValue(m_UseDrawEffect ? 0 : 1);
        PreloadData();
    }

    public void PreloadData()
    {
        m_TableThingsViewer.LoadData();
        var index = Progress.GetCurrentRoomIndex(RoomType.Story);
        if (BaseRoomCollection.TryGet(RoomType.Story, out var rooms) && rooms is BundleRoomCollection story && story.TryGetContainerInfo(index, out var room))
            AssetBundleManager.LoadAsset<Sprite>(room.m_RoomBundleName, m_ScreenLoaderNameInBundles, ShowPicture);
    }

    public void UnloadData()
    {
        m_Tex?.Texture.Unload();
        m_Tex = null;
    }

    public void SetFillValue(float value)
    {
        if (value.NearTo(m_FillValue))
            return;
        m_FillValue = value;
        var unrolled = float.Clamp((value - MinOffsetPrecent) / (MaxOffsetPrecent - MinOffsetPrecent), 0, 1);
        // The table comes and goes with the first part of the roll's way.
        Get<CanvasGroup>()?.Alpha = float.Clamp(value / (2 * MinOffsetPrecent + 0.1f), 0, 1);
        m_FillImage.FillAmount = unrolled;
        m_FillMask.Rectangle.AnchorMax = new(unrolled, 1);
        m_RollRect.AnchoredPosition = new(float.Lerp(MinXPosition, MaxXPosition, float.Clamp(value, 0, 1)), 0);
    }

    public void SetDrawValue(float value)
    {
        m_DrawValue = value;
        material.IfAlive()?.Parameters.Set(FadeKey, value);
    }

    protected override CTween OnOpenEffects() => CTween.Queue()
        .AppendCallback(() =>
        {
            m_FillMask.Enabled = true;
            if (m_UseDrawEffect)
                SetDrawValue(0);
        })
        .Append(CTween.DoValue(0.7f, SetFillValue))
        .AppendCallback(() => m_FillMask.Enabled = false)
        .Append(CTween.Group(m_TableThingsViewer.GetAnimation(), m_UseDrawEffect ? CTween.DoValue(1, SetDrawValue) : null));

    protected override void OnClose()
    {
        SetDrawValue(1);
        m_FillMask.Enabled = true;
    }

    protected override CTween OnCloseEffects() => CTween.DoValueInvert(0.5f, SetFillValue);

    protected override void OnClosed() => UnloadData();

    void ShowPicture(Sprite picture, bool isLoaded)
    {
        if (IsDestroyed)
            return;
        if (isLoaded)
        {
            m_BluePrint.Sprite = picture;
            m_Tex = picture;
            m_BluePrint.Color = Color.White;
        }
        else
            m_BluePrint.Sprite = World.Resources.Load<Sprite>(m_ScreenLoaderNameInResources) ?? m_BluePrint.Sprite;
    }
}
