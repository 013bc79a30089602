using Engine;
using Game.Services;

namespace Content.Services;

/// <summary>Reports, attribution, notifications and consent: one object of the first scene, which outlasts it.</summary>
static class PlatformServices
{
    /// <summary>A root object. Its plug-ins are to be started in the order in which it holds them.</summary>
    public static SceneObject Make()
    {
        var root = new SceneObject("Platform");
        root.Add<DontDestroyContainer>();
        root.Add(new MobileAttributionManager { m_Adapter = root.Add<InstallAttributionAdapter>() });
        root.Add<CurrencyLoggerBehaviour>();
        root.Add(new Notification());

        var properties = root.Add(new UserPropertiesSender { m_Helpers = [root.Add<ProductAnalyticsUserPropertiesHelper>()] });
        root.Add<AnalyticsController>().m_OnSendEvent.Bind(properties.SendProperties);
        root.Add(new AnalyticsBehaviourPlugin { m_OnInitializationEvent = Reports.ToAll(), m_PropertySender = properties });
        return root;
    }
}
