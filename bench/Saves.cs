using DataManagement;
using Engine;
using Game.Foundation;

namespace Bench;

/// <summary>All that a player of years owns, written to the disk.</summary>
static class Saves
{
    public static Figure Measure()
    {
        EngineLog.Enabled = false;
        _ = new World();
        AdvancedPlayer.Play();
        AdvancedPlayer.Save();
        foreach (var set in DataBase.GetAllSavedManagers())
        {
            var content = ObjectGraph.Write(DataBase.GetFieldsData(set));
            var writing = Cost.Of(() => ObjectGraph.Write(DataBase.GetFieldsData(set)));
            var reading = Cost.Of(() => ObjectGraph.Read(content));
            Console.WriteLine($"{set.GetType().Name}: {content.Length:N0} bytes, written to memory in {writing}, read in {reading}");
        }
        var all = Cost.Of(AdvancedPlayer.Save);
        Console.WriteLine($"all saved: {all}");
        return new Figure(all.Milliseconds, "ms");
    }
}
