/*
 * Builds the jar's skeleton with six seats for fireflies and a resting animation for each number
 * of them from 0 to 6. Make goes through the seats to add bones and slots, then through Holding,
 * where a name's index is its number of fireflies, and has Hover fill each animation. The seats'
 * order decides which fill first.
 */
using Content.Board;
using Engine;

namespace Content;

/// <summary>The jar that holds fireflies: its lid tips open and lets one out.</summary>
static class Lantern
{
    /// <summary>More fireflies than these aren't shown.</summary>
    static readonly (float X, float Y)[] seats = [(84, 144), (44, 182), (46, 106), (86, 204), (88, 96), (42, 142)];

    /// <summary>The animations of the jar at rest, by the number of its fireflies.</summary>
    public static string[] Holding => [.. Enumerable.Range(0, seats.Length + 1).Select(count => count == 3 ? "glow" : $"glow {count}")];

    [Asset("Figures/Lantern")]
    public static SkeletonData Make()
    {
        var jar = new SkeletonBuilder("Lantern", 128, 256, Templates.PixelsPerUnit).Bone("jar", 64, 246).Bone("lid", 108, 66, "jar").Slot("back", "jar");
        foreach (var (seat, (x, y)) in seats.Index())
        {
            // The first three seats are filled from the start, as in "glow". The light's slot
            // comes before the firefly's own, so that it shines from behind.
            var (name, light, shown) = ($"seat {seat}", $"light {seat}", seat < 3 ? "firefly" : "");
            jar.Bone(name, x, y, "jar")
                .Slot(light, name, shown, isAdditive: true).Hang(light, Art.Goals.FireflyGlow, 0.95f, "firefly")
                .Slot(name, name, shown).Hang(name, Art.Goals.Firefly, 0.5f, "firefly");
        }
        jar.Slot("front", "jar").Slot("lid", "lid").Part("back", Art.Goals.LanternBack).Part("front", Art.Goals.LanternFront).Part("lid", Art.Goals.LanternLid);
        foreach (var (count, name) in Holding.Index())
            jar.Animation(name, 3, move => Hover(move, count));
        return jar
            .Animation("open", 0.8f, move => move
                .Turn("lid", (0, 0), (0.25f, -75), (0.5f, -70), (0.8f, 0))
                .ScaleY("jar", (0, 1), (0.1f, 0.95f), (0.25f, 1.04f), (0.4f, 1), (0.8f, 1))
                .Event(0.25f, "out"))
            .Build();
    }

    static void Hover(SkeletonBuilder.Movement move, int count)
    {
        for (var seat = 0; seat < seats.Length; seat++)
        {
            // Seats move in three rhythms, 0, 0.7 and 1.4, so neighbours don't hover in step. The
            // latest key, 2 + 1.4 / 3, is about 2.47 and stays below the length of 3.
            var (name, ahead) = ($"seat {seat}", seat % 3 * 0.7f);
            // Empty seats are keyed too, which clears a firefly that another animation showed.
            // Above three, all shrink to 0.8.
            var (size, shown) = (count > 3 ? 0.8f : 1, seat < count ? "firefly" : "");
            move.Show(name, (0, shown)).Show($"light {seat}", (0, shown)).Fade($"light {seat}", (0, 1), (0.8f + ahead, 0.45f), (3, 1))
                .ScaleX(name, (0, seats[seat].X < 64 ? -size : size)).ScaleY(name, (0, size))
                .MoveY(name, (0, 0), (0.5f + ahead / 2, 0.09f), (1.5f + ahead / 2, -0.07f), (3, 0))
                .MoveX(name, (0, 0), (0.8f, 0.05f - ahead / 20), (2.2f, ahead / 20 - 0.05f), (3, 0))
                .Turn(name, (0, 0), (0.7f + ahead / 2, 9), (2 + ahead / 3, -9), (3, 0));
        }
    }
}
