namespace Service;

/// <summary>
/// One thing that the service does, with its own tables and requests; <see cref="GameService"/> lists them. It reads its settings when it is
/// made, so that a mistake in them keeps the service from starting.
/// </summary>
public abstract class Feature
{
    /// <summary>
    /// The steps that make its tables; a change is one more step. What belongs to a player says
    /// <c>REFERENCES accounts ON DELETE CASCADE</c>, and so goes with the account.
    /// </summary>
    public virtual string[] Schema => [];

    public abstract Route[] Routes { get; }
}

/// <summary>A request that the service answers. Each runs alone, in a transaction of its own.</summary>
/// <param name="Path">A "*" stands for one segment, a last "**" for the rest.</param>
/// <param name="Handle">Gives the envelope's data or a whole <see cref="Answer"/>, or throws a <see cref="Refusal"/>.</param>
public sealed record Route(string Path, Func<Call, object?> Handle)
{
    readonly string[] segments = Path.Split('/');

    /// <summary>It is answered without an account's secret too. Otherwise the secret is checked, and so is any player id in the body.</summary>
    public bool IsOpen { get; init; }

    /// <summary>It doesn't touch <see cref="Call.Db"/>, and so needs no transaction and keeps no other request waiting.</summary>
    public bool NeedsNoTables { get; init; }

    public string Method { get; init; } = "POST";

    internal bool Matches(string method, string[] path) =>
        method == Method && (path.Length == segments.Length || segments[^1] == "**" && path.Length > segments.Length)
        && segments.Zip(path).All(pair => pair.First is "*" or "**" || pair.First == pair.Second);
}
