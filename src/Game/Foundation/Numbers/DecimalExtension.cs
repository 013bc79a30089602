using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace GlobalExtentions.Numeric;

public static class DecimalExtension
{
    static readonly Dictionary<string, CultureInfo> ISOCurrenciesToACultureMap = CultureInfo
        .GetCultures(CultureTypes.SpecificCultures)
        .GroupBy(culture => new RegionInfo(culture.Name).ISOCurrencySymbol, StringComparer.OrdinalIgnoreCase)
        .ToDictionary(cultures => cultures.Key, cultures => cultures.First(), StringComparer.OrdinalIgnoreCase);

    /// <summary>The amount as a country with that currency writes it; a bare number for an unknown code.</summary>
    public static string FormatCurrency(this decimal amount, string currencyCode) =>
        ISOCurrenciesToACultureMap.TryGetValue(currencyCode, out var culture)
            ? amount.ToString("C", culture)
            : amount.ToString("0.00");
}
