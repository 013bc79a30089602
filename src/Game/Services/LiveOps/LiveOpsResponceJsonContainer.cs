using System;
using System.Collections.Generic;
using System.Text.Json;
using Engine;

namespace Game.Services;

/// <summary>Remote settings of one feature.</summary>
public interface ILiveOpsParams
{
    bool Validate();
}

/// <summary>The remote settings of all features, as the service answered.</summary>
public interface ILiveOpsServerResponse;

/// <summary>A feature that the service configures.</summary>
public interface ILiveOpsImpl
{
    /// <summary>The name of its part in the answer.</summary>
    string ImplKey { get; }

    Type ParametersType { get; }

    /// <summary>The record has not been validated.</summary>
    void UpdateParameters(ILiveOpsParams liveOpsParams);

    void SetDefaultParameters();
}

public interface ILiveOpsData
{
    bool GetLiveOpsParameters(ILiveOpsImpl impl, IStatusValidator validator, out ILiveOpsParams parameters);
}

/// <summary>An answer that holds one object of settings for each feature.</summary>
public class LiveOpsResponceJsonContainer : DefaultServerResponseJson<Dictionary<string, JsonElement>>, ILiveOpsServerResponse, ILiveOpsData
{
    /// <exception cref="JsonException">The text holds no such answer.</exception>
    public static LiveOpsResponceJsonContainer Parse(string json) => JsonSerializer.Deserialize<LiveOpsResponceJsonContainer>(json, ExtendedJsonConverter.Compact);

    public override void CreateDefaultData() => data = [];

    public void Add(string liveOpsKey, ILiveOpsParams parameters) =>
        data[liveOpsKey] = JsonSerializer.SerializeToElement(parameters, parameters.GetType(), ExtendedJsonConverter.Compact);

    public string ToJson() => JsonSerializer.Serialize(this, ExtendedJsonConverter.Compact);

    public bool GetLiveOpsParameters(ILiveOpsImpl impl, IStatusValidator validator, out ILiveOpsParams parameters)
    {
        if (impl is not null)
            return GetLiveOpsParameters(impl.ImplKey, impl.ParametersType, out parameters, validator);
        EngineLog.Error("LiveOps Json: Can't get liveops params! Given liveOpsImpl is NULL!");
        parameters = null;
        return false;
    }

    /// <summary>The settings of one feature. False, with the reason in the log, when the answer has none that can be used.</summary>
    public bool GetLiveOpsParameters(string liveOpsKey, Type parameterType, out ILiveOpsParams parameters, IStatusValidator validator)
    {
        parameters = null;
        if (!GetStatus(out var number) || !validator.IsValidStatus(number) || !string.IsNullOrEmpty(error))
        {
            var isFailure = number != 0 || !string.IsNullOrEmpty(error);
            EngineLog.Write(isFailure ? LogSeverity.Error : LogSeverity.Warning,
                $"LiveOps Json: Can't get liveops {liveOpsKey} params" + (isFailure ? $" with status: {status}; error: {error};" : "!"));
            return false;
        }
        if (data is null || !data.TryGetValue(liveOpsKey, out var settings))
        {
            EngineLog.Warning($"LiveOps Json: Can't get liveops params with key: {liveOpsKey};");
            return false;
        }
        if (settings.ValueKind == JsonValueKind.Null)
        {
            EngineLog.Error($"LiveOps Json: Can't get liveops params!\nObject key: {liveOpsKey};");
            return false;
        }
        try
        {
            if (settings.ValueKind == JsonValueKind.Object)
                parameters = settings.Deserialize(parameterType, ExtendedJsonConverter.Compact) as ILiveOpsParams;
        }
        catch (Exception exception) when (exception is JsonException or NotSupportedException or InvalidOperationException)
        {
            EngineLog.Error($"LiveOps Json: {exception.Message}");
        }
        if (parameters is not null)
            return true;
        EngineLog.Error($"LiveOps Json: Obj {settings} type equality: False");
        EngineLog.Error($"LiveOps Json: Obj {settings} type: {settings.ValueKind}, parameterType: {parameterType}");
        return false;
    }
}
