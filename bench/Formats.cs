using Game.Foundation;
using GameCore.Modules;

#nullable disable

namespace Bench;

/// <summary>Saves and levels as stored object graphs.</summary>
static class Formats
{
    static readonly GraphTypes types = new(typeof(Formats).Assembly);

    public static Figure Measure()
    {
        var wallet = Wallet.Sample();
        var storedWallet = ObjectGraph.Write(wallet, types);
        Console.WriteLine($"wallet of {storedWallet.Length:N0} bytes");
        Console.WriteLine($"  written in {Cost.Of(() => ObjectGraph.Write(wallet, types))}");
        Console.WriteLine($"  read in    {Cost.Of(() => ObjectGraph.Read(storedWallet, types))}");

        ImagineModule[] modules = [new PureColorImagineModule(), new BangPowerupImagineModule(), new RainbowImagineModule()];
        var pack = Enumerable.Range(0, 100 * 15).Select(i => Library.SerializeToString(modules[i % modules.Length])).ToArray();
        var reading = Cost.Of(() =>
        {
            foreach (var module in pack)
                Library.DeserializeFromString<ImagineModule>(module);
        });
        Console.WriteLine($"pack of 100 levels with 15 modules each, {pack.Sum(module => module.Length):N0} letters");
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
            {
                var history = Enumerable.Range(0, 10).Select(i => new Operation { value = i });
                wallet.balances.Add(name, new Balance { name = name, count = 1200, history = [.. history] });
            }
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
}
