using System.Security.Cryptography;
using System.Text;

namespace Content;

/// <summary>The files that players get. Remembers what each was made from, so that only what has changed is built again.</summary>
sealed class BuiltFiles
{
    const int HashLength = 64;

    static readonly string list = Folders.Built + ".txt";

    readonly Lock access = new();
    readonly Dictionary<string, string> sources = [];
    readonly HashSet<string> wanted = [];

    public BuiltFiles()
    {
        Directory.CreateDirectory(Folders.Built);
        if (File.Exists(list))
            foreach (var line in File.ReadLines(list).Where(line => line.Length > HashLength))
                sources[line[(HashLength + 1)..]] = line[..HashLength];
    }

    /// <summary>Builds a file, unless it is there and was made from the same settings and inputs. Callable from any thread.</summary>
    public void Add(string name, string settings, IEnumerable<string> inputs, Func<byte[]> build)
    {
        var source = Hash(settings, inputs);
        var path = Path.Combine(Folders.Built, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        lock (access)
        {
            wanted.Add(name);
            if (sources.GetValueOrDefault(name) == source && File.Exists(path))
                return;
            // In this order a build that breaks off leaves no file that seems to be made from something else.
            File.Delete(path);
            sources[name] = source;
            File.AppendAllLines(list, [$"{source} {name}"]);
        }
        var content = build();
        File.WriteAllBytes(path + ".part", content);
        File.Move(path + ".part", path);
        Console.WriteLine($"Built {name}");
    }

    /// <summary>Removes the files that nothing is built into any more.</summary>
    public void RemoveOthers()
    {
        foreach (var path in Directory.EnumerateFiles(Folders.Built, "*", SearchOption.AllDirectories))
            if (!wanted.Contains(Path.GetRelativePath(Folders.Built, path).Replace('\\', '/')))
                File.Delete(path);
    }

    static string Hash(string settings, IEnumerable<string> inputs)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(settings));
        foreach (var input in inputs)
            hash.AppendData(File.ReadAllBytes(input));
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
