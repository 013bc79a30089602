/*
 * Checks that files and settings survive interrupted, refused or damaged storage. Each test works
 * in a temporary folder and causes the trouble itself, by deleting, blocking or locking files,
 * before it reads back what is left.
 */
using Engine;

namespace Tests;

public class SafeFileTests
{
    [Fact]
    public void AFileIsReplacedWholeAndItsTwinHoldsTheSame()
    {
        var path = Path.Combine(Storage.Temporary().Folder, "deep", "file");
        // The second content is shorter, so any rest of the first would show at its end.
        foreach (var content in (string[])["first, a long one", "second"])
            TwinFile.Write(path, System.Text.Encoding.UTF8.GetBytes(content));
        // With the file gone, only its twin can supply the content.
        File.Delete(path);

        Assert.Equal("second"u8, TwinFile.Read(path).Content);
        Assert.Equal(2, Directory.GetFiles(Path.GetDirectoryName(path)!).Length);
    }

    [Fact]
    public void AFileThatCantBeReplacedForAMomentIsReplacedSoonAfter()
    {
        var path = Path.Combine(Storage.Temporary().Folder, "file");
        // A folder of that name refuses it as, on Windows, a file does that another program has open.
        Directory.CreateDirectory(path);
        var other = new Thread(() =>
        {
            // The new content is first written beside the target. Waiting for that file and 60 ms
            // more makes early attempts at replacing fail, so Write has to try again.
            SpinWait.SpinUntil(() => File.Exists(path + ".new"));
            Thread.Sleep(60);
            Directory.Delete(path);
        });
        other.Start();
        SafeFile.Write(path, "new"u8);
        other.Join();

        Assert.Equal("new"u8, SafeFile.Read(path));
    }

    [Fact]
    public void SettingsThatAreNoTextAreLeftOut()
    {
        var storage = Storage.Temporary();
        // The byte 0xFF never occurs in valid UTF-8. The value must read as missing, and setting
        // and saving must still work.
        SafeFile.Write(Path.Combine(storage.Folder, "values.json"), [.. "{\"id\":\"a"u8, 0xFF, .. "\"}"u8]);

        Assert.Equal("", storage.Values.GetText("id"));
        storage.Values.Set("id", "new");
        storage.Values.Save();
    }

    [Fact]
    public void OnlyOneRunAtATimeHasTheFolder()
    {
        var storage = Storage.Temporary();
        var first = storage.Hold();

        Assert.NotNull(first);
        // Null means that someone else has the folder; disposing the first hold frees it.
        Assert.Null(storage.Hold());
        first.Dispose();
        Assert.NotNull(storage.Hold());
    }

    [Fact]
    public void SettingsThatWereLockedAtTheStartAreNotWrittenOver()
    {
        var folder = Storage.Temporary().Folder;
        var values = new Storage(folder).Values;
        values.Set("id", "mine");
        values.Save();

        // Locks both the file and its copy, so the new storage can't learn the old values from
        // either.
        using (new FileStream(Path.Combine(folder, "values.json"), FileMode.Open, FileAccess.Read, FileShare.None))
        using (new FileStream(Path.Combine(folder, "values.json.copy"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            values = new Storage(folder).Values;
            values.Set("mute", 1);
            values.Save();
        }
        // Now that the locks are gone, this save must add "mute" to what is on disk and keep the
        // "id" it could not read before.
        values.Save();

        values = new Storage(folder).Values;
        Assert.Equal(("mine", 1), (values.GetText("id"), values.GetInt("mute")));
    }
}
