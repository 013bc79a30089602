namespace Content.Levels;

public static partial class HouseLevels
{
    public static IReadOnlyList<LevelText> All => field ??= [.. Syllabus.Taught([.. FirstLevels.All, .. Content.Board.Kind.All.Where(k => k.Level != null).Select((k, i) => k.OwnLevel() with { Number = 21 + i })])];
}
