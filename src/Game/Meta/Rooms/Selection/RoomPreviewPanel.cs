using System.Collections.Generic;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Rewards;

namespace Meta.Rooms;

/// <summary>The card of a story room. Its three lists have an entry for each <see cref="PreviewState"/>.</summary>
public class RoomPreviewPanel : BaseRoomPreviewPanel, IRewardsCollectionPreviewUI
{
    public Text m_StatusText;
    public List<LocalizedString> m_StatementTextes = [];

    /// <summary>For a finished room that has got another piece since.</summary>
    public LocalizedString m_NewPieceText = new();

    /// <summary>Shown for a finished room.</summary>
    public List<Image> m_ColorizedLine = [];

    /// <summary>Of the button.</summary>
    public List<Sprite> m_StatementSprite = [];

    public Image m_Head;
    public List<Sprite> m_StatementHeadSprite = [];

    /// <summary>Shown, with the icon, until the room's own picture is there.</summary>
    public Sprite m_DefaultBGPreview;

    public SceneObject m_PreviewLoadIcon;
    public Image m_ApartmentOwner;
    public SceneObject m_Gradient;
    public RoomInfoProgressBar m_ProgressBar;
    public Color m_DefaultColor, m_LockColor;
    public ColorEvent m_ColorText = new();

    public override void InitializePreviewPanel(
        Sprite icon, Sprite apartmentOwner, string labelText, string descriptionText, string shortDescriptionText, Material grayscale, PreviewState buttonStatement,
        RoomRewardsCollection reward, ClickCallback onPreviewButtonClick, int? index, bool startEventRoom, string previousRoomName, int productCount, int boughtProductCount)
    {
        var isAwaited = icon == null && m_PreviewLoadIcon != null;
        var picture = icon != null ? icon : m_DefaultBGPreview;
        base.InitializePreviewPanel(picture, apartmentOwner, isAwaited ? "" : labelText, descriptionText, shortDescriptionText, grayscale,
            buttonStatement, reward, onPreviewButtonClick, index, startEventRoom, previousRoomName, productCount, boughtProductCount);
        m_PreviewLoadIcon.IfAlive()?.Active = isAwaited;
        if (isAwaited)
            m_DescriptionObject.IfAlive()?.Active = false;

        var isLocked = State == PreviewState.Locked;
        m_ApartmentOwner.SceneObject.Active = apartmentOwner != null;
        m_ApartmentOwner.Sprite = apartmentOwner;
        m_ApartmentOwner.Material = isLocked ? m_Grayscale : null;
        m_ColorText.Raise(isLocked ? m_LockColor : m_DefaultColor);
        var hasNewPiece = State == PreviewState.Completed && boughtProductCount < productCount;
        m_StatusText.Content = hasNewPiece ? m_NewPieceText : m_StatementTextes[(int)State];
        m_ColorizedLine.ForEach(line => line.SceneObject.Active = State == PreviewState.Completed && !hasNewPiece);
        m_Button.Get<Image>().Sprite = m_StatementSprite[(int)State];
        m_Head.Sprite = m_StatementHeadSprite[(int)State];
        m_Gradient.Active = State is PreviewState.Active or PreviewState.Completed;
        m_ProgressBar.SceneObject.Active = State == PreviewState.Active || hasNewPiece;
        if (m_ProgressBar.SceneObject.Active)
            m_ProgressBar.InitBar(boughtProductCount, productCount, reward, Profile.InterimRewardsEnable);
    }

    public void ClearUI() { }
}
