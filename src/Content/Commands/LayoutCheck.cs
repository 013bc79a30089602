using System.Numerics;
using Engine;
using Game.Delivery;

namespace Content;

/// <summary>Lays labels out in every language, and names those that leave their box or have to shrink too much to stay in it.</summary>
sealed class LayoutCheck
{
    const float SmallestShare = 2f / 3;

    /// <summary>For the places of a text that only running code fills.</summary>
    static readonly object[] someValues = ["88", "88", "88", "88"];

    readonly World world = new();
    readonly SceneObject canvas;
    readonly List<Text> labels = [];

    /// <summary>Makes a world of its own, in which nothing of the game runs.</summary>
    public LayoutCheck()
    {
        TranslationManager.Initialize();
        world.Resize(1024, 768);
        world.Create("Camera").Add<Camera>();
        canvas = world.ActiveScene.Add(new SceneObject("Canvas", new Rectangle()));
        canvas.Add<Canvas>().CoversView = true;
    }

    /// <summary>What is wrong with a label as it stands now; null when nothing is.</summary>
    /// <param name="label">With its text in the language that is to be looked at.</param>
    /// <param name="room">Where its letters have to stay, as seen from its pivot; null where its box says that.</param>
    public static string? FaultIn(Text label, Rect? room = null)
    {
        var box = label.Rectangle.LocalRect.Size;
        var (text, settings) = label.Prepared(box);
        var letters = new TextGenerator();
        letters.Generate(text, settings with { ScaleFactor = 1, VerticalOverflow = VerticalOverflow.Overflow });
        var lines = letters.Lines.ToArray();
        var size = new Vector2(lines.Max(line => line.Width), lines[0].Top - lines[^1].Top + lines[^1].Height);
        return Fault() is { } fault ? $"\"{label.Content.ReplaceLineEndings(" ")}\" {fault} in a box of {box.X:0}×{box.Y:0}" : null;

        string? Fault()
        {
            // A box without a size only gives a place.
            if (box.X < 1)
                return null;
            if (settings.BestFit && letters.FontSize < MathF.Floor(settings.MaxSize * SmallestShare))
                return $"shrinks from {settings.MaxSize:0} to {letters.FontSize:0}";
            if (letters.TearsWords)
                return "has a word that is longer than a line";
            // The room that a single line keeps above and below its letters needs no box.
            var isTooHigh = lines.Length > 1 && size.Y > box.Y + 1;
            if (isTooHigh || size.X > box.X + 1)
                return $"needs {size.X:0}×{size.Y:0}";
            return room is { } free && !AreIn(free, letters.Vertices) ? "runs over the frame" : null;
        }
    }

    static bool AreIn(Rect room, ReadOnlySpan<GlyphVertex> letters)
    {
        foreach (var corner in letters)
            if (!room.Contains(corner.Position.AsVector2()))
                return false;
        return true;
    }

    /// <summary>Takes in a template, or a root object of a scene.</summary>
    public void Add(SceneObject tree, string name)
    {
        if (tree.Find<Text>(inactiveToo: true) is null)
            return;
        var copy = tree.CopyTemplate();
        foreach (var component in copy.FindAll<Component>(inactiveToo: true).Where(component => !ShapesLabels(component)).ToList())
            component.DestroyNow();
        var shown = copy.Clone(copy.Transform is Rectangle && copy.Get<Canvas>() is not { CoversView: true } ? canvas : null);
        shown.Name = name;
        var typed = shown.FindAll<InputField>(inactiveToo: true).Select(field => field.Label);
        labels.AddRange(shown.FindAll<Text>(inactiveToo: true).Except(typed).OfType<Text>());
    }

    public IEnumerable<string> Faults()
    {
        foreach (var translator in labels.Select(label => label.Get<Translator>()).OfType<Translator>())
            if (translator.m_Values is [] && translator.m_String.Raw().Contains("{0"))
                translator.Show(translator.m_String, someValues);
        world.Step(0);
        var faults = new List<(Text Label, string Fault)>();
        foreach (var language in TranslationManager.AvailableLanguages)
        {
            TranslationManager.SetLanguage(language, autoSave: false);
            foreach (var label in labels.Where(label => language == PlatformLanguage.English || label.Get<Translator>() is not null))
                if (FaultWhenShown(label) is { } fault)
                    faults.Add((label, $"\n    {LanguageConvertor.GetLanguage(language)} {fault}"));
        }
        return
            from fault in faults
            group fault.Fault by fault.Label into label
            let text = label.Key.Get<Translator>()?.m_String
            let words = text is null ? "the text" : $"{text.Tag} {text.Key}"
            select $"{PathOf(label.Key.SceneObject)}: shorten {words}, or give it more room{string.Concat(label)}";
    }

    static bool ShapesLabels(Component component) => component is Text or Image or Canvas or InputField or ILayoutSize or ILayoutArranger or Translator or TextMeshEditor;

    // Only what lies above it is switched on: things that take turns in one row are never all there at once.
    string? FaultWhenShown(Text label)
    {
        var hidden = Ancestry(label.SceneObject).Where(part => !part.Active).ToList();
        hidden.ForEach(part => part.Active = true);
        world.Layouts.Update();
        var fault = label.Content == "" ? null : FaultIn(label);
        hidden.ForEach(part => part.Active = false);
        return fault;
    }

    IEnumerable<SceneObject> Ancestry(SceneObject? part) => part is null || part == canvas ? [] : Ancestry(part.Parent).Append(part);
    string PathOf(SceneObject part) => string.Join('/', Ancestry(part).Select(step => step.Name));
}
