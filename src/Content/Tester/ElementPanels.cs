/*
 * Adds two rows of toggles to a level's screen and hands them to its table, one for power-ups and
 * one for gems. AddTo pairs board elements with their pictures, Row lays the pairs out in a line,
 * and Choice builds the single toggle.
 */
using Content.Level;
using Engine;
using Game.Tester;
using GameCore;
using static Art.Board;
using Attribute = GameCore.Attribute;

namespace Content.Tester;

/// <summary>Two rows in the corner of a level, from which a tester puts power-ups and gems on the board.</summary>
static class ElementPanels
{
    const float Size = 44;

    public static void AddTo(LevelScene level)
    {
        // The order matters: Each turns a picture's place into the element's subtype.
        Sprite[] powers = [Power1Petard, Power2Bomb, Power3Rocket, Power4Nuke], gems = [GemRed, GemGreen, GemBlue, GemYellow, GemOrange, GemMagenta];
        // Both rows share this group, so choosing a gem lets go of a chosen power-up. Switching
        // off is allowed, so that nothing need be chosen.
        var oneChoice = level.Screen.Add(new ToggleGroup { AllowSwitchOff = true });
        level.Table.m_TestingBoosterPanel = Row(level.Screen, oneChoice, y: 76, [.. Each(AttributeType.BangPowerup, powers), (new(AttributeType.Rainbow), Power5Rainbow)]);
        level.Table.m_TestingGemsPanel = Row(level.Screen, oneChoice, y: 30, Each(AttributeType.PureColor, gems));
    }

    /// <summary>
    /// Power3Rocket, third in its list, becomes a BangPowerup of subtype 2.
    /// </summary>
    static (Attribute, Sprite)[] Each(AttributeType kind, Sprite[] bySubtype) => [.. bySubtype.Select((picture, subtype) => (new Attribute(kind, 1, subtype), picture))];

    static TestingBoostersPanel Row(SceneObject screen, ToggleGroup group, float y, (Attribute Element, Sprite Picture)[] choices)
    {
        // Keeps the right edge 8 from the screen's edge whatever the number of choices: five take
        // 220 and are centred at -118, six take 264 and are centred at -140.
        var row = screen.Line(choices.Length * Size, Size, -8 - choices.Length * Size / 2, y, spacing: 0).Hang(1, 0);
        // Both arrays come from the same choices, so an element and its toggle have the same
        // index.
        return row.Add(new TestingBoostersPanel
        {
            m_Attributes = Array.ConvertAll(choices, choice => choice.Element),
            m_Toggles = Array.ConvertAll(choices, choice => Choice(row, group, $"{choice.Element}", choice.Picture)),
        });
    }

    static Toggle Choice(SceneObject row, ToggleGroup group, string name, Sprite picture)
    {
        var slot = row.Icon(Art.Ui.SlotBooster, Size);
        (slot.Name, slot.CatchesPointer) = (name, true);
        // Added before the picture, so that the mark lies behind it.
        var chosen = slot.SceneObject.Icon(Art.Ui.SlotChosen, Size);
        slot.SceneObject.Icon(picture, Size * 0.74f);
        return slot.SceneObject.Add(new Toggle { Mark = chosen, Group = group });
    }
}
