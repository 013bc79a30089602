using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;

namespace Game.Services;

public sealed record ProductAnalyticsCondition(string m_CountryCode, int m_MinPaymentSegment)
{
    public bool Invoke(string currentCountry, int currentPaymentSegment) => currentCountry == m_CountryCode && currentPaymentSegment >= m_MinPaymentSegment;
}

/// <summary>The service that only hears of players who pay or who live in some countries. Until it is started, all is dropped.</summary>
public sealed class ProductAnalyticsAdapter : IAnalyticsAdapter
{
    readonly IReadOnlyList<ProductAnalyticsCondition> m_AvailableCountries = [new("US", 0)];
    GeoPositionController m_GeoPositionController;
    bool _initialized;

    /// <summary>For a build that has such a service to fill in.</summary>
    public string PRODUCT_ANALYTICS_API_KEY { get; set; } = "";

    static IProductAnalytics _sdk => World.Current.Outside.ProductAnalytics;
    IProductAnalytics Started => _initialized ? _sdk : null;

    public void Initialize()
    {
        if (_initialized || _sdk is null)
            return;
        m_GeoPositionController = GeoPositionController.Instance;
        m_GeoPositionController.OnInitialize += CompleteInitialize;
        if (m_GeoPositionController.IsInitialize)
            CompleteInitialize();
    }

    public void LogEvent(AnalyticsArgs args) => Started?.LogEvent(args.Key, args.Params);
    public void SetUserId(string value) => Started?.SetUserId(value);

    public void SetUserProperty(string propertyName, object propertyValue) =>
        Started?.SetUserProperty(propertyName, propertyValue is int or long or float or double or bool ? propertyValue : Analytics.TextOf(propertyValue));

    public void LogRevenue(string productId, int quantity, double price, string receipt, string receiptSignature) =>
        Started?.LogRevenue(productId, quantity, price, receipt, receiptSignature);

    public bool ClearUserProperties()
    {
        _sdk?.ClearUserProperties();
        return _sdk is not null;
    }

    void CompleteInitialize()
    {
        m_GeoPositionController.OnInitialize -= CompleteInitialize;
        var country = m_GeoPositionController.Info.data?.countryCode;
        var segment = PlayerFacts.Segment.CurrentSegment;
        if (segment < 1 && !m_AvailableCountries.All(condition => condition.Invoke(country, segment)))
        {
            EngineLog.Info($"Product analytics is not available in the country [{country}] for the segment [{segment}].");
            return;
        }
        _initialized = true;
        _sdk.Init(PRODUCT_ANALYTICS_API_KEY, UserProfile.PlayerId, writesLog: false, tracksSessions: true);
    }
}
