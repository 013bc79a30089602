using Engine;
using Microsoft.Data.Sqlite;
using Service;

namespace Game.Tests.Services;

/// <summary>The service's file, while others read it, copy it or leave it no room.</summary>
public sealed class DatabaseTests : IDisposable
{
    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(20);

    readonly List<string> log = [];
    readonly string path = Path.Combine(Directory.CreateDirectory(Storage.Temporary().Folder).FullName, GameService.DatabaseName);
    readonly Database db;

    public DatabaseTests()
    {
        db = new Database(path, log.Add) { Pause = pause };
        db.Transact(() => db.Run($"CREATE TABLE notes (id INTEGER PRIMARY KEY, text BLOB)"));
    }

    public void Dispose() => db.Dispose();

    int Write(int id, byte[] text) => db.Transact(() => db.Run($"INSERT OR REPLACE INTO notes VALUES ({id}, {text})"));

    static void Soon(Func<bool> happens) => Assert.True(SpinWait.SpinUntil(happens, 20_000));

    /// <summary>Reads the file as it is now until it is disposed.</summary>
    internal static SqliteConnection Reader(string path)
    {
        var reader = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        reader.Open();
        new SqliteCommand("BEGIN; SELECT COUNT(*) FROM sqlite_master", reader).ExecuteScalar();
        return reader;
    }

    [Fact]
    public void Without_another_write_all_is_soon_in_the_file_itself()
    {
        foreach (var words in (byte[][])["the first words"u8.ToArray(), "and some more"u8.ToArray(), "long afterwards"u8.ToArray()])
        {
            // Nothing that is still under way takes them along.
            Thread.Sleep(10 * pause);
            Write(words.Length, words);
            Soon(() => Holds(words));
        }

        bool Holds(byte[] words)
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var all = new byte[file.Length];
            file.ReadExactly(all);
            return all.AsSpan().IndexOf(words) >= 0;
        }
    }

    [Fact]
    public void Whoever_reads_the_file_keeps_nobody_waiting_and_the_log_is_short_again_afterwards()
    {
        var page = new byte[1 << 20];
        using (Reader(path))
        {
            for (var i = 0; i < 120; i++)
                Write(1, page);
            Soon(() => log.Count > 0);
        }
        Soon(() => new FileInfo($"{path}-wal").Length < page.Length);
        Assert.Contains("can't be emptied", Assert.Single(log));
    }

    [Fact]
    public void A_full_disk_is_told_once_until_a_write_succeeds_again()
    {
        db.Run($"PRAGMA max_page_count = 20");
        for (var round = 1; round <= 2; round++)
        {
            for (var attempt = 0; attempt < 3; attempt++)
            {
                Assert.Throws<SqliteException>(() => Write(2, new byte[1 << 20]));
                db.Transact(() => db.Value<long>($"SELECT COUNT(*) FROM notes"));
            }
            Assert.Equal(round, log.Count);
            Write(1, new byte[round]);
        }
    }
}
