using System.Text.RegularExpressions;
using Engine;
using Game.App;
using Game.Delivery;
using Meta.Story;

namespace Content.Story;

/// <summary>The story as its writers keep it in <c>assets/story</c>: gives its dialogs as records, and their words as lines of a table.</summary>
static partial class Script
{
    public const string Table = "dialogs";

    sealed record Phrase(string Key, string Speaker, Mood Mood, List<string> Texts);

    static readonly string[] languages = Enum.GetNames<LanguageISO>()[1..];
    static readonly Lazy<OrderedDictionary<(string File, string Moment), List<Phrase>>> dialogs = new(ReadAll);

    public static IEnumerable<string> Files => Directory.GetFiles(Folders.Story, "*.txt").Order(StringComparer.Ordinal);
    public static IEnumerable<(string File, string Moment)> Moments => dialogs.Value.Keys;

    // Japanese is written with blanks between its phrases: a line may end there, but players see none.
    [GeneratedRegex("(?<=[ぁ-ヿ一-鿿、。「」！？]) | (?=[ぁ-ヿ一-鿿「])")]
    private static partial Regex JapaneseBlank { get; }

    /// <summary>What a file of texts holds; the table of dialogs with all phrases of the story at its end.</summary>
    public static string Completed(string path)
    {
        var text = File.ReadAllText(path);
        if (Path.GetFileNameWithoutExtension(path) == Table)
            text += string.Concat(dialogs.Value.Values.SelectMany(phrases => phrases).Select(phrase => CSVReader.JoinCsvLine([phrase.Key, .. phrase.Texts]) + "\n"));
        return JapaneseBlank.Replace(text, "\u200B");
    }

    /// <summary>What is said at "start", "after sofa" or "end" of a room; null where nothing is.</summary>
    public static DialogAsset? Find(string file, string moment) => dialogs.Value.ContainsKey((file, moment)) ? Dialog(file, moment) : null;

    public static DialogAsset Dialog(string file, string moment)
    {
        var phrases = dialogs.Value.GetValueOrDefault((file, moment)) ?? throw new ContentException($"assets/story/{file}.txt has no dialog \"{moment}\"");
        var cast = Cast.All.Where(character => phrases.Exists(phrase => IsCalled(character, phrase.Speaker))).ToArray();
        // Of two on one side the first stands further in. Else Imola's fan and the carpenter's mallet would cover a face.
        if (cast.Length > 2)
            Array.Reverse(cast);
        return new DialogAsset
        {
            Name = $"{file}: {moment}",
            m_Characters = cast,
            m_Replaces = [new CharacterNameReplace()],
            m_Dialog = [.. phrases.Select(phrase => new DialogPhrase
            {
                m_Character = Array.FindIndex(cast, character => IsCalled(character, phrase.Speaker)) is >= 0 and var speaker
                    ? speaker : throw new ContentException($"{phrase.Key}: nobody is called {phrase.Speaker}"),
                m_Emotion = (int)phrase.Mood,
                m_Text = new(Table, phrase.Key),
            })],
        };
    }

    static bool IsCalled(CharacterInfoAsset character, string name) => character.Name.Equals(name, StringComparison.OrdinalIgnoreCase);

    static OrderedDictionary<(string, string), List<Phrase>> ReadAll()
    {
        var all = new OrderedDictionary<(string, string), List<Phrase>>();
        foreach (var path in Files)
        {
            var (file, moment, phrases) = (Path.GetFileNameWithoutExtension(path), "", new List<Phrase>());
            foreach (var (number, line) in File.ReadLines(path).Append("== ").Index())
            {
                var missing = phrases is [.., var last] ? languages.ElementAtOrDefault(last.Texts.Count) : null;
                switch (line.Trim().Split(' ', 2))
                {
                    case [""]:
                        break;
                    case [var language, var text] when language == missing:
                        phrases[^1].Texts.Add(text);
                        break;
                    case ["=="] when missing is null:
                        break;
                    case ["==", var name] when missing is null && all.TryAdd((file, moment = name), phrases = []):
                        break;
                    case [var speaker, var face] when missing is null && moment != "" && Enum.TryParse<Mood>(face, ignoreCase: true, out var mood):
                        phrases.Add(new($"{file}/{moment.Replace(' ', '_')}/{phrases.Count + 1}", speaker, mood, []));
                        break;
                    default:
                        var expected = missing is null ? "a new dialog, or a speaker and a face" : $"the text in {missing}";
                        throw new ContentException($"assets/story/{file}.txt:{number + 1}: here belongs {expected}");
                }
            }
        }
        return all;
    }
}
