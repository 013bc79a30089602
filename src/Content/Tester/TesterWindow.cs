/*
 * Builds the testers' window as one scrolling list of rows. First come blocks that step a value up
 * and down, then a switch for each entry of the table, and last two rows that control the tower
 * event. AddRow makes the rows for all three kinds, and AddBlock and AddTower fill theirs with
 * buttons bound to the component that does the work.
 */
using Engine;
using Game.Delivery;
using Game.Tester;
using Game.Ui;
using Testing.Extentions;
using Words = Texts.UiGeneral.Tester;

namespace Content.Tester;

/// <summary>The switches and values that the game reads from its testers.</summary>
static class TesterWindow
{
    /// <summary>
    /// Positions in a row count from its middle. Half of Width is 398, so content that ends at
    /// Right or begins at Left stays 44 inside the row.
    /// </summary>
    const float Width = 796, RowHeight = 70, Right = 354, Left = -Right, Key = 76;

    /// <summary>
    /// Pairs a caption with the key that the game's own code defines for the switch. A further
    /// switch needs only a further entry here.
    /// </summary>
    static readonly (TextKey Name, string Key)[] switches =
    [
        (Words.FastBuy, Utils.FastBuy), (Words.AutoSkin, Utils.AutoSkin), (Words.SkipSparks, Utils.SkipFurnitureSparks),
        (Words.SkipDialogs, Utils.SkipDialogs), (Words.SkipAdverts, Utils.SkipAdverts), (Words.BoostersPanel, TestingBoostersPanel.Switch),
        (Words.LocalTime, Utils.LocalTime), (Words.LocalData, Utils.LocalData),
        (Words.TestingDirectory, Utils.TestingDirectory), (Words.QuickNotifications, Utils.QuickNotifications),
    ];

    [Asset(TestingWizard.Path)]
    public static SceneObject Make()
    {
        var frame = Frame.Of<DirectionWindow>(Words.Title, Width + 2 * Frame.Margin, 600);
        var rows = frame.Body.List(Width, frame.Top - frame.Bottom, y: (frame.Top + frame.Bottom) / 2).Rows();
        rows.AddBlock<TestingLanguageBlock>(Words.Language, ("<", -1), (">", 1));
        rows.AddBlock<TestingLevelBlock>(Words.Level, ("-10", -10), ("-1", -1), ("+1", 1), ("+10", 10));
        rows.AddBlock<TestingTimeBlock>(Words.Clock, ("0", 0), ("-1", -1), ("+1", 1), ("+24", 24));
        rows.AddBlock<TestingGemSizeBlock>(Words.GemSize, ("-", -1), ("+", 1));
        foreach (var (name, key) in switches)
        {
            var row = rows.AddRow(name, 560);
            row.Add(new TestingToggle { m_Key = key, m_Toggle = row.Switch(isOn: false, Right - 56, 2) });
        }
        AddTower(rows);
        return frame.Root;
    }

    /// <summary>
    /// Adds a row, with its name at the left if there is one. The label is placed by its centre, so
    /// half of its width is added to Left to make all names begin at the same place. Without a name
    /// the row comes back empty, and the width is ignored.
    /// </summary>
    static SceneObject AddRow(this SceneObject rows, LocalizedString? name, float nameWidth = 0)
    {
        var row = rows.AddChild(Kit.Row(Width, RowHeight));
        if (name is null)
            return row;
        row.Name = name.Key;
        row.Label(name, TypeSize.Body, nameWidth, 46, Left + nameWidth / 2, 2, TextAnchor.MiddleLeft);
        return row;
    }

    static void AddBlock<T>(this SceneObject rows, LocalizedString name, params (string Sign, int Steps)[] keys) where T : TestingBlock, new()
    {
        // The name has to end before the value begins. Four keys start at 50, so the value reaches
        // from -170 to 40 and a name of 180 ends at -174. Two keys start at 202, the value begins
        // at -18, and a name of 320 ends at -34.
        var row = rows.AddRow(name, keys.Length > 2 ? 180 : 320);
        var firstKey = Right - keys.Length * Key;
        var block = row.Add(new T { m_Value = row.Label("", TypeSize.Body, 210, 46, firstKey - 115, 2, TextAnchor.MiddleRight).Bold(Kit.Teal) });
        // Half a key is added to reach the middle of each place. Keys that step down are orange,
        // and so is the clock's "0", whose step is zero.
        foreach (var (i, (sign, steps)) in keys.Index())
            row.WordButton(sign, Key - 4, 50, firstKey + (i + 0.5f) * Key, 2, isOrange: steps <= 0).OnClick.Bind(block.Move, steps);
    }

    static void AddTower(SceneObject rows)
    {
        var (upper, lower) = (rows.AddRow(Words.Tower, 260), rows.AddRow(null));
        // The component sits on the list because it governs both rows. It has to exist before the
        // buttons below can be bound to its methods.
        var tower = rows.Add(new TestingTowerOfChampionsEventDataBehaviour { m_Rows = [upper, lower], m_Floor = upper.Input("", "", 130, 50, 2) });
        upper.Button(Words.SetFloor, Role.Main, 220, 52, Right - 110, 2).OnClick.Bind(tower.SetFloor);
        (TextKey, Action)[] actions = [(Words.Start, tower.Start), (Words.Restart, tower.Restart), (Words.Complete, tower.Complete), (Words.Minute, tower.ResetTimer), (Words.Log, tower.Debug)];
        // Subtracting 2 centres the five buttons: they stand at -288, -144, 0, 144 and 288, with 4
        // between neighbours. Another number of actions needs another offset.
        foreach (var (i, (name, act)) in actions.Index())
            lower.Button(name, Role.Quiet, 140, 50, (i - 2) * 144, 2).OnClick.Bind(act);
    }
}
