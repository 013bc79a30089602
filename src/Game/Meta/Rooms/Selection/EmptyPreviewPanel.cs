using System;
using Engine;
using Game.Foundation;

namespace Meta.Rooms;

/// <summary>A room's place in a list. It holds a card only while it is near the middle.</summary>
public class EmptyPreviewPanel : BaseRoomPreviewPanel
{
    /// <summary>The card is the room's own, and stays.</summary>
    bool m_SpecPreview;

    Action m_LoadAction;
    BaseRoomPreviewPanel m_BaseRoomPreviewPanel;
    ObjectPooler<BaseRoomPreviewPanel> m_PreviewPooler;

    public bool IsLoad => m_BaseRoomPreviewPanel != null;
    public BaseRoomPreviewPanel Card => m_BaseRoomPreviewPanel;
    public bool HoldsOwnCard => m_SpecPreview;

    /// <summary>Kept here, as cards come and go meanwhile.</summary>
    public bool IsDownloading { get; private set; }

    public void InitilizePreviewEmpty(ObjectPooler<BaseRoomPreviewPanel> previewPooler, Action loadAction)
    {
        m_PreviewPooler = previewPooler;
        m_LoadAction = loadAction;
    }

    public void LoadPreview() => m_LoadAction?.Invoke();

    public void ShowDownload(bool runs)
    {
        IsDownloading = runs;
        if (IsLoad)
            LoadPreview();
    }

    public void AddPreview(BaseRoomPreviewPanel baseRoomPreviewPanel, bool specPreview)
    {
        if (m_SpecPreview || baseRoomPreviewPanel == m_BaseRoomPreviewPanel)
            return;
        ResetPreview();
        (m_BaseRoomPreviewPanel, m_SpecPreview) = (baseRoomPreviewPanel, specPreview);
        var card = SceneObject.AddChild(baseRoomPreviewPanel.SceneObject);
        card.Transform.LocalPosition = default;
        card.Transform.LocalScale = new(baseRoomPreviewPanel.Scale);
        card.Active = true;
    }

    public void ResetPreview()
    {
        if (!IsLoad || m_SpecPreview)
            return;
        m_BaseRoomPreviewPanel.Rest();
        m_PreviewPooler.Free(m_BaseRoomPreviewPanel);
        m_BaseRoomPreviewPanel = null;
    }
}
