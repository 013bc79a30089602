using System;
using System.Collections;
using DataManagement;
using Engine;
using Meta.Rooms;
using OvellPlugins.ContentManagement;

namespace Game.Delivery;

/// <summary>Names an object within a bundle.</summary>
public interface INameProvider
{
    string GetName();
}

public interface IBundleNameProvider
{
    string Get();
}

/// <summary>Loads an object whose bundle and name change with the seasons: it asks for both each time.</summary>
[Stored]
public class EngineObjectLoaderFromBundle : IContentLoader
{
    public IBundleNameProvider _bundleNameProvider;
    public INameProvider _nameProvider;

    /// <summary>Only from a bundle that is open.</summary>
    public bool Load(out object content)
    {
        AssetBundleManager.GetAsset<EngineObject>(_bundleNameProvider.Get(), _nameProvider.GetName(), out var asset);
        return (content = Accepted(asset)) != null;
    }

    public void LoadAsync(Action<object, bool> onComplete) => LoadAsync(AssetBundleManager.Instance, onComplete);
    public void LoadAsync(Component handler, Action<object, bool> onComplete) => handler.StartRoutine(LoadRoutine(onComplete));

    public IEnumerator LoadRoutine(Action<object, bool> onComplete)
    {
        yield return AssetBundleManager.GetAssetRoutine<EngineObject>(_bundleNameProvider.Get(), _nameProvider.GetName(),
            (asset, _) => onComplete?.Invoke(Accepted(asset), Accepted(asset) != null));
    }

    public void Unload(object content) { }

    protected virtual EngineObject Accepted(EngineObject asset) => asset;
}

public sealed class SpriteLoaderFromBundle : EngineObjectLoaderFromBundle
{
    public SpriteLoaderFromBundle() { }

    public SpriteLoaderFromBundle(IBundleNameProvider bundleNameProvider, INameProvider nameProvider)
    {
        _bundleNameProvider = bundleNameProvider;
        _nameProvider = nameProvider;
    }

    protected override EngineObject Accepted(EngineObject asset) => asset as Sprite;
}

[Stored]
public sealed class DefaultNameProvider(string name) : INameProvider
{
    public string m_Name = name;

    public DefaultNameProvider() : this("") { }

    public string GetName() => m_Name;
}

[Stored]
public sealed class HolidayIconNameProvider : INameProvider
{
    public string GetName() => CurrentHoliday.Section is { } holiday ? $"icon_{holiday.icon_postfix}" : "";
}

[Stored]
public sealed class HolidayIconBundleNameProvider : IBundleNameProvider
{
    public string Get() => HolidayEventConstants.CommonBundleName;
}

[Stored]
public sealed class HolidayRoomBundleNameProvider : IBundleNameProvider
{
    public string Get() => CurrentHoliday.Room?.m_RoomBundleName ?? "";
}

[Stored]
public sealed class HolidayPreviewComingSoonBundleNameProvider : IBundleNameProvider
{
    public string Get() => CurrentHoliday.Room?.m_PreviewBundleName ?? "";
}

static class CurrentHoliday
{
    public static Holiday Section
    {
        get
        {
            if (!DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>().GetData(out var holiday))
                EngineLog.Warning("Couldn't extract holiday data");
            return holiday;
        }
    }

    public static BundleContainerInfo Room
    {
        get
        {
            if (!BaseRoomCollection.TryGet(RoomType.Holiday, out var rooms))
                EngineLog.Warning("Couldn't extract holiday collection");
            return rooms != null && Section is { } holiday && rooms.TryGetRoomInfo(holiday.index, out var room) ? room as BundleContainerInfo : null;
        }
    }
}
