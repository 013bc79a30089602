using Engine;

namespace Content.Events;

/// <summary>The kitten and its bowl.</summary>
static class KittenFigures
{
    public const string KittenPath = "Figures/Kitten", BowlPath = "Figures/KittenBowl", Meow = "meow";

    /// <summary>From the first helping to the last.</summary>
    public static Sprite[] Food => [Art.Kitten.Food1, Art.Kitten.Food2, Art.Kitten.Food3];

    /// <summary>The bowl's animations at rest, from empty to full.</summary>
    public static string[] Holding => [.. Enumerable.Range(0, Food.Length + 1).Select(count => $"holds {count}")];

    public static string[] Filling => [.. Enumerable.Range(1, Food.Length).Select(count => $"gets {count}")];

    /// <summary>Its bowl stands to its right.</summary>
    [Asset(KittenPath)]
    public static SkeletonData Kitten() => new SkeletonBuilder("Kitten", 210, 225)
        .Bone("feet", 105, 208).Bone("tail", 145, 192, "feet").Bone("shoulder", 116, 158, "feet").Bone("neck", 105, 140, "feet").Bone("lids", 105, 96, "neck")
        .Slot("tail", "tail").Slot("body", "feet").Slot("paw", "shoulder").Slot("head", "neck").Slot("eyes", "lids", "open").Slot("mouth", "neck", "")
        .Part("tail", Art.Kitten.Tail).Part("body", Art.Kitten.Body).Part("paw", Art.Kitten.Paw).Part("head", Art.Kitten.Head)
        .Part("eyes", Art.Kitten.Eyes, "open").Part("eyes", Art.Kitten.EyesShut, "shut").Part("mouth", Art.Kitten.Mouth, "open")
        .Animation("sit", 4, move => move.Live(4).Turn("neck", (0, 0), (1, 4), (3, -4), (4, 0)))
        .Animation("ask", 1.4f, move => move.Call(0.15f).Turn("neck", (0, 0), (0.35f, 10), (0.9f, 8), (1.4f, 0)))
        .Animation("wait", 8, move => move.Live(8).Call(0.6f).Turn("neck", (0, 0), (0.7f, 9), (1.6f, 0), (4, 0), (4.6f, -12), (6, -12), (6.6f, 0), (8, 0)))
        .Animation("beg", 8, move => move.Live(8).Call(0.8f)
            .Turn("shoulder", (0, 0), (0.5f, 0), (0.8f, 75), (1.05f, 50), (1.3f, 75), (1.7f, 0), (8, 0))
            .Turn("neck", (0, 0), (0.8f, 8), (2, 0), (5, -5), (8, 0)))
        .Animation("eat", 2.6f, move => move
            .Show("eyes", (0, "open"), (0.45f, "shut"))
            .Turn("feet", (0, 0), (0.45f, -10), (1.8f, -10), (2.2f, 0), (2.6f, 0))
            .MoveX("neck", (0, 0), (0.45f, 0.32f), (1.8f, 0.32f), (2.2f, 0), (2.6f, 0))
            .MoveY("neck", (0, 0), (0.45f, -0.1f), (0.65f, -0.24f), (0.85f, -0.1f), (1.05f, -0.24f), (1.25f, -0.1f), (1.45f, -0.24f), (1.8f, -0.1f), (2.2f, 0), (2.6f, 0))
            .Turn("neck", (0, 0), (0.45f, -18), (1.8f, -18), (2.2f, 6), (2.6f, 0))
            .Show("mouth", (0, ""), (0.5f, "open"), (0.7f, ""), (0.9f, "open"), (1.1f, ""), (1.3f, "open"), (1.5f, ""), (2.05f, "open"), (2.5f, ""))
            .Event(2.05f, Meow))
        .Animation("purr", 2, move => move
            .Show("eyes", (0, "shut"))
            .ScaleY("feet", (0, 1), (1, 1.03f), (2, 1))
            .Turn("neck", (0, 0), (0.5f, 7), (1.5f, -7), (2, 0))
            .Turn("tail", (0, 0), (0.5f, -14), (1.5f, 10), (2, 0)))
        .Blended(0.15f)
        .Build();

    [Asset(BowlPath)]
    public static SkeletonData Bowl()
    {
        var bowl = new SkeletonBuilder("Bowl", 128, 128).Bone("bowl", 64, 110);
        foreach (var (i, food) in Food.Index().Reverse())
        {
            var name = $"food {i}";
            bowl.Bone(name, 64, 60, "bowl").Slot(name, name, "").Part(name, food, "food");
        }
        bowl.Slot("bowl", "bowl").Part("bowl", Art.Kitten.Bowl);
        foreach (var (count, name) in Holding.Index())
            bowl.Animation(name, 0.01f, move => move.Hold(count));
        foreach (var (last, name) in Filling.Index())
            bowl.Animation(name, 0.7f, move => move.Hold(last + 1)
                .MoveY($"food {last}", (0, 0.9f), (0.28f, 0), (0.38f, 0.08f), (0.48f, 0))
                .Fade($"food {last}", (0, 0), (0.12f, 1))
                .ScaleY("bowl", (0, 1), (0.26f, 1), (0.34f, 0.9f), (0.5f, 1.03f), (0.7f, 1)));
        return bowl.Build();
    }

    static SkeletonBuilder.Movement Hold(this SkeletonBuilder.Movement move, int count) =>
        Enumerable.Range(0, count).Aggregate(move, (bowl, i) => bowl.Show($"food {i}", (0, "food")));

    static SkeletonBuilder.Movement Live(this SkeletonBuilder.Movement move, float seconds) => move
        .ScaleY("feet", (0, 1), (seconds / 2, 1.025f), (seconds, 1))
        .Turn("tail", (0, 0), (seconds / 4, -12), (seconds * 3 / 4, 8), (seconds, 0))
        .ScaleY("lids", (0, 1), (2.6f, 1), (2.68f, 0.1f), (2.78f, 1), (seconds, 1));

    static SkeletonBuilder.Movement Call(this SkeletonBuilder.Movement move, float time) =>
        move.Show("mouth", (0, ""), (time, "open"), (time + 0.5f, "")).Event(time, Meow);
}
