namespace Engine;

/// <summary>A file with a copy of the same content beside it: damage to one of them, or its loss, costs nothing.</summary>
public static class TwinFile
{
    public static void Write(string path, byte[] content)
    {
        CheckedFile.Write(path, content);
        CheckedFile.Write(CopyOf(path), content, waitsForDisk: false);
    }

    /// <summary>The better of the two. The other is mended from it.</summary>
    public static CheckedFile Read(string path)
    {
        var (first, copy) = (CheckedFile.Read(path), CheckedFile.Read(CopyOf(path)));
        if (first.State == CheckedFile.Finding.Locked)
            return copy.IsGood ? copy : first;
        var better = first.IsGood || !copy.IsGood && copy.State != CheckedFile.Finding.Locked ? first : copy;
        if (better.IsGood && !(first.Holds(better.Content) && copy.Holds(better.Content)))
            Mend(path, better.Content);
        return better;
    }

    static string CopyOf(string path) => path + ".copy";

    static void Mend(string path, byte[] content)
    {
        try
        {
            Write(path, content);
        }
        catch (Exception exception) when (SafeFile.IsRefusal(exception))
        {
            EngineLog.Warning($"{path} is left with one good copy: {exception.Message}");
        }
    }
}
