namespace Tests;

/// <summary>Puts the process into another time zone until it is disposed. Windows stays in its own.</summary>
sealed class LocalZone : IDisposable
{
    readonly string home = Environment.GetEnvironmentVariable("TZ")!;

    public LocalZone(string name) => MoveTo(name);

    public void Dispose() => MoveTo(home);

    static void MoveTo(string name)
    {
        Environment.SetEnvironmentVariable("TZ", name);
        TimeZoneInfo.ClearCachedData();
    }
}
