using System;
using Engine;
using Game.Foundation;

namespace Game.Services;

/// <summary>Knows where and how to ask for the live-ops parameters, and keeps the answer.</summary>
public interface ILiveOpsModel
{
    string RequestUrl { get; }
    bool InfoIsOutdated { get; }
    IStatusValidator StatusValidator { get; }

    void SetUserProperty(string key, object value);
    string CreateRequestInfoJson();
    bool ValidateResponseJson(ILiveOpsServerResponse content, out string error);
    void SetResponseInfoJson(ILiveOpsServerResponse data);
}

public abstract class BaseLiveOpsModel : Record, ILiveOpsModel, ILiveOpsData
{
    public LiveOpsServerResponseDataHandler m_ServerResponseDataHandler = new VelmLiveOpsDataHandler();

    /// <summary>In seconds.</summary>
    public int m_DurationOfDataObsolescence = 1800;

    public IDateHandler m_DateHandler = new DefaultDateHandler();

    /// <summary>Of this run: after a start the stored answer is always outdated.</summary>
    public DateTime LastInfoReceiveDate { get; private set; }

    public abstract string RequestUrl { get; }
    public virtual bool InfoIsOutdated => KeptPeriod.IsOver(LastInfoReceiveDate, m_DurationOfDataObsolescence, World.Current.Time.LocalNow);
    public virtual IStatusValidator StatusValidator => new Status200Validator();
    protected abstract IJsonFactory Factory { get; }

    public virtual void SetUserProperty(string key, object value) => Factory.SetProperty(key, value);
    public virtual string CreateRequestInfoJson() => Factory.Create();

    public virtual bool ValidateResponseJson(ILiveOpsServerResponse content, out string error)
    {
        error = content is null ? $"{this}: Given object is null!" : "";
        return content is not null;
    }

    public virtual void SetResponseInfoJson(ILiveOpsServerResponse data)
    {
        LastInfoReceiveDate = m_DateHandler.Now;
        m_ServerResponseDataHandler.Save(data);
    }

    public virtual bool GetLiveOpsParameters(ILiveOpsImpl impl, IStatusValidator validator, out ILiveOpsParams parameters) =>
        ((ILiveOpsData)m_ServerResponseDataHandler.Data).GetLiveOpsParameters(impl, validator, out parameters);
}

/// <summary>The game's model; a new one is ready for use.</summary>
public class OrvixLiveOpsModel : BaseLiveOpsModel
{
    public string m_Api = "api";
    public string m_TestAppId = "";
    public string m_ProductionAppId = Globals.ApplicationId;
    public IApplicationInfoHandler m_AppInfoHandler = new PlatformInfoHandler();
    public JsonFactoryObject m_JsonFactoryObject = new VelmLiveOpsJsonFactoryObject();

    public string ApplicationId => m_ProductionAppId;
    public bool IsTestBuild => false;
    public string PlatformId => m_AppInfoHandler?.GetInfo();
    public string AppVersion => Globals.AppVersion.ToString();
    public override string RequestUrl => LiveOpsUrlBuilder.Join(m_Api, ApplicationId, PlatformId);
    protected override IJsonFactory Factory => m_JsonFactoryObject;
}

/// <summary>For a service at any address that answers as the backend does.</summary>
public class LiveOpsModel : BaseLiveOpsModel
{
    public string m_ServerUrl = "";
    public JsonFactoryObject m_JsonFactoryObject = new LiveOpsJsonFactoryObject();

    public override string RequestUrl => m_ServerUrl;
    public override IStatusValidator StatusValidator => new Status0Validator();
    protected override IJsonFactory Factory => m_JsonFactoryObject;
}
