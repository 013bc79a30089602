using System.Globalization;
using Engine;

public static class DeviceDataCollector
{
    /// <summary>Two letters, such as "FR"; empty when the device names no country.</summary>
    public static string DeviceCountry =>
        World.Current.Device.Culture is { IsNeutralCulture: false, Name: not "" } culture ? new RegionInfo(culture.Name).TwoLetterISORegionName : "";
}
