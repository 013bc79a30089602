using Content;
using Engine;

namespace Game.Tests.Events;

/// <summary>Every state that a game's files pass through from now on: what a crash at any frame could leave.</summary>
sealed class DiskHistory
{
    readonly HeadlessGame game;
    readonly List<Dictionary<string, byte[]>> disks = [];

    public DiskHistory(HeadlessGame game)
    {
        (this.game = game).AfterFrame += Copy;
        Copy();
    }

    /// <summary>Ends the game, and loads each state in turn. Gives what is read from them, without repeats.</summary>
    public T[] Read<T>(Func<T> read)
    {
        game.AfterFrame -= Copy;
        game.Drop();
        return [.. disks.Select(disk =>
        {
            var folder = Directory.CreateDirectory(Storage.Temporary().Folder).FullName;
            foreach (var (name, bytes) in disk) File.WriteAllBytes(Path.Combine(folder, name), bytes);
            _ = new World { Storage = new Storage(folder), Resources = ContentFolder.Open() };
            return read();
        }).Distinct()];
    }

    void Copy()
    {
        var disk = Directory.GetFiles(game.Folder).Where(file => !file.EndsWith("log.txt")).ToDictionary(Path.GetFileName, File.ReadAllBytes);
        if (disks is not [.., var last] || disk.Any(file => !file.Value.SequenceEqual(last.GetValueOrDefault(file.Key, []))))
            disks.Add(disk);
    }
}
