/*
 * Freezes every level of FirstLevels.All under its record's name into one bundle, whose freezing
 * BuiltFiles skips while the file exists and the code and story are unchanged.
 */
using Engine;

namespace Content.Levels;

/// <summary>Freezes the levels into packs of a hundred.</summary>
static class LevelBuild
{
    public static void Run(BuiltFiles built)
    {
        built.Add("levels/0-100" + BundleFolder.Ending, "", Folders.Code, () =>
        {
            var freezer = new Freezer();
            foreach (var level in FirstLevels.All)
            {
                var record = level.Build();
                freezer.Add(record.Name, record);
            }
            return freezer.Write();
        });
    }
}
