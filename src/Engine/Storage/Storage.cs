using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>Where a run keeps what must outlast it: a folder for files, and the store of small values.</summary>
public sealed class Storage
{
    readonly Lazy<KeyValueStore> values;

    public Storage(string folder)
    {
        Folder = folder;
        values = new(() => new KeyValueStore(Path.Combine(folder, "values.json")));
    }

    public string Folder { get; }
    public KeyValueStore Values => values.Value;

    /// <summary>The device refused the player's latest progress, which so far stands nowhere else.</summary>
    public bool IsBehind { get; set; }

    /// <summary>Belongs to the built-in service, which can't open it and so answers nothing.</summary>
    public string? LockedFolder { get; set; }

    /// <summary>Holds the built-in service's settings, with a mistake for which it answers nothing.</summary>
    public string? MistakenFile { get; set; }

    /// <summary>The folder goes with the process. After a crash it is worth keeping, for the log in it.</summary>
    public bool IsTemporary { get; set; }

    /// <summary>
    /// Keeps other runs out of the folder until the result is disposed. Null when one is there already: two would write over
    /// each other's progress.
    /// </summary>
    public IDisposable? Hold()
    {
        var path = Path.Combine(Folder, "in-use");
        try
        {
            // It holds the key to the player's account, which is nobody else's to read.
            if (OperatingSystem.IsWindows())
                Directory.CreateDirectory(Folder);
            else
                Directory.CreateDirectory(Folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Nothing can be written over in a folder that takes no files.
            return Stream.Null;
        }
    }

    /// <summary>The platform's proper place for an application's data, whether or not anything can be kept there.</summary>
    public static Storage ForApplication(string name) =>
        new(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), name));

    /// <summary>A folder of its own that goes with the process; nothing is made on disk before something is written.</summary>
    public static Storage Temporary()
    {
        var folder = Path.Combine(Path.GetTempPath(), $"ovell-{Environment.ProcessId}-{Guid.NewGuid():N}");
        var storage = new Storage(folder) { IsTemporary = true };
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            if (storage.IsTemporary && Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        };
        return storage;
    }

    /// <summary>A name from outside as a name for a file or folder: it can't leave its folder, and two names never meet.</summary>
    public static string FileNameFor(string name)
    {
        var safe = new StringBuilder(name.Length);
        for (var i = 0; i < name.Length; i++)
        {
            var isSafe = char.IsAsciiLetterOrDigit(name[i]) || name[i] is '-' or '_' or ' ' or '(' or ')' || name[i] == '.' && IsWithinWord(name, i);
            safe.Append(isSafe ? name[i] : '_');
        }
        if (safe.ToString() == name && name.Length is > 0 and < 100 && name.Trim() == name)
            return name;
        var beginning = safe.ToString(0, Math.Min(safe.Length, 60)).Trim();
        var digest = SHA256.HashData(Encoding.UTF8.GetBytes(name)).AsSpan(0, 8);
        return $"{beginning}~{Convert.ToHexStringLower(digest)}";
    }

    static bool IsWithinWord(string name, int at) =>
        at > 0 && at < name.Length - 1 && char.IsAsciiLetterOrDigit(name[at - 1]) && char.IsAsciiLetterOrDigit(name[at + 1]);
}
