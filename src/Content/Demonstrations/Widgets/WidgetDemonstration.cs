using Engine;

namespace Content;

/// <summary>Every widget of the interface at work, on pages of cards.</summary>
static partial class WidgetDemonstration
{
    const int Columns = 4;
    const float CardWidth = 304, CardHeight = 206;

    /// <summary>Where a card's buttons are: one at each side, and below what they change.</summary>
    const float SideX = 68, FootY = -44;

    public static readonly string[] PageNames = ["Controls", "Effects", "Panels", "Screens", "Wiring", "Spares"];

    /// <summary>Hands out the cards of one page.</summary>
    sealed class Page(SceneObject sheet)
    {
        int count;

        /// <summary>The room on the next card: about 280 × 150.</summary>
        public SceneObject Card(string name, bool isDark = false)
        {
            var (row, column) = Math.DivRem(count++, Columns);
            var card = sheet.Paper(CardWidth, CardHeight, (column - (Columns - 1) / 2f) * (CardWidth + 8), 176 - row * (CardHeight + 8));
            card.Name = name;
            card.Label(name, TypeSize.Small, CardWidth - 30, 28, y: 80).Bold();
            var room = card.Box("Room", 280, 150, y: -16);
            if (isDark)
                room.Add(new Image(Art.Ui.Paper) { Color = Color.Parse("#3A2440"), BorderScale = 0.6f, CatchesPointer = false });
            return room;
        }
    }

    public static void Enter(World world)
    {
        var stage = new Stage(background: Color.Parse("#94603E"));
        var tabs = stage.Screen.Add<ToggleGroup>();
        Action<Page, Stage>[] pages = [Controls, Effects, Panels, Screens, Wiring, Spares];
        foreach (var (i, name) in PageNames.Index())
        {
            var sheet = stage.Screen.FullBox(name);
            pages[i](new(sheet), stage);
            sheet.Active = i == 0;
            var tab = stage.Screen.Tab(null, tabs, i == 0, 168, i * 172 - 530, 320);
            (tab.Name, tab.SceneObject.Find<Text>()!.Content) = ($"{name} tab", name);
            tab.OnValueChanged.Add(isOn => sheet.Active = isOn);
        }
        world.Enter("widgets", stage.Roots);
        stage.Start();
    }

    static Button Does(this SceneObject parent, string word, Action action, float x = 0, float y = 0, float width = 130)
    {
        var button = parent.WordButton(word, width, 52, x, y);
        button.OnClick.Add(action);
        return button;
    }

    /// <summary>For what is made for the world of sprites: a hundred units of the canvas are one here.</summary>
    static SceneObject Units(this SceneObject parent, float x = 0, float y = 0, float scale = 100)
    {
        var place = parent.Box("Units", 0, 0, x, y);
        place.Transform.LocalScale = new(scale);
        return place.AddChild("Thing");
    }

    /// <summary>Runs once the object is in play.</summary>
    static void WhenShown(this SceneObject thing, Action action) => thing.Add(new Starter { Action = action });

    sealed class Starter : Component
    {
        [NotStored] public Action? Action;

        protected override void OnStarted() => Action!();
    }
}
