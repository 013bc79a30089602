using Game.Foundation;
using GameCore;

#nullable disable
#pragma warning disable CS0649 // Only the formats read and write these fields.

namespace Bench;

/// <summary>Saves and levels as stored object graphs.</summary>
static class Formats
{
    static readonly GraphTypes types = new(typeof(Formats).Assembly, typeof(Point).Assembly);

    public static Figure Measure()
    {
        var wallet = Wallet.Sample();
        var storedWallet = ObjectGraph.Write(wallet, types);
        Console.WriteLine($"wallet of {storedWallet.Length:N0} bytes");
        Console.WriteLine($"  written in {Cost.Of(() => ObjectGraph.Write(wallet, types))}");
        Console.WriteLine($"  read in    {Cost.Of(() => ObjectGraph.Read(storedWallet, types))}");

        var pack = Enumerable.Range(0, 100 * 15).Select(seed => ObjectGraph.Write(Module.Sample(seed), types)).ToArray();
        Console.WriteLine($"pack of 100 levels with 15 modules each, {pack.Sum(module => module.Length):N0} bytes");
        var reading = Cost.Of(() =>
        {
            foreach (var module in pack) ObjectGraph.Read(module, types);
        });
        Console.WriteLine($"  read in    {reading}");
        return new Figure(reading.Milliseconds, "ms");
    }

    [Serializable]
    class Wallet
    {
        public Dictionary<string, Balance> balances = [];
        public DateTime changed;

        public static Wallet Sample()
        {
            var wallet = new Wallet { changed = new DateTime(2026, 1, 2) };
            foreach (var name in (string[])["Gold", "Cristal", "Live"])
                wallet.balances.Add(name, new Balance { name = name, count = 1200, history = [.. Enumerable.Range(0, 10).Select(i => new Operation { value = i })] });
            return wallet;
        }
    }

    [Serializable]
    class Balance
    {
        public int count;
        public int? capacity;
        public string name;
        public DateTime nextLife, unlimitedUntil;
        public List<Operation> history;
    }

    [Serializable]
    class Operation
    {
        public int value;
        public bool isInvalid;
    }

    [Serializable]
    class Module
    {
        public GenerationRule rule = new();
        public List<Point> cells = [];
        public List<Goal> goals = [];
        public bool flag = true;
        public float chance = 0.4f;

        public static Module Sample(int seed)
        {
            var module = new Module();
            for (var i = 0; i < seed % 30; i++) module.cells.Add(new Point(i / 9, i % 9));
            for (var i = 0; i < seed % 3; i++) module.goals.Add(new Goal { count = 20 + i });
            for (var i = 0; i < 6; i++) module.rule.candidates.Add(new Candidate { kind = i });
            for (var i = 0; i < 2; i++) module.rule.curves.Add(new Curve { weights = [1, 2, 3, 4, 5, 6] });
            return module;
        }
    }

    [Serializable]
    class GenerationRule
    {
        public List<Candidate> candidates = [];
        public List<Curve> curves = [];
        public int current;
    }

    [Serializable]
    class Candidate
    {
        public int kind, durability = 1;
        public Direction direction;
        public string special = "";
        public bool enable = true;
    }

    [Serializable]
    class Curve
    {
        public float percentage;
        public int turn = 1;
        public List<float> weights;
    }

    [Serializable]
    class Goal
    {
        public Direction type;
        public int count, special;
    }
}
