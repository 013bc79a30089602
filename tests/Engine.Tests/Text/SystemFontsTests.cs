using System.Text;
using Engine;

namespace Tests;

public sealed class SystemFontsTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("fonts").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    // A file's name may spell one letter in two characters.
    [Theory]
    [InlineData(NormalizationForm.FormC)]
    [InlineData(NormalizationForm.FormD)]
    public void OnAMacJapaneseIsDrawnWithItsOwnBoldFont(NormalizationForm spelling)
    {
        string[] others = ["AppleSDGothicNeo", "Hiragino Sans GB", "ヒラギノ角ゴシック W0", "ヒラギノ角ゴシック W9", "ヒラギノ明朝 ProN", "Arial Bold"];
        foreach (var name in others)
            Put("OvellRounded-Bold", name.Normalize(spelling));
        Put("OvellRounded-ExtraBold", "ヒラギノ角ゴシック W6".Normalize(spelling));

        var expected = FontFace.Open(Path.Combine(folder, "ヒラギノ角ゴシック W6.ttc".Normalize(spelling)));
        Assert.Equal(WidthIn(expected), WidthIn(new SystemFonts(folder).With('m')));
    }

    static float WidthIn(FontFace? font) => font!.Shape("m", rightToLeft: false, tabularDigits: false)[0].Advance;

    void Put(string font, string name)
    {
        using var file = File.Create(Path.Combine(folder, $"{name}.ttc"));
        typeof(World).Assembly.GetManifestResourceStream($"{font}.ttf")!.CopyTo(file);
    }
}
