using Content.Levels;
using Engine;
using GameCore;

namespace Bench;

/// <summary>Complete turns on a full board: six colours, power-ups, rainbows.</summary>
static class BoardBench
{
    const int WarmUpTurns = 30_000;

    public static Figure Measure()
    {
        _ = new World(seed: 7) { Resources = ContentFolder.Open() };
        LevelFacts.GameLevel = () => 10;
        var row = string.Join(' ', Enumerable.Repeat('.', 9));
        var bot = new LevelBot(new LevelText(1, int.MaxValue, string.Join('\n', Enumerable.Repeat(row, 9))).Build());

        // Until the last method is compiled at its best.
        for (var i = 0; i < WarmUpTurns; i++)
            bot.PlayTurn(bot.AnyMove());
        var turn = Cost.Of(() => bot.PlayTurn(bot.AnyMove()));
        Console.WriteLine($"a turn: {turn}");
        return new Figure(1000 / turn.Milliseconds, "turns/s");
    }
}
