using System.Reflection;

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

    /// <summary>The same, for work that needs something else than it is about.</summary>
    public static bool Run<TAbout, TThing>(TAbout about, TThing thing, Action<TThing> work) where TAbout : notnull
    {
        try
        {
            work(thing);
            return true;
        }
        catch (Exception exception)
        {
            var cause = exception is TargetInvocationException { InnerException: { } inner } ? inner : exception;
            EngineLog.Exception(cause, about is Delegate call ? $"{call.Target}, {call.Method.Name}" : $"{about}");
            return false;
        }
    }

    /// <summary>What the question gives; <paramref name="otherwise"/> when it fails.</summary>
    public static T Ask<T>(string where, Func<T> question, T otherwise)
    {
        var answer = otherwise;
        Run(where, () => answer = question());
        return answer;
    }
}
