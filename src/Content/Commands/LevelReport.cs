using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Engine;

namespace Content.Levels;

/// <summary>Lets the bot play the levels on all cores, and tells how often it wins each. The floors of the tower follow the last level.</summary>
/// <remarks>
/// <c>--random</c> adds so many games of a player who moves at random. <c>--tune</c> plays with moves to spare, and says how many each
/// level should have. With <c>--skill</c> the bot finds its move only that often, from 0 to 1, and else makes any: so the walls for weak
/// players show. The bands don't hold for them. Only a game that goes wrong makes the command fail: a rate is a matter of chance.
/// </remarks>
sealed class LevelReport
{
    const string Usage = "levels [--seed N] [--games N] [--random N] [--skill P] [--cores N] [--tune] [FROM TO | LEVEL,LEVEL,...]";

    const int MovesToSpare = 45, GamesOfSession = 25, FirstOfSkill = 20, MostFaultsTold = 30;
    const float AtRandom = 0;

    int seed = 1, games = 100, randomGames, cores = Environment.ProcessorCount;
    float skill = 1;
    bool tunes;
    IEnumerable<Course> courses = Course.All;

    public static void Run(string[] args)
    {
        if (args is [Playtester.Option])
            Playtester.Serve();
        else
            new LevelReport(args).Run();
    }

    LevelReport(string[] args)
    {
        while (args.Length > 0)
        {
            var taken = 2;
            switch (args)
            {
                case ["--seed", var number, ..]:
                    seed = Number(number);
                    break;
                case ["--games", var number, ..]:
                    games = Number(number);
                    break;
                case ["--random", var number, ..]:
                    randomGames = Number(number);
                    break;
                case ["--skill", var part, ..]:
                    skill = Skill(part);
                    break;
                case ["--cores", var number, ..]:
                    cores = Number(number);
                    break;
                case ["--tune", ..]:
                    (tunes, taken) = (true, 1);
                    break;
                case [var from, var to]:
                    courses = Course.All.Take((Number(from) - 1)..Number(to));
                    break;
                case [var list]:
                    (courses, taken) = (Course.All.IntersectBy(list.Split(',').Select(Number), course => course.Place), 1);
                    break;
                default:
                    throw new ArgumentException(Usage);
            }
            args = args[taken..];
        }
        if (!courses.Any())
            throw new ArgumentException($"The levels are 1 to {Course.All.Count}.");
    }

    static int Number(string text) => int.TryParse(text, out var number) && number > 0 ? number : throw new ArgumentException(Usage);

    public static float Skill(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var skill) && skill is > 0 and <= 1
        ? skill
        : throw new ArgumentException($"A skill is more than 0 and at most 1, not {text}.");

    void Run()
    {
        var watch = Stopwatch.StartNew();
        var sessions = courses.SelectMany(course => Sessions(course, games, skill).Concat(Sessions(course, randomGames, AtRandom))).ToList();
        var played = Start(sessions);
        var measures = new List<Measure>();
        foreach (var course in courses)
        {
            measures.Add(new(course, Outcomes(course, skill), Outcomes(course, AtRandom)));
            Console.WriteLine($"[{measures.Count,3}/{courses.Count()}] {Line(measures[^1])}");
        }
        Conclude(measures, watch.Elapsed);

        Outcome[] Outcomes(Course course, float skill) =>
            [.. sessions.Where(session => session.Place == course.Place && session.Skill == skill).SelectMany(session => played[session].Task.Result)];
    }

    /// <summary>No two games share a seed, whatever their level and their run's seed.</summary>
    IEnumerable<Session> Sessions(Course course, int count, float skill) =>
        from some in Enumerable.Range(0, count).Chunk(GamesOfSession)
        let first = ((ulong)seed * 1000 + (ulong)course.Place) * 100_000 + (ulong)some[0]
        select new Session(course.Place, tunes && skill != AtRandom ? MovesToSpare : course.Level.Moves, first, some.Length, skill);

    Dictionary<Session, TaskCompletionSource<Outcome[]>> Start(List<Session> sessions)
    {
        var played = sessions.ToDictionary(session => session, _ => new TaskCompletionSource<Outcome[]>());
        var waiting = new ConcurrentQueue<Session>(sessions);
        for (var i = 0; i < Math.Min(cores, sessions.Count); i++)
            new Thread(Work) { IsBackground = true }.Start();
        return played;

        void Work()
        {
            using var tester = new Playtester();
            while (waiting.TryDequeue(out var session))
                try
                {
                    played[session].SetResult(tester.Play(session));
                }
                catch (IOException exception)
                {
                    played[session].SetException(exception);
                    return;
                }
        }
    }

    string Line(Measure measure)
    {
        var (course, band) = (measure.Course, measure.Course.Band);
        var line = $"{course.Name,-9} {band.Name,-9} {course.Level.Moves,2} moves: won {measure.Rate,3:0} % ({band.Least}-{band.Most})";
        if (randomGames > 0)
            line += $", at random {measure.RandomRate,3:0} %";
        if (measure.Games.Count(game => game.IsStuck) is > 0 and var stuck)
            line += $", {stuck} without a move";
        if (skill < 1)
            return line;
        if (!tunes)
            return measure.Miss > 0 ? $"{line}  OUTSIDE by {measure.Miss:0}" : line;

        var best = measure.BestMoves(MovesToSpare);
        var rate = Measure.RateOf(measure.Bot, best);
        var fault = band.Miss(rate) > 0 ? "no number of moves comes into its band"
            : best < Course.FewestMoves ? $"fewer than {Course.FewestMoves} moves are no game"
            : best > Course.MostMoves ? $"more than {Course.MostMoves} moves are too long a game"
            : null;
        var fits = fault is null || band.Miss(rate) == 0 && course.Place <= Course.LastLesson;
        return $"{line}; {best} moves give {rate:0} %{(fits ? "" : $"  CHANGE ITS GOALS: {fault}")}";
    }

    void Conclude(List<Measure> measures, TimeSpan time)
    {
        var all = measures.SelectMany(measure => measure.Games).ToList();
        var picture = Path.GetFullPath(Path.Combine(ContentFolder.Path, "..", "levels.png"));
        WinCurve.Save(measures, picture);
        Console.WriteLine($"{all.Count} games in {time.TotalSeconds:0} s, {all.Count(game => game.IsStuck)} of them ended without a move. The curve: {picture}");
        if (randomGames > 0 && measures.FindAll(measure => measure.Course.Place >= FirstOfSkill) is { Count: > 0 } later)
            Console.WriteLine($"From level {FirstOfSkill} on the bot wins {later.Average(measure => measure.Rate):0} %, a random player {later.Average(measure => measure.RandomRate):0} %.");
        if (skill == 1)
            Console.WriteLine($"levels: {measures.Count(measure => measure.Miss == 0)} of {measures.Count} within their band");

        List<string> faults = [.. from measure in measures from game in measure.Games where game.Fault is not null select $"{measure.Course.Name}, {game.Fault}"];
        if (faults.Count > 0)
            throw new ContentException($"{faults.Count} games went wrong\n{string.Join('\n', faults.Take(MostFaultsTold))}");
    }
}
