using Engine;

namespace Bench;

/// <summary>What texts cost: those that stand, a paragraph laid out anew, and one that looks for its best size.</summary>
static class TextLayout
{
    static readonly string[] paragraphs =
    [
        "The cat sat by the fire, <color=#0B6470>dreaming</color> of the next room: it needs a new sofa, two lamps and <b>curtains</b>, and someone to sleep on them.",
        "Кошка сидела у камина и мечтала о новой комнате: ей нужны <b>диван</b>, две лампы и занавески, и чтобы на них кто-нибудь спал.",
    ];

    static readonly TextRim rim = new() { OutlineColor = Color.Black, OutlineWidth = 0.09f };

    public static Figure Measure()
    {
        var settings = new TextSettings { FontSize = 20, Extents = new(300, 200) };
        var standing = Enumerable.Range(0, 60).Select(_ => new TextGenerator()).ToArray();
        Console.WriteLine($"60 texts without change: {Cost.Of(() =>
        {
            foreach (var text in standing)
                text.Generate(paragraphs[0], settings);
        })}");

        var generator = new TextGenerator();
        var mesh = new GlyphMesh();
        var turn = 0;
        Console.WriteLine($"a paragraph at its best size: {Cost.Of(() => Lay(settings with { BestFit = true }))}");
        var paragraph = Cost.Of(() => Lay(settings));
        Console.WriteLine($"a paragraph: {paragraph}");
        return new(paragraph.Milliseconds, "ms");

        void Lay(TextSettings settings)
        {
            generator.Generate(paragraphs[turn++ & 1], settings);
            mesh.Build(generator.Vertices, rim, 1);
        }
    }
}
