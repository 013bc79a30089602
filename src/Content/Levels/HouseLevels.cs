namespace Content.Levels;

/// <summary>The levels of the house, twenty to a file, each under a line that says its idea.</summary>
/// <remarks>
/// A new kind comes alone, on an easy level; a hard level is followed by an easy one. Whoever changes a board lets
/// <c>levels --tune N</c> say its moves. Where a weak player would never catch up with what spreads, the fifth colour seldom comes:
/// then more matches lie beside it, whoever makes them.
/// </remarks>
public static partial class HouseLevels
{
    /// <summary>In their order, with their tutorials.</summary>
    public static IReadOnlyList<LevelText> All => field ??=
    [
        .. Syllabus.Taught([.. From1, .. From11, .. From21, .. From41, .. From61, .. From81, .. From101, .. From121, .. From141, .. From161, .. From181]),
    ];
}
