using System.Globalization;

namespace Game.Services;

/// <summary>What the backend wraps every answer in.</summary>
public class DefaultServerResponseJson<T>
{
    public string status = "0";
    public string error;
    public T data;

    /// <summary>The status as a number. An empty one counts as 0.</summary>
    public bool GetStatus(out int number) =>
        int.TryParse(string.IsNullOrEmpty(status) ? "0" : status, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);

    public bool ValidateStatus() => GetStatus(out var number) && number == 0;
}
