using Engine;

namespace Content;

/// <summary>Every control in every state, and how each is made.</summary>
static class InterfaceDemonstration
{
    public static SceneObject Build()
    {
        var canvas = new SceneObject("Interface", new Rectangle(1280, 720));
        canvas.Add(new Canvas { CoversView = true, Layer = "UI" });
        canvas.FullBox("Wall").Add(new Image(Art.Rooms.LivingRoom.WallA));
        canvas.FullBox("Floor").Add(new Image(Art.Rooms.LivingRoom.FloorA));
        canvas.FullBox("Shade").Add(new Image { Color = Color.Parse("#24101C").WithAlpha(0.62f) });
        Counters(canvas);

        var window = canvas.Box("Window", 1130, 566, y: -60);
        var tabs = window.FullBox("Tabs");
        var frame = window.FullBox("Frame");
        frame.Add(new Image(Art.Ui.Window) { BorderScale = 0.85f });
        var chosen = window.FullBox("Chosen tab");
        var group = tabs.Add<ToggleGroup>();
        foreach (var (i, (name, fill)) in Each<(string, Action<SceneObject>)>(("Controls", Controls), ("Pictures", Images), ("Texts", Languages), ("Lists", Lists)))
        {
            var page = window.FullBox(name);
            fill(page);
            page.Active = i == 0;

            const float tabWidth = 190, tabHeight = 84, tabY = 28;
            var tabX = -420 + i * 200;
            var tab = tabs.Box(name, tabWidth, tabHeight, tabX, tabY).Hang(0.5f, 1);
            tab.Add(new Image(Art.Ui.TabInactive));
            tab.Title(name, 28, 170, 50, y: -2, rim: Kit.Ink);
            var front = chosen.Box(name, tabWidth, tabHeight, tabX, tabY).Hang(0.5f, 1);
            front.Add(new Image(Art.Ui.TabActive));
            front.Label(name, 28, 170, 50, y: -2).Style = FontStyle.Bold;
            front.Active = i == 0;

            var toggle = tab.Add(new Toggle { Group = group, IsOn = i == 0 });
            toggle.OnValueChanged.Bind(page, nameof(SceneObject.Active));
            toggle.OnValueChanged.Bind(front, nameof(SceneObject.Active));
        }
        return canvas;
    }

    static IEnumerable<(int Index, T Item)> Each<T>(params T[] items) => items.Index();

