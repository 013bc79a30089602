using System;
using System.Globalization;
using Engine;

partial class TimeHelper
{
    public const string FullDateFormat = "yyyy.MM.dd HH:mm:ss";
    public const string ShortDateFormat = "yyyy.MM.dd";

    /// <summary>How the remote settings write dates.</summary>
    public const string SimpleDateFormat = "dd MM yyyy HH:mm";

    static readonly CultureInfo invariant = CultureInfo.InvariantCulture;

    public static DateTime UnixTimeStampToUtcDateTime(this long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).UtcDateTime;

    /// <summary>A date that isn't marked as UTC is one of the device's time zone.</summary>
    public static long DateTimeToUnixTimeStamp(this DateTime dateTime) => new DateTimeOffset(dateTime.ToUniversalTime()).ToUnixTimeSeconds();

    /// <summary>Both ends included.</summary>
    public static bool InRange(this DateTime time, DateTime start, DateTime end) => start <= time && time <= end;

    public static string DateToString(this DateTime dateTime, string format = FullDateFormat) => dateTime.ToString(format, invariant);
    public static string DateToStringShort(this DateTime dateTime) => dateTime.DateToString(ShortDateFormat);
    public static string ToCurrentCulture(this DateTime dateTime) => dateTime.ToString("G", World.Current.Device.Culture);
    public static string ToInvariantCulture(this DateTime dateTime) => dateTime.ToString("G", invariant);

    /// <exception cref="FormatException">The text is not written so.</exception>
    public static DateTime StringToDate(this string text, string format = FullDateFormat, IFormatProvider provider = null) =>
        DateTime.ParseExact(text, format, provider ?? invariant);

    public static bool StringToDate(this string text, out DateTime dateTime) => text.StringToDate(FullDateFormat, out dateTime);

    public static bool StringToDate(this string text, string format, out DateTime dateTime) =>
        DateTime.TryParseExact(text, format, invariant, DateTimeStyles.AdjustToUniversal, out dateTime);

    /// <inheritdoc cref="StringToDate(string, string, IFormatProvider)"/>
    public static DateTime RemoteSettingsDateStringToDateTime(this string text) => text.StringToDate(SimpleDateFormat);

    public static bool RemoteStringToDate(this string text, out DateTime dateTime) => text.StringToDate(SimpleDateFormat, out dateTime);
}
