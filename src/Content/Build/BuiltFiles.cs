using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Content;

/// <summary>The files that players get. Remembers what each was made from, so that only what has changed is built again.</summary>
sealed class BuiltFiles : IDisposable
{
    const int HashLength = 64;

    readonly string folder;
    readonly string list;
    readonly FileStream turn;
    readonly Lock access = new();
    readonly Dictionary<string, string> sources = [];
    readonly HashSet<string> wanted = [];
    readonly ConcurrentDictionary<string, byte[]> inputHashes = [];
    volatile int faults;

    public BuiltFiles(string folder)
    {
        this.folder = folder;
        list = folder + ".txt";
        Directory.CreateDirectory(folder);
        turn = TakeTurn(folder + ".lock");
        EngineLog.Written += TellFault;
        var lines = File.Exists(list) ? File.ReadAllLines(list) : [];
        foreach (var line in lines.Where(line => line.Length > HashLength))
            sources[line[(HashLength + 1)..]] = line[..HashLength];
        if (lines.Length > sources.Count)
            File.WriteAllLines(list, sources.Select(LineOf));
    }

    /// <summary>While files were made, something was said against one of them.</summary>
    public bool HasFaults => faults > 0;

    /// <summary>
    /// Builds a file, unless it is there and was made from the same settings and inputs. One whose making met a fault stays missing, so that
    /// the next build meets it again. Callable from any thread.
    /// </summary>
    public void Add(string name, string settings, IEnumerable<string> inputs, Func<byte[]> build)
    {
        var source = Hash(settings, inputs);
        var path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        lock (access)
        {
            wanted.Add(name);
            if (sources.GetValueOrDefault(name) == source && File.Exists(path))
                return;
            // In this order a build that breaks off leaves no file that seems to be made from something else.
            File.Delete(path);
            sources[name] = source;
            File.AppendAllLines(list, [LineOf(new(name, source))]);
        }
        var before = faults;
        var content = build();
        if (faults > before)
            return;
        File.WriteAllBytes(path + ".part", content);
        File.Move(path + ".part", path);
        Console.WriteLine($"Built {name}");
    }

    /// <summary>Drawing takes minutes. Checkouts that name the same folder in <c>CONTENT_CACHE</c> do it once between them.</summary>
    public void AddShared(string name, string settings, IEnumerable<string> inputs, Func<byte[]> build) => Add(name, settings, inputs, () =>
    {
        if (Environment.GetEnvironmentVariable("CONTENT_CACHE") is not { Length: > 0 } cache)
            return build();
        var source = Hash(settings, inputs);
        var path = Path.Combine(Directory.CreateDirectory(cache).FullName, source);
        using var turn = TakeTurn(path + ".lock");
        if (File.Exists(path))
            return File.ReadAllBytes(path);
        var content = build();
        // An input that was saved meanwhile would pass its new look off as that of the old one, in every checkout.
        if (source == Hash(settings, inputs, readsAnew: true))
            SafeFile.Write(path, content, waitsForDisk: false);
        return content;
    });

    /// <summary>Tells what all files of a folder were made from, for files that depend on them.</summary>
    public string SourcesOf(string folder) =>
        string.Join('\n', wanted.Where(name => name.StartsWith(folder)).Order(StringComparer.Ordinal).Select(name => sources[name]));

    /// <summary>Adds the list by which the game knows that its files are whole.</summary>
    /// <param name="isOptional">The game goes round the file when it is missing or damaged.</param>
    public void AddList(Predicate<string> isOptional)
    {
        string[] names = [.. wanted.Where(name => !isOptional(name)).Order(StringComparer.Ordinal)];
        Add(ContentFolder.List, "", names.Select(name => Path.Combine(folder, name)),
            () => Encoding.UTF8.GetBytes(string.Concat(names.Select(name => $"{ContentFolder.HashOf(Path.Combine(folder, name))} {name}\n"))));
    }

    /// <summary>Removes the files that nothing is built into any more.</summary>
    public void RemoveOthers()
    {
        foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            if (!wanted.Contains(Path.GetRelativePath(folder, path).Replace('\\', '/')))
                File.Delete(path);
    }

    public void Dispose()
    {
        EngineLog.Written -= TellFault;
        turn.Dispose();
    }

    void TellFault(string message, string trace, LogSeverity severity)
    {
        Interlocked.Increment(ref faults);
        Console.Error.WriteLine($"{severity}: {message}\n{trace}".TrimEnd());
    }

    static string LineOf(KeyValuePair<string, string> file) => $"{file.Value} {file.Key}";

    /// <summary>Two builds at the same time would take each other's files away.</summary>
    static FileStream TakeTurn(string path)
    {
        while (true)
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(path))
            {
                Thread.Sleep(50);
            }
    }

    /// <summary>Reads each input once, unless it is asked to read anew: the program's own libraries are among those of nearly every file.</summary>
    string Hash(string settings, IEnumerable<string> inputs, bool readsAnew = false)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes($"{BundleFile.Mark:x} {settings}"));
        foreach (var input in inputs)
        {
            // What is made from a file may hold its name.
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(Folders.Root, input).Replace('\\', '/')));
            hash.AppendData(readsAnew ? HashOf(input) : inputHashes.GetOrAdd(input, HashOf));
        }
        return Convert.ToHexString(hash.GetHashAndReset());
    }

    static byte[] HashOf(string path) => SHA256.HashData(File.ReadAllBytes(path));
}