    /// <summary>Hung from the corners, they keep their distance from them in any window.</summary>
    static void Counters(SceneObject canvas)
    {
        foreach (var (i, (icon, amount)) in Each<(Sprite, string)>((Art.Ui.IconHeart, "5"), (Art.Ui.IconCoin, "12 450"), (Art.Ui.IconCrystal, "85")))
        {
            var plate = canvas.Box("Counter", 190, 52, 150 + i * 240, -44).Hang(0, 1);
            plate.Add(new Image(Art.Ui.PlateCurrency) { BorderScale = 0.8f });
            plate.Label(amount, 27, 100, 40, 4).Style = FontStyle.Bold;
            plate.Picture(icon, 62, -92, 1);
            plate.RoundButton(Art.Ui.ButtonPlus, null, 44, 92);
        }
        canvas.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconGear, 72, -56, -46).SceneObject.Hang(1, 1);
    }

    /// <summary>A piece of paper with a headline.</summary>
    static SceneObject Paper(SceneObject page, string title, float width, float height, float x, float y)
    {
        var paper = page.Box(title, width, height, x, y);
        paper.Add(new Image(Art.Ui.Paper));
        paper.Label(title, 26, width, 36, y: height / 2 - 30).Style = FontStyle.Bold;
        return paper;
    }

    // ---- controls

    static void Controls(SceneObject page)
    {
        const float width = 500, height = 232, right = 257, upper = 118, lower = -124;
        Buttons(Paper(page, "Buttons", width, height, -right, upper));
        Settings(Paper(page, "Switches and sliders", width, height, right, upper));
        Inputs(Paper(page, "Input and progress", width, height, -right, lower));
        Choice(Paper(page, "One of many", width, height, right, lower));
    }

    static void Buttons(SceneObject paper)
    {
        var looks = new StateLooks();
        foreach (var (i, (state, text)) in Each<(ControlState, string)>((ControlState.Normal, "Play"), (ControlState.Hovered, "Hover"), (ControlState.Pressed, "Press"), (ControlState.Disabled, "Off")))
        {
            var button = paper.WordButton(text, 112, 56, -174 + i * 116, 26);
            button.Interactable = state != ControlState.Disabled;
            // The others look so without being so.
            if (state is ControlState.Hovered or ControlState.Pressed)
                button.Looks = new() { Normal = looks.TintOf(state), Hovered = looks.TintOf(state) };
        }
        paper.WordButton("Buy", 170, 76, -140, -58, isOrange: true);
        paper.RoundButton(Art.Ui.ButtonBlue, Art.Ui.IconSoundOn, 76, 8, -56);
        paper.RoundButton(Art.Ui.ButtonRoom, null, 76, 94, -56);
        paper.RoundButton(Art.Ui.ButtonClose, null, 76, 180, -56);
    }

    static void Settings(SceneObject paper)
    {
        void Line(string text, float y) => paper.Label(text, 27, 160, 40, -130, y, TextAnchor.MiddleLeft);
        Line("Music", 34);
        paper.Switch(true, 160, 34);
        Line("Hints", -26);
        paper.Switch(false, 160, -26);
        Line("Volume", -84);
        paper.Slider(0.6f, 270, 80, -84);
    }

    static void Inputs(SceneObject paper)
    {
        paper.Input("Tamsin", "Your name", 218, -118, 28);
        paper.Input("", "Your name", 218, 118, 28);
        var progress = paper.Progress(0.65f, 300, -77, -52);
        var value = paper.Slider(0.65f, 130, 162, -52);
        value.OnValueChanged.Bind(progress, nameof(Image.FillAmount));
    }

    static void Choice(SceneObject paper)
    {
        var row = paper.Box("Row", 450, 140, y: -22);
        row.Add(new HorizontalLayoutGroup { Spacing = 18, ChildAlignment = TextAnchor.MiddleCenter });
        var group = row.Add(new ToggleGroup { AllowSwitchOff = true });
        foreach (var (i, icon) in Each<Sprite>(Art.Ui.PreBombs, Art.Ui.PreRocket, Art.Ui.PreRainbow))
        {
            const float size = 124;
            var slot = row.Box("Slot", size, size);
            slot.Add(new Image(Art.Ui.SlotBooster));
            var mark = slot.Picture(Art.Ui.SlotChosen, size);
            slot.Picture(icon, 96);
            var tick = slot.Picture(Art.Ui.IconCheck, 48, 44, -42).SceneObject;
            tick.Active = i == 1;
            var toggle = slot.Add(new Toggle { Group = group, Mark = mark, IsOn = i == 1 });
            toggle.OnValueChanged.Bind(tick, nameof(SceneObject.Active));
        }
    }

    // ---- pictures

    static void Images(SceneObject page)
    {
        const float cellWidth = 196, cellHeight = 230, pictureSize = 130, pictureY = 18;
        var grid = page.Box("Grid", 1050, 500, y: -4);
        grid.Add(new GridLayoutGroup
        {
            CellSize = new(cellWidth, cellHeight),
            Spacing = new(10, 12),
            ChildAlignment = TextAnchor.MiddleCenter,
            Constraint = GridConstraint.FixedColumnCount,
            ConstraintCount = 5,
        });
        SceneObject Cell(string title)
        {
            var cell = grid.Box(title, cellWidth, cellHeight);
            cell.Add(new Image(Art.Ui.Paper));
            cell.Label(title, 22, 186, 30, y: -88);
            return cell;
        }
        Image Filled(string title, Sprite picture, FillMethod method, float amount)
        {
            var cell = Cell(title);
            cell.Picture(picture, pictureSize, y: pictureY).Color = Color.White.WithAlpha(0.25f);
            var image = cell.Picture(picture, pictureSize, y: pictureY);
            image.Type = ImageType.Filled;
            image.FillMethod = method;
            image.FillAmount = amount;
            return image;
        }

        Cell("Simple").Picture(Art.Ui.GiftLarge, pictureSize, y: pictureY);
        var kept = Cell("Aspect kept").Picture(Art.Ui.WindowHeader, 160, y: pictureY, height: 140);
        (kept.Type, kept.PreserveAspect) = (ImageType.Simple, true);
        Cell("Sliced").Picture(Art.Ui.Panel, 160, y: pictureY, height: 120).BorderScale = 0.6f;
        var tiled = Cell("Tiled").Picture(Art.Ui.ItemLeaf, 156, y: pictureY, height: 130);
        (tiled.Type, tiled.BorderScale) = (ImageType.Tiled, 0.41f);
        Filled("Filled upwards", Art.Ui.IconHeart, FillMethod.Vertical, 0.6f);
        Filled("Filled to the right", Art.Ui.IconStar, FillMethod.Horizontal, 0.5f);
        Filled("Filled round", Art.Ui.BoosterGlove, FillMethod.Radial360, 0.7f);
        Filled("A half turn", Art.Ui.IconCoin, FillMethod.Radial180, 0.66f);
        Filled("A quarter turn", Art.Ui.IconCrystal, FillMethod.Radial90, 0.5f);

        var masked = Cell("Masked");
        const float frameSize = 132;
        var hole = masked.Box("Mask", frameSize, frameSize, y: pictureY);
        hole.Add(new Mask { Shape = Art.Ui.FrameMask });
        hole.Picture(Art.Characters.PortraitTamsin, 126);
        masked.Picture(Art.Ui.Frame3, frameSize, y: pictureY);
    }

    // ---- texts

    static void Languages(SceneObject page)
    {
        (string Name, string Text)[] languages =
        [
            ("English", "The cat sleeps by the fire while you choose a new carpet."),
            ("Русский", "Кошка спит у камина, пока вы выбираете новый ковёр."),
            ("Deutsch", "Die Katze schläft am Kamin, während du einen Teppich aussuchst."),
            ("日本語", "新しいじゅうたんを選ぶあいだ、猫は暖炉のそばで眠っています。"),
            ("العربية", "تنام القطة بجانب المدفأة بينما تختار سجادة جديدة."),
        ];
        foreach (var (i, (name, text)) in languages.Index())
        {
            var card = Paper(page, name, 196, 240, -412 + i * 206, 114);
            card.Label(text, 22, 168, 180, y: -20);
        }

        var styles = page.Box("Styles", 1050, 210, y: -130);
        styles.Title("Level 25", 56, 250, 80, -390, 40);
        var gold = styles.Title("+500", 56, 200, 80, -150, 40, Color.Parse("#7A430A"));
        gold.Settings = gold.Settings with { TopColor = Color.Parse("#FFF0A0"), BottomColor = Color.Parse("#F7A812") };
        styles.Label("Tags: <b>bold</b>, <i>leaning</i>, <size=34>large</size> and <color=#DE1C2B>red</color>", 24, 300, 90, 115, 40);
        var fitted = styles.Label("As large as there is room for", 10, 220, 80, 390, 40);
        fitted.Settings = fitted.Settings with { BestFit = true, MinSize = 10, MaxSize = 60 };
        foreach (var (i, alignment) in Each<TextAnchor>(TextAnchor.UpperLeft, TextAnchor.MiddleCenter, TextAnchor.LowerRight))
        {
            var row = styles.Picture(Art.Ui.Row, 330, -343 + i * 343, -62, 84).SceneObject;
            row.Label(alignment switch { TextAnchor.UpperLeft => "Upper left", TextAnchor.MiddleCenter => "In the middle", _ => "Lower right" }, 22, 298, 64, alignment: alignment);
        }
    }

    // ---- lists

    static void Lists(SceneObject page)
    {
        League(page.Box("League", 474, 474, -274, -3));
        Rooms(page.Box("Rooms", 510, 474, 266, -3));
    }

    static void League(SceneObject area)
    {
        var view = area.FullBox("View");
        view.Add<Mask>();
        view.Add(new Image { Color = Color.Clear });
        var rows = view.Across("Rows", 0, edge: 1);
        rows.Add(new VerticalLayoutGroup { Spacing = 8, ChildWidth = ChildSizing.Fill });
        rows.Add(new SizeFitter(FitMode.Unconstrained, FitMode.PreferredSize));
        view.Add(new ScrollView { Content = rows.Rectangle, Bar = area.ScrollBar(474, 257) });
        Sprite[] places = [Art.Ui.Place1, Art.Ui.Place2, Art.Ui.Place3];
        foreach (var (i, name) in Each<string>("Rosa", "You", "Emil", "Ivy", "Björn", "Наталья", "はるか", "Oskar"))
        {
            var row = rows.Box(name, 100, 88);
            row.Add(new Image(name == "You" ? Art.Ui.RowOwn : Art.Ui.Row));
            if (i < places.Length)
                row.Picture(places[i], 66, 52).SceneObject.Hang(0, 0.5f);
            else
                row.Label($"{i + 1}", 30, 66, 50, 52).SceneObject.Hang(0, 0.5f);
            row.Label(name, 28, 220, 50, 210, alignment: TextAnchor.MiddleLeft).SceneObject.Hang(0, 0.5f);
            var score = row.Label($"{2140 - i * 155}", 28, 120, 50, -90, alignment: TextAnchor.MiddleRight);
            score.SceneObject.Hang(1, 0.5f);
            (score.Color, score.Style) = (Color.Parse("#0B6470"), FontStyle.Bold);
        }
    }

    /// <summary>Comes to rest with a card in the middle.</summary>
    static void Rooms(SceneObject area)
    {
        area.Label("Rooms", 30, 400, 40, y: 200).Style = FontStyle.Bold;
        var view = area.FullBox("View");
        view.Add<Mask>();
        view.Add(new Image { Color = Color.Clear });
        var cards = view.AddChild("Cards", new Rectangle(0, 330) { Pivot = new(0, 0.5f), AnchorMin = new(0, 0.5f), AnchorMax = new(0, 0.5f) });
        cards.Add(new HorizontalLayoutGroup { Spacing = 20, Padding = new(105, 105, 0, 0), ChildAlignment = TextAnchor.MiddleLeft });
        cards.Add(new SizeFitter(FitMode.PreferredSize, FitMode.Unconstrained));
        view.Add(new ScrollView { Content = cards.Rectangle, Horizontal = true, Vertical = false, SnapsToChildren = true });
        foreach (var (_, (name, wall, floor)) in Each<(string, Sprite, Sprite)>(
            ("Living room", Art.Rooms.LivingRoom.WallA, Art.Rooms.LivingRoom.FloorA), ("Fireside", Art.Rooms.LivingRoom.WallB, Art.Rooms.LivingRoom.FloorB),
            ("Kitchen", Art.Rooms.Kitchen.WallA, Art.Rooms.Kitchen.FloorA), ("Bistro", Art.Rooms.Kitchen.WallB, Art.Rooms.Kitchen.FloorB)))
        {
            var card = cards.Box(name, 300, 318);
            var hole = card.Box("Picture", 246, 176, 0, 46);
            hole.Add<Mask>();
            hole.Picture(wall, 392);
            hole.Picture(floor, 392);
            card.Add(new Image(Art.Ui.CardRoom));
            card.Label(name, 28, 260, 40, y: -82);
            card.WordButton("Visit", 130, 52, 0, -124);
        }
    }
}
