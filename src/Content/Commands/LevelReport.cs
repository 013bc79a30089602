using Engine;
using GameCore;

namespace Content.Levels;

/// <summary>Tells how often the bot wins each level.</summary>
public static class LevelReport
{
    const int Games = 100;

    static readonly AttributeType[] plainKinds =
        [AttributeType.PureColor, AttributeType.BangPowerup, AttributeType.Rainbow, AttributeType.Spawner, AttributeType.Void, AttributeType.Block];

    static readonly Resources content = ContentFolder.Open();

    public static void Run(string[] numbers)
    {
        foreach (var level in FirstLevels.All.Where(level => numbers.Length == 0 || numbers.Contains($"{level.Number}")))
            Console.WriteLine($"Level {level.Number}: won {CountWins(level)} of {Games}");
    }

    public static int CountWins(LevelText level)
    {
        var record = level.Build();
        var wins = 0;
        for (var game = 1; game <= Games; game++)
            if (Wins(record, seed: (ulong)(level.Number * 1000 + game)))
                wins++;
        return wins;
    }

    /// <summary>Without a screen where the rules alone can play the level, for that is much faster.</summary>
    static bool Wins(LevelData level, ulong seed)
    {
        if (level.modules.Exists(module => !plainKinds.Contains(module.type)))
            return new ScenePlayer(level, seed) { RunFrame = world => world.Step(0.12f) }.Play();
        _ = new World(seed: seed) { Resources = content };
        LevelFacts.GameLevel = () => level.levelId;
        return new LevelBot(level).Play();
    }
}
