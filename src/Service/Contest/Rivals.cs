namespace Service;

/// <summary>Those whom the service plays itself. Nothing of them is kept: a room's seed tells who they are, and when each wins which level.</summary>
static class Rivals
{
    const int LeastPerLevel = 22, MostPerLevel = 58;

    /// <summary>The part of a room's time for which they have played when it opens.</summary>
    const double HeadStart = 0.12;

    static readonly string[] names =
    [
        "Agnes", "Amara", "Anouk", "Bashir", "Beatrix", "Bruno", "Carmen", "Cosmo", "Dalia", "Dmitri", "Edith", "Elif", "Emil", "Farida", "Felix", "Greta", "Hana",
        "Haruto", "Hugo", "Ilse", "Ines", "Ivo", "Jasper", "Juno", "Karim", "Kiko", "Lars", "Leila", "Lotte", "Mabel", "Marek", "Mateo", "Mei", "Milo", "Nadia",
        "Nico", "Noor", "Odile", "Olga", "Oskar", "Pablo", "Petra", "Priya", "Quentin", "Rafa", "Rosa", "Sami", "Sora", "Tariq", "Thea", "Ulla", "Vera", "Wren", "Yuki",
    ];

    static readonly string[] avatars = ["cat", "dog", "fox", "rabbit", "duck", "hedgehog", "frog", "cactus", "0_1", "1_1", "2_1", "3_1"];
    static readonly string[] frames = ["default", "default", "pearls", "daisies"];

    /// <summary>The keenest first.</summary>
    /// <param name="best">About what the keenest has in the end.</param>
    /// <param name="passed">How much of the room's time is over, 0 to 1.</param>
    public static IEnumerable<Standing> Of(int seed, int seats, int best, double passed)
    {
        var random = new Random(seed);
        var cast = names.ToArray();
        random.Shuffle(cast);
        for (var seat = 0; seat < seats; seat++)
        {
            var goal = best * Math.Pow(1 - (double)seat / seats, 2) * (0.9 + 0.2 * random.NextDouble());
            // Everybody in a room has earned their entry.
            var score = random.Next(2 * LeastPerLevel + 16, 2 * MostPerLevel - 16);
            var levels = 0;
            for (var final = score; final < goal;)
            {
                var points = random.Next(LeastPerLevel, MostPerLevel);
                var when = random.NextDouble() * (1 + HeadStart) - HeadStart;
                final += points;
                if (when > passed)
                    continue;
                score += points;
                levels++;
            }
            yield return new($"rival-{seat}", avatars[random.Next(avatars.Length)], frames[random.Next(frames.Length)], cast[seat], score, levels);
        }
    }
}
