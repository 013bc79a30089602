using System.Numerics;
using Engine;

namespace Content;

/// <summary>Shows every control in every state and how it is made. To be looked at, and to be played with.</summary>
static class Gallery
{
    static readonly (string Name, Action<SceneObject> Fill)[] pages =
    [
        ("Controls", Controls),
        ("Pictures", PicturesPage),
        ("Texts", TextsPage),
        ("Lists", Lists),
    ];

    public static SceneObject Make()
    {
        var canvas = new SceneObject("Gallery", new Rectangle(1280, 720));
        canvas.Add(new Canvas { CoversView = true, Layer = "UI" });
        canvas.FullBox("Room").Add(new Image(Art.Rooms.LivingRoom.WallA));
        canvas.FullBox("Shade").Add(new Image { Color = Color.Parse("#24101C").WithAlpha(0.62f) });
        Counters(canvas);

        var window = canvas.Box("Window", 1130, 590, y: -50);
        var group = window.Add<ToggleGroup>();
        for (var i = 0; i < pages.Length; i++)
        {
            var page = window.FullBox(pages[i].Name);
            pages[i].Fill(page);
            page.Active = i == 0;
            Tab(window, group, page, -400 + i * 210, isOn: i == 0);
        }
        return canvas;
    }

    static void Tab(SceneObject window, ToggleGroup group, SceneObject page, float x, bool isOn)
    {
    }

    static void Counters(SceneObject canvas)
    {
        void Counter(Sprite icon, string text, float x)
        {
            var plate = canvas.Box(icon.Name, 190, 52, x, -44).Hang(0, 1);
            plate.Add(new Image(Art.Ui.PlateCurrency) { BorderScale = 0.8f });
            plate.Label(text, 26, 100, 40, 6).Style = FontStyle.Bold;
            plate.Picture(icon, 62, -92, 1);
            plate.RoundButton(Art.Ui.ButtonPlus, null, 44, 92);
        }
        Counter(Art.Ui.IconHeart, "5", 140);
        Counter(Art.Ui.IconCoin, "12 450", 380);
        Counter(Art.Ui.IconCrystal, "85", 620);
        canvas.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconGear, 72, -56, -46).SceneObject.Hang(1, 1);
    }

    static void Controls(SceneObject page)
    {
        var buttons = Frame(page, "Buttons", 520, 250, -285, 140);
        buttons.WordButton("Play", 190, 84, -140, 26);
        buttons.WordButton("Buy", 190, 84, 90, 26, isOrange: true);
        var off = buttons.WordButton("Sold out", 190, 84, -140, -70);
        off.Interactable = false;
        buttons.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconSoundOn, 80, 40, -70);
        buttons.RoundButton(Art.Ui.ButtonClose, null, 80, 140, -70);
        var settings = Frame(page, "Settings", 520, 250, 285, 140);
        settings.Label("Music", 28, 200, 40, -130, 40, TextAnchor.MiddleLeft);
        settings.Switch(true, 150, 40);
        settings.Label("Hints", 28, 200, 40, -130, -25, TextAnchor.MiddleLeft);
        settings.Switch(false, 150, -25);
        settings.Label("Volume", 28, 200, 40, -130, -90, TextAnchor.MiddleLeft);
        settings.Slider(0.6f, 260, 80, -90);
        var input = Frame(page, "Input", 520, 250, -285, -140);
        input.Input("Nora", "Your name", 380, 0, 30);
        input.Input("", "Your name", 380, 0, -50);
        var progress = Frame(page, "Progress", 520, 250, 285, -140);
        progress.Progress(0.65f, 380, 0, 30);
    }

    static SceneObject Frame(SceneObject page, string title, float width, float height, float x, float y)
    {
        var paper = page.Box(title, width, height, x, y);
        paper.Add(new Image(Art.Ui.Paper));
        paper.Label(title, 26, width, 36, y: height / 2 - 30).Style = FontStyle.Bold;
        return paper;
    }

    static void PicturesPage(SceneObject page) { }
    static void TextsPage(SceneObject page) { }
    static void Lists(SceneObject page) { }
}
