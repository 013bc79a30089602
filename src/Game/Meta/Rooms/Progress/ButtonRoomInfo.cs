using Engine;
using Meta.Rooms;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;

namespace Meta.Hud;

/// <summary>Lets the button on its object open the preview of a room.</summary>
public class ButtonRoomInfo : Component
{
    public Transform m_PopupContaner;
    public ContentLoader m_PreviewLoader;

    RoomInfoPreview _eventRoomInfoPreview;
    BehaviourFactory<RoomInfoPreview> _factory;

    public void Init(BundleContainerInfo room)
    {
        if (room == null || _factory is not null)
            return;
        _factory = new(m_PreviewLoader, m_PopupContaner);
        _factory.CreateAsync((preview, isMade) =>
        {
            if (!isMade || this == null)
                return;
            _eventRoomInfoPreview = preview;
            preview.Init(room);
            Get<Button>().OnClick.RemoveAll();
            Get<Button>().OnClick.Add(OnShow);
        });
    }

    public void OnShow() => _eventRoomInfoPreview.Open();

    protected override void OnDestroyed()
    {
        if (_eventRoomInfoPreview != null)
            _factory.ReleaseInstance(_eventRoomInfoPreview);
    }
}
