using System;
using System.Text.Json;
using Engine;

namespace Game.Services;

/// <summary>Keeps the last live-ops answer between runs.</summary>
public abstract class LiveOpsServerResponseDataHandler : Record, IDataHandler<ILiveOpsServerResponse>
{
    public ILiveOpsServerResponse Data
    {
        get
        {
            if (Load(out var data))
                return data;
            data = CreateDefault();
            Save(data);
            return data;
        }
    }

    public virtual Type DataType => typeof(LiveOpsResponceJsonContainer);
    public abstract bool HasData { get; }

    public virtual ILiveOpsServerResponse CreateDefault() => new LiveOpsResponceJsonContainer();
    public void Save() => Save(Data);
    public abstract bool Load(out ILiveOpsServerResponse data);
    public abstract void Save(ILiveOpsServerResponse data);
}

/// <summary>In the player's profile.</summary>
public class VelmLiveOpsDataHandler : LiveOpsServerResponseDataHandler
{
    public override bool HasData => Load(out _);

    public override bool Load(out ILiveOpsServerResponse data) => (data = Profile.LiveOpsData) is not null;

    public override void Save(ILiveOpsServerResponse data)
    {
        Profile.SetLiveOpsData(data);
        Profile.SaveUnmarked();
    }
}

/// <summary>Among the device's small values.</summary>
public class LiveOpsPrefsDataHandler : LiveOpsServerResponseDataHandler
{
    static KeyValueStore Values => World.Current.Storage.Values;
    string Key => $"({GetType().FullName})_data";

    public override bool HasData => Values.Has(Key);

    public override bool Load(out ILiveOpsServerResponse data)
    {
        try
        {
            data = HasData ? (ILiveOpsServerResponse)Converter.Extended.Deserialize(Values.GetText(Key), DataType) : null;
        }
        catch (JsonException exception)
        {
            EngineLog.Warning($"{Key} can't be read: {exception.Message}");
            data = null;
        }
        return data is not null;
    }

    public override void Save(ILiveOpsServerResponse data)
    {
        Values.Set(Key, Converter.Extended.Serialize(data));
        Values.Save();
    }

    public void ClearData() => Values.Delete(Key);
}
