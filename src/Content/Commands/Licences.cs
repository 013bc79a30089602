using System.Text.Json;
using System.Xml.Linq;

namespace Content;

/// <summary>The licences of the libraries that a published game carries along: they have to be passed on with them.</summary>
static class Licences
{
    static readonly string[] texts = ["LICENSE*", "THIRD-PARTY-NOTICES*"];

    /// <summary>The texts of common licences, and in folders what packages should have said of the libraries that they bring along.</summary>
    static string Kept => Path.Combine(Folders.Root, "src", "Desktop", "Licences");

    /// <summary>Gives each package a folder with its texts.</summary>
    /// <param name="libraries">The list that .NET makes of a program's libraries, with their packages.</param>
    /// <param name="unpacked">The folder of all packages.</param>
    public static void Copy(string libraries, string unpacked, string target)
    {
        using var list = JsonDocument.Parse(File.ReadAllText(libraries));
        foreach (var library in list.RootElement.GetProperty("libraries").EnumerateObject())
        {
            if (library.Value.GetProperty("type").GetString() == "project")
                continue;
            var parts = library.Name.Split('/');
            var (name, version) = (parts[0].Replace("runtimepack.", ""), parts[1]);
            CopyOf(name, Path.Combine(unpacked, name.ToLowerInvariant(), version.ToLowerInvariant()), Directory.CreateDirectory(Path.Combine(target, name)).FullName);
        }
    }

    static void CopyOf(string name, string package, string target)
    {
        foreach (var folder in new[] { package, Path.Combine(Kept, name) }.Where(Directory.Exists))
            foreach (var text in texts.SelectMany(pattern => Directory.GetFiles(folder, pattern, new EnumerationOptions { MatchCasing = MatchCasing.CaseInsensitive })))
                File.Copy(text, Path.Combine(target, Path.GetFileName(text)));
        if (Directory.GetFiles(target, texts[0]).Length == 0)
            File.WriteAllText(Path.Combine(target, "LICENSE.txt"), Named(name, package));
    }

    /// <summary>The licence that a package only names, with the package's copyright.</summary>
    static string Named(string name, string package)
    {
        var facts = XDocument.Load(Path.Combine(package, $"{name.ToLowerInvariant()}.nuspec")).Descendants().ToLookup(fact => fact.Name.LocalName, fact => fact.Value);
        var text = Path.Combine(Kept, $"{facts["license"].FirstOrDefault()}.txt");
        return File.Exists(text) && facts["copyright"].FirstOrDefault() is { } copyright
            ? $"{copyright}\n\n{File.ReadAllText(text)}"
            : throw new IOException($"{name} can't be passed on: its package has no licence, and names none that {Kept} has the text of");
    }
}
