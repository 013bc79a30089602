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

public interface IStatusValidator
{
    bool IsValidStatus(int status);
}

/// <summary>For the service of remote settings.</summary>
public class Status200Validator : IStatusValidator
{
    public bool IsValidStatus(int status) => status == 200;
}

/// <summary>An answer that holds one object of settings for each feature.</summary>
public class LiveOpsResponceJsonContainer : DefaultServerResponseJson<Dictionary<string, JsonElement>>, ILiveOpsServerResponse
{
    static readonly JsonSerializerOptions allFields = new() { IncludeFields = true };

    /// <exception cref="JsonException">The text holds no such answer.</exception>
    public static LiveOpsResponceJsonContainer Parse(string json) => JsonSerializer.Deserialize<LiveOpsResponceJsonContainer>(json, allFields);

    public void CreateDefaultData() => data = [];

    public void Add(string liveOpsKey, ILiveOpsParams parameters) =>
        data[liveOpsKey] = JsonSerializer.SerializeToElement(parameters, parameters.GetType(), allFields);

    public string ToJson() => JsonSerializer.Serialize(this, allFields);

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
        try
        {
            parameters = settings.Deserialize(parameterType, allFields) as ILiveOpsParams;
        }
        catch (JsonException exception)
        {
            EngineLog.Error($"LiveOps Json: {exception.Message}");
        }
        if (parameters is null) EngineLog.Error($"LiveOps Json: Can't get liveops params!\nObject key: {liveOpsKey};");
        return parameters is not null;
    }
}
