using System;
using Engine;
using Game.Delivery;
using Meta.Rooms;

namespace Game.Events;

public class HolidayButtonInterfaceButton : RoomEventButton
{
    public SpriteLoaderFromBundle _iconLoader;

    public override void ActivateButton(bool activate, Action onClick)
    {
        base.ActivateButton(activate, onClick);
        if (!activate || !AssetBundleManager.TryGetBundle(_iconLoader._bundleNameProvider.Get(), out var bundle))
            return;
        if (bundle?.Contains(_iconLoader._nameProvider.GetName()) == true && _iconLoader.Load(out var icon))
            SetIcon((Sprite)icon);
    }
}

public class ViewHolidayCoinPanel : RoomEventCoinPanel<Currency.HolidayCoin>
{
    protected override RoomType RoomType => RoomType.Holiday;
}
