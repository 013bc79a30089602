using Engine;
using GameCore;

namespace Content.Levels;

/// <summary>Tells how often the bot wins each level.</summary>
public static class LevelReport
{
    const int Games = 100;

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
        {
            _ = new World(seed: (ulong)(level.Number * 1000 + game)) { Resources = content };
            LevelFacts.GameLevel = () => level.Number;
            if (new LevelBot(record).Play())
                wins++;
        }
        return wins;
    }
}
