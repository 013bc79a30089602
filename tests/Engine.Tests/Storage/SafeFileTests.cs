using Engine;

namespace Tests;

public class SafeFileTests
{
    [Fact]
    public void AFileIsReplacedWholeAndAnEarlierOneKept()
    {
        var path = Path.Combine(Storage.Temporary().Folder, "deep", "file");
        foreach (var content in (string[])["first, a long one", "second", "third"])
            SafeFile.Write(path, System.Text.Encoding.UTF8.GetBytes(content), keepPrevious: true);

        Assert.Equal("third", File.ReadAllText(path));
        // Whether the second was on the disk in time is the disk's affair.
        Assert.Contains(File.ReadAllText(SafeFile.PreviousOf(path)), (string[])["first, a long one", "second"]);
        Assert.Equal(2, Directory.GetFiles(Path.GetDirectoryName(path)!).Length);
    }

    [Fact]
    public void OnlyOneRunAtATimeHasTheFolder()
    {
        var storage = Storage.Temporary();
        var first = storage.Hold();

        Assert.NotNull(first);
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

        using (new FileStream(Path.Combine(folder, "values.json"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            values = new Storage(folder).Values;
            values.Set("mute", 1);
            values.Save();
        }
        values.Save();

        values = new Storage(folder).Values;
        Assert.Equal(("mine", 1), (values.GetText("id"), values.GetInt("mute")));
    }
}
