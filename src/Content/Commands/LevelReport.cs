/*
 * Plays many games of each level with a bot, and on demand with a random player, then prints how
 * often each level is won. Command reads the options and makes the LevelReport; under the hidden
 * option it only calls Playtester.Serve. Run cuts the games into sessions, and Start hands them to
 * threads that take them from one queue. What a session brought goes back through its
 * TaskCompletionSource, on which Run waits level by level. Conclude comes last, since it needs the
 * measures of all the levels.
 */
using System.Collections.Concurrent;
using System.CommandLine;
using System.Diagnostics;
using Engine;

namespace Content.Levels;

/// <summary>Lets the bot play the levels on all cores, and tells how often it wins each. Only a game that goes wrong makes it fail: a rate is a matter of chance.</summary>
sealed class LevelReport(IReadOnlyList<Course> courses, int seed, int games, int randomGames, int cores, float skill, bool tunes)
{
    /// <summary>
    /// While tuning, the bot gets MovesToSpare moves instead of the level's own, so that one set of
    /// games can tell how other numbers of moves would do. A session holds at most GamesOfSession
    /// games: 100 games of a level become 4 sessions, which several threads can share.
    /// </summary>
    const int MovesToSpare = 45, GamesOfSession = 25, FirstOfSkill = 20, MostFaultsTold = 30;
    const float AtRandom = 0;

    public static Command Command()
    {
        var seed = Options.Number("--seed", 1, "Other games.");
        var games = Options.Number("--games", 100, "How many games of each level.");
        var random = new Option<int>("--random") { Description = "Add so many games of a player who moves at random." };
        var skill = Options.Skill("The bot finds its move only that often, and else makes any. The bands don't hold for it.");
        var cores = Options.Number("--cores", Environment.ProcessorCount, "How many games at a time.");
        var tune = new Option<bool>("--tune") { Description = "Play with moves to spare, and say how many each level should have." };
        var serve = new Option<bool>(Playtester.Option) { Hidden = true };
        var levels = Options.Levels();
        var command = new Command("levels", "Lets a bot play levels, and holds its wins against each level's band.") { levels, seed, games, random, skill, cores, tune, serve };
        command.SetAction(said =>
        {
            if (said.GetValue(serve))
                Playtester.Serve();
            else
                new LevelReport(Options.LevelsIn(said, levels), said.GetValue(seed), said.GetValue(games), said.GetValue(random), said.GetValue(cores),
                    said.GetValue(skill) ?? 1, said.GetValue(tune)).Run();
        });
        return command;
    }

    /// <summary>
    /// Outcomes waits for a level's sessions, so the lines come in the order of the courses even
    /// when a later level is done sooner. It tells the bot's games from the random ones by
    /// comparing the skill exactly; that works because the option refuses a skill of 0, which is
    /// AtRandom.
    /// </summary>
    void Run()
    {
        var watch = Stopwatch.StartNew();
        var sessions = courses.SelectMany(course => Sessions(course, games, skill).Concat(Sessions(course, randomGames, AtRandom))).ToList();
        var played = Start(sessions);
        var measures = new List<Measure>();
        foreach (var course in courses)
        {
            measures.Add(new(course, Outcomes(course, skill), Outcomes(course, AtRandom)));
            Console.WriteLine($"[{measures.Count,3}/{courses.Count}] {Line(measures[^1])}");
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
        // Each session gets its promise before a thread starts. From then on the dictionary is
        // only read, and Run can wait for a session that no thread has taken yet.
        var played = sessions.ToDictionary(session => session, _ => new TaskCompletionSource<Outcome[]>());
        var waiting = new ConcurrentQueue<Session>(sessions);
        // With 8 cores and 3 sessions only 3 threads start. They are background threads, so they
        // don't keep the program alive once Run has failed.
        for (var i = 0; i < Math.Min(cores, sessions.Count); i++)
            new Thread(Work) { IsBackground = true }.Start();
        return played;

        void Work()
        {
            // Each thread keeps one Playtester for all the sessions that it takes, and disposes of
            // it when the queue is empty or a session fails.
            using var tester = new Playtester();
            while (waiting.TryDequeue(out var session))
                try
                {
                    played[session].SetResult(tester.Play(session));
                }
                catch (IOException exception)
                {
                    // The exception comes out in Run, where the session's Result is read. This
                    // thread then stops and leaves the rest of the queue to the others.
                    played[session].SetException(exception);
                    return;
                }
        }
    }

    string Line(Measure measure)
    {
        var (course, band) = (measure.Course, measure.Course.Band);
        var line = $"{course.Name,-9} {band.Name,-9} {course.Level.Moves,2} moves: won {measure.Rate,3:0.#} % ({band.Least}-{band.Most})";
        if (randomGames > 0)
            line += $", at random {measure.RandomRate,3:0} %";
        if (measure.Games.Count(game => game.IsStuck) is > 0 and var stuck)
            line += $", {stuck} without a move";
        // The bands are meant for a bot at full skill, so a weaker one is neither held against
        // them nor used for tuning.
        if (skill < 1)
            return line;
        if (measure.Miss > 0)
            line += $"  OUTSIDE by {measure.Miss:0.#}";
        if (!tunes)
            return line;

        // The number of moves is worked out from the bot's games alone. The first fault that
        // applies is told, and a rate outside the band comes before a number of moves that is too
        // small or too large.
        var best = measure.BestMoves(MovesToSpare);
        var rate = Measure.RateOf(measure.Bot, best);
        var fault = band.Miss(rate) > 0 ? "no number of moves comes into its band"
            : best < Course.FewestMoves ? $"fewer than {Course.FewestMoves} moves are no game"
            : best > Course.MostMoves ? $"more than {Course.MostMoves} moves are too long a game"
            : null;
        // Up to the last lesson a level may have fewer or more moves than the limits allow, as
        // long as its rate is in the band. A rate outside the band is excused nowhere.
        var fits = fault is null || band.Miss(rate) == 0 && course.Place <= Course.LastLesson;
        return $"{line}; {best} moves give {rate:0} %{(fits ? "" : $"  CHANGE ITS GOALS: {fault}")}";
    }

    void Conclude(List<Measure> measures, TimeSpan time)
    {
        var all = measures.SelectMany(measure => measure.Games).ToList();
        var picture = Path.GetFullPath(Path.Combine(ContentFolder.Path, "..", "levels.png"));
        WinCurve.Save(measures, picture);
        Console.WriteLine($"{all.Count} games in {time.TotalSeconds:0} s, {all.Count(game => game.IsStuck)} of them ended without a move. The curve: {picture}");
        // Average throws on an empty list, so this line is left out when none of the chosen levels
        // is at FirstOfSkill or later.
        if (randomGames > 0 && measures.FindAll(measure => measure.Course.Place >= FirstOfSkill) is { Count: > 0 } later)
            Console.WriteLine($"From level {FirstOfSkill} on the bot wins {later.Average(measure => measure.Rate):0} %, a random player {later.Average(measure => measure.RandomRate):0} %.");
        if (skill == 1)
            Console.WriteLine($"levels: {measures.Count(measure => measure.Miss == 0)} of {measures.Count} within their band");

        // Faults are thrown only after the curve and the summary are out, so those remain even
        // when games went wrong. The message gives the full count, but at most MostFaultsTold of
        // the faults.
        List<string> faults = [.. from measure in measures from game in measure.Games where game.Fault is not null select $"{measure.Course.Name}, {game.Fault}"];
        if (faults.Count > 0)
            throw new ContentException($"{faults.Count} games went wrong\n{string.Join('\n', faults.Take(MostFaultsTold))}");
    }
}
