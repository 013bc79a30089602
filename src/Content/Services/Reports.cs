using Game.Services;

namespace Content.Services;

/// <summary>Where the events that features raise go: <c>m_AnalyticsEvent = Reports.ToAll()</c>.</summary>
static class Reports
{
    public static AnalyticsEvent ToAll() => To(Made.By(AllServices));

    /// <summary>For events whose feature tells the other two services itself.</summary>
    public static AnalyticsEvent ToProduct() => To(Made.By(ProductService));

    // The facts come last: they are added to the event itself, and the first service takes only 25 parameters.
    [Asset("Analytics/All")]
    public static AnalyticsImplContainer AllServices() => new() { _analytics = [new EventAnalyticsObject(), new EngineAnalyticsObject(), ProductWithFacts()] };

    [Asset("Analytics/Product")]
    public static AnalyticsImplContainer ProductService() => new() { _analytics = [ProductWithFacts()] };

    [Asset("Analytics/FirstSteps")]
    public static VelmRedesignObject FirstSteps() => new() { m_AnalyticsEvent = ToAll() };

    static AnalyticsObjectParametersDecorator ProductWithFacts() => new()
    {
        m_AnalyticsObject = new ProductAnalyticsObject(),
        m_PropertiesContainer = new PropertiesContainer
        {
            m_Containers =
            [
                new UserPropertiesContainer(), new GetAabTestProperties(), new GetAdsProperties(), new GetBoostersProperties(), new GetMiscProperties(),
                new GetRoomProperties(),
            ],
        },
    };

    static AnalyticsEvent To(AnalyticsImplContainer services)
    {
        var report = new AnalyticsEvent();
        report.Bind(services.LogEvent);
        return report;
    }
}
