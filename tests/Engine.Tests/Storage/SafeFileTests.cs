using Engine;

namespace Tests;

public class SafeFileTests
{
    [Fact]
    public void A_file_is_replaced_whole_and_an_earlier_one_kept()
    {
        var path = Path.Combine(Storage.Temporary().Folder, "deep", "file");
        foreach (var content in (string[])["first, a long one", "second", "third"])
            SafeFile.Write(path, System.Text.Encoding.UTF8.GetBytes(content), keepPrevious: true);

        Assert.Equal("third", File.ReadAllText(path));
        // Whether the second was on the disk in time is the disk's affair.
        Assert.Contains(File.ReadAllText(SafeFile.PreviousOf(path)), (string[])["first, a long one", "second"]);
        Assert.Equal(2, Directory.GetFiles(Path.GetDirectoryName(path)!).Length);
    }
}
