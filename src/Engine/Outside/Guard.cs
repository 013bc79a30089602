namespace Engine;

/// <summary>
/// Runs what must not hold up or take down whoever calls it: a listener, a callback, one of several events. What it
/// throws is reported with where it happened, and the caller goes on.
/// </summary>
public static class Guard
{
    /// <summary>Tells whether the work went through.</summary>
    public static bool Run(string where, Action work) => Run(where, work, static work => work());

    /// <summary>The same without garbage, for what happens in each frame: <paramref name="about"/> is named only when the work fails.</summary>
    public static bool Run<TAbout>(TAbout about, Action<TAbout> work) where TAbout : notnull => Run(about, about, work);

    static bool Run<TAbout, TThing>(TAbout about, TThing thing, Action<TThing> work)
    {
        try
        {
            work(thing);
            return true;
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"{about}");
            return false;
        }
    }
}
