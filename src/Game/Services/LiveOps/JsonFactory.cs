using System;
using System.Collections.Generic;
using System.Text.Json;
using DataManagement;
using Engine;
using OvellPlugins.Patterns.Factory;

namespace Game.Services;

/// <summary>Makes the body of the live-ops request, with every property that was ever set.</summary>
public interface IJsonFactory : IFactory<string>
{
    void SetProperty(string key, object value);

    string IFactory<string>.Create(IFactoryArgs args) => Create();
    void IFactory<string>.CreateAsync(Action<string, bool> onCreate) => onCreate(Create(), true);
    void IFactory<string>.CreateAsync(IFactoryArgs args, Action<string, bool> onCreate) => onCreate(Create(), true);
    void IFactory<string>.ReleaseInstance(object instance) { }
}

/// <summary>Keeps the properties, not the record: a new player's id arrives after the first of them were set.</summary>
sealed class RequestProperties
{
    readonly List<(string Key, object Value)> properties = [];

    public void Add(string key, object value) => properties.Add((key, value));

    public string WriteInto(IRequestJson request)
    {
        if (request is null)
            return null;
        foreach (var (key, value) in properties)
            request.SetJsonProperty(key, value);
        return JsonSerializer.Serialize<object>(request, ExtendedJsonConverter.Compact);
    }
}

[Stored]
public abstract class JsonFactory : IJsonFactory
{
    readonly RequestProperties properties = new();

    public void SetProperty(string key, object value) => properties.Add(key, value);
    public string Create() => properties.WriteInto(CreateRequestJson());

    protected abstract IRequestJson CreateRequestJson();
}

/// <summary>The same as a record of its own.</summary>
public abstract class JsonFactoryObject : Record, IJsonFactory
{
    readonly RequestProperties properties = new();

    public void SetProperty(string key, object value) => properties.Add(key, value);
    public string Create() => properties.WriteInto(CreateRequestJson());

    protected abstract IRequestJson CreateRequestJson();
}

/// <summary>The game's own.</summary>
public class VelmLiveOpsJsonFactoryObject : JsonFactoryObject
{
    protected override IRequestJson CreateRequestJson() => new LiveOpsRequestJson(UserProfile.PlayerId, MobileAttributionManager.AttributionId);
}

// The game's own, for a service that wants the older form.

public class VelmLiveOpsJsonFactoryLegacy : JsonFactoryObject
{
    protected override IRequestJson CreateRequestJson() => new VelmLiveOpsRequestJsonLegacy(UserProfile.PlayerId, MobileAttributionManager.AttributionId);
}

[Stored]
public class VelmLiveOpsJsonFactory : JsonFactory
{
    protected override IRequestJson CreateRequestJson() => new VelmLiveOpsRequestJsonLegacy(UserProfile.PlayerId, MobileAttributionManager.AttributionId);
}

// Builders that ask in nobody's name, for trying a service out.

[Stored]
public class TestLiveOpsJsonFactory : JsonFactory
{
    public string m_UserId = "";
    public string m_AttributionId = "";

    protected override IRequestJson CreateRequestJson() => new OrvixLiveOpsRequestJson(m_UserId, m_AttributionId);
}

public class LiveOpsJsonFactoryObject : JsonFactoryObject
{
    protected override IRequestJson CreateRequestJson() => new LiveOpsRequestJson("", "test");
}

public class OvellJsonFactoryObject : LiveOpsJsonFactoryObject;
