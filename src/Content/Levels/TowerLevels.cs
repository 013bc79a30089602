using GameCore;

namespace Content.Levels;

/// <summary>The floors of the tower, numbered from 1 through all packs. The service's settings name each pack's levels and its safe floors.</summary>
/// <remarks>Every third floor is safe, from the first on: whoever wins 55 games of a hundred needs about 40 to reach the top.</remarks>
public static partial class TowerLevels
{
    public const int Floors = 12;

    public static readonly IReadOnlyList<string> Packs = ["east", "west"];

    public static IReadOnlyList<LevelText> All => field ??= [.. East, .. West];

    [Bundled]
    static IEnumerable<BundledObject> Bundles() =>
        All.Select(level => new BundledObject(TowerOfChampionsLevelLoader.BundleOf(Packs[(level.Number - 1) / Floors]), $"Floor {level.Number}", level.Build));
}
