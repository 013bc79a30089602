/*
 * Plays a level through ScenePlayer with random moves, taps and boosters, and compares the views
 * on screen with the cells of the rules and with the goals. Enter comes first: it makes a fresh
 * world and player and resets the counts. Count may follow, then PlayCalmly or PlayQuickly, which
 * both end in AssertSettled. Event handlers run in the midst of play and note what they see in
 * turns, expected, stakes and shuffleFault; the assertions read these later. Check adds the turn
 * and the level's label to a failure.
 */
using System.Numerics;
using Content.Board;
using Content.Events;
using Content.Levels;
using DataManagement;
using Engine;
using Game.Events;
using GameCore;

namespace Game.Tests.Board;

/// <summary>Plays levels in the real scene and watches that screen, rules and goals agree, and that no error is logged.</summary>
sealed class BoardWatch : IDisposable
{
    /// <summary>
    /// Both are seconds of game time. AssertSettled steps by 0.1 s and so allows ten frames for
    /// each: 600 for a turn, 2400 once the level is finished.
    /// </summary>
    const float LongestTurn = 60, LongestShow = 240;

    static readonly Point[] sides = [Point.Up, Point.Right, Point.Down, Point.Left];

    readonly LogLines log = [];
    /// <summary>
    /// The values are nullable so that a goal that was not passed to Count reads as null rather
    /// than 0, and AssertSettled can tell the two apart.
    /// </summary>
    readonly Dictionary<AttributeType, int?> expected = [];
    string where;
    /// <summary>
    /// Counts from Enter on, over all calls to the play methods, because the handler of OnTurnStart
    /// raises it and Enter alone resets it.
    /// </summary>
    int turns;

    public ScenePlayer Player { get; private set; }

    public void Dispose() => log.Dispose();

    /// <param name="where">Is said with every failure.</param>
    /// <param name="isGifted">The player comes with a win streak's bonus and all boosters.</param>
    public ScenePlayer Enter(LevelData level, int seed, string where, bool isGifted = false)
    {
        // Comes before the label and the turn count change, so that an error left by the previous
        // level is reported under that level's label.
        AssertNoError();
        (this.where, turns) = (where, 0);
        expected.Clear();
        TestBoard.NewWorld();
        Assert.True(LevelCheck.FindFault(level) is null, $"{LevelCheck.FindFault(level)} {where}");
        // Frames last from 0.01 to 0.09 s, drawn from the world's own random numbers, so play
        // isn't tied to one frame rate.
        Player = new ScenePlayer(level, (ulong)seed, prepare: Prepare) { RunFrame = world => world.Step(world.Random.Range(0.01f, 0.09f)) };
        Player.Table.OnTurnStart += _ => turns++;
        return Player;

        // Takes the table from the current world, since Player is assigned only after the
        // constructor has returned.
        void Prepare()
        {
            if (isGifted)
                BringGifts();
            WatchShuffles(World.Current.Find<RealTable>());
        }
    }

    static void BringGifts()
    {
        var streak = DataManager<EventDataManager>.Data.GetEvent<WinStreakEventData>();
        // The bonus has a single stage, number 1, which is the streak set below, and it ends a
        // week after the world's present time, so it is still running.
        var bonus = new WinstreakEventInfo
        {
            Skin = WinStreak.Skin, m_EndDate = new DateTimeOffset(World.Current.Time.UtcNow.AddDays(7)).ToUnixTimeSeconds(),
            Stages = new() { [1] = new() { ["TwoBombs"] = 1, ["Rainbow"] = 1, ["Turns"] = 2 } },
        };
        World.Current.Find<WinStreakGameEventController>().m_Model.UpdateInfo(bonus);
        streak.Validate(bonus);
        streak.SetStreak(1);
        var boosters = Profile.Boosters;
        for (var id = 0; id < boosters.Length; id++)
        {
            // A stock of 99 of each; the status is true for the ids 0, 1 and 2 and false for the
            // rest.
            boosters.SetBoosterCount(id, 99);
            boosters.SetBoosterStatus(id, id < 3);
        }
    }

    // ---- shuffles

    /// <summary>What is wrong with a shuffle, or null.</summary>
    string shuffleFault;

    /// <summary>What the player had when the board was shuffled, until he moves again.</summary>
    string stakes;

    /// <summary>
    /// A shuffle must change neither the moves left nor the goals. What LookAtShuffle notes is
    /// compared at the next turn end, turn start or shuffle, whichever comes first.
    /// </summary>
    void WatchShuffles(RealTable table)
    {
        stakes = null;
        LevelFacts.BoardShuffled += () => LookAtShuffle(table.imagine);
        table.OnTurnEnd += AssertNothingGiven;
        table.OnTurnStart += _ => AssertNothingGiven();
    }

    /// <summary>
    /// Runs inside the game's event, so it stores a fault instead of failing; AssertNoError raises
    /// it later, and the first fault is kept. The stakes of an earlier shuffle are compared first,
    /// because the last line overwrites them. If no line of the log has "Rebuild", the index is -1,
    /// Skip drops nothing and the whole log is searched.
    /// </summary>
    void LookAtShuffle(ImagineTable table)
    {
        AssertNothingGiven();
        // The rules say when they find no place for a move, and when they can't break every match.
        var remarks = log.Skip(log.FindLastIndex(line => line.Contains("Rebuild"))).ToList();
        var hasMatch = HasMatch(table);
        var canMatch = remarks.Exists(line => line.Contains("A match is left"));
        if (hasMatch && !canMatch)
            shuffleFault ??= $"A shuffle leaves a match\n{table.Text()}";
        // A board with a match needs no move, as the match itself will change it.
        if (!hasMatch && !HasMove(table) && !remarks.Exists(line => line.Contains("Мало")))
            shuffleFault ??= $"A shuffle leaves no move\n{table.Text()}";
        // A match that is left may burst and rightly raise a goal, so nothing is noted then.
        stakes = canMatch ? null : Stakes();
    }

    /// <summary>
    /// Forgets the stakes after comparing, so one shuffle is judged once and the progress of later
    /// moves isn't blamed on it.
    /// </summary>
    void AssertNothingGiven()
    {
        if (stakes != null && stakes != Stakes())
            shuffleFault ??= $"A shuffle makes {stakes} {Stakes()}";
        stakes = null;
    }

    /// <summary>
    /// Written as text so that one comparison covers the moves and all goals, and the failure can
    /// quote it: 20 moves and goals at 3 and 0 give "[20 moves, 3, 0]".
    /// </summary>
    static string Stakes() =>
        $"[{LevelUIPanel.Instance.level_condition.Turns} moves, {string.Join(", ", LevelCondition.ConditionsCalculator.nodes.Select(goal => goal.Current))}]";

    // The rules' own search is what may be at fault.
    static bool HasMatch(ImagineTable table) => table.listed_table.Exists(cell => IsLine(cell, Direction.Right) || IsLine(cell, Direction.Down));

    /// <summary>
    /// Looks one way from the first of three cells. HasMatch starts at each cell towards the right
    /// and down, which finds every line, as each has a leftmost or topmost cell. A missing
    /// neighbour ends the line.
    /// </summary>
    static bool IsLine(ImagineCell cell, Direction side) =>
        cell.GetNeigbour(side) is { } next && next.GetNeigbour(side) is { } last && AreAlike(cell, next) && AreAlike(next, last);

    /// <summary>
    /// Both must have an open colour; otherwise two cells without one could pass as equal.
    /// </summary>
    static bool AreAlike(ImagineCell one, ImagineCell other) =>
        one.attribute_group.HasOpenColor && other.attribute_group.HasOpenColor && one.attribute_group.color == other.attribute_group.color;

    /// <summary>
    /// Right and down are enough, since a swap to the left or up is the same pair seen from the
    /// other cell.
    /// </summary>
    static bool HasMove(ImagineTable table) => table.listed_table.Exists(cell => Matches(cell, Direction.Right, table) || Matches(cell, Direction.Down, table));

    /// <summary>
    /// Tries the swap on the real rule table and undoes it, so the table must be swapped back
    /// before returning. HasMatch searches the whole board, so the answer means something only if
    /// there was no match before; LookAtShuffle makes sure of that.
    /// </summary>
    static bool Matches(ImagineCell cell, Direction side, ImagineTable table)
    {
        if (cell.GetNeigbour(side) is not { attribute_group.Movable: true } other || !cell.attribute_group.Movable)
            return false;
        TableCarcase.SwapColorAttributes(cell, other);
        var matches = HasMatch(table);
        TableCarcase.SwapColorAttributes(cell, other);
        return matches;
    }

    // ---- play

    /// <summary>Keeps its own count for the goals of these kinds.</summary>
    public void Count(List<Kind> kinds)
    {
        // Needs the player that Enter makes, and Enter would clear the counts. A kind without a
        // goal starts at 0.
        foreach (var kind in kinds)
        {
            // A match that the board begins with may be on its way to the goal.
            expected[kind.Type] = LevelCondition.ConditionsCalculator.nodes.Find(goal => goal.Condition.type == kind.Type)?.Current ?? 0;
            Player.Table.OnCollapseStart += collapse => expected[kind.Type] += kind.Progress(collapse);
        }
    }

    /// <summary>Waits for rest after each move; a booster strikes before every fifth.</summary>
    /// <returns>The turns that were played.</returns>
    public int PlayCalmly(int count)
    {
        for (var turn = 0; turn < count && !Player.IsOver; turn++)
        {
            // Turns 4, 9, 14 and so on, counted from 0. The booster must come to rest before it is
            // put away and the next move begins.
            if (turn % 5 == 4)
            {
                UseAnyBooster();
                AssertSettled();
                PutBoosterAway();
            }
            Player.BeginAny();
            Check(Player.Settle(LongestTurn) < LongestTurn, "The board doesn't come to rest");
            // When the game is over the closing show may still change the board, so the comparison
            // is left to AssertSettled, which waits for it.
            if (!Player.IsOver)
                AssertSameKinds();
        }
        return AssertSettled();
    }

    void UseAnyBooster()
    {
        // The upper bound is exclusive, hence the + 1 that lets Rake be drawn. Swap needs a second
        // tap, on a neighbour.
        var booster = Player.Table.SpecialAction = (SpecialActionType)Player.World.Random.Range((int)SpecialActionType.Hammer, (int)SpecialActionType.Rake + 1);
        var cell = AnyCell();
        Player.Tap(cell.coordinates);
        if (booster == SpecialActionType.Swap)
            Player.Tap(cell.Neighbours.First().coordinates);
    }

    /// <summary>Moves again as soon as the board takes a move, whatever still falls or bursts. The hand also slips, and takes boosters.</summary>
    /// <returns>The turns that were played.</returns>
    public int PlayQuickly(int count)
    {
        // A slip or a refused move starts no turn, so the tries are limited too: for 10 turns, at
        // most 300.
        for (var tries = 0; turns < count && tries < 30 * count && !Player.IsOver; tries++)
        {
            // Of 20 equal chances, one uses a booster, one puts it away, three tap a cell, five
            // drag, and ten make a move.
            switch (Player.World.Random.Range(0, 20))
            {
                case 0:
                    UseAnyBooster();
                    break;
                case 1:
                    PutBoosterAway();
                    break;
                case < 5:
                    Player.Tap(AnyCell().coordinates);
                    break;
                case < 10:
                    // Against edges, holes and blockers too.
                    Player.Drag(AnyCell().coordinates, sides[Player.World.Random.Range(0, sides.Length)]);
                    break;
                default:
                    Player.BeginAny();
                    break;
            }
            // Between 0 and 4 frames pass, so the next action can meet a board still in motion.
            for (var frames = Player.World.Random.Range(0, 5); frames > 0; frames--)
                Player.Step();
        }
        return AssertSettled();
    }

    ImagineCell AnyCell() => Player.Logic.listed_table[Player.World.Random.Range(0, Player.Logic.listed_table.Count)];

    /// <summary>The cell may have refused it.</summary>
    static void PutBoosterAway() => MainController.instance.Item_OnCancel();

    /// <summary>Lets everything come to its end, and looks closely.</summary>
    /// <returns>The turns that were played.</returns>
    public int AssertSettled()
    {
        var main = MainController.instance;
        // Rest means 35 quiet frames in a row, 3.5 s; one busy frame starts the count again,
        // because a pause between two falls can look like rest. A finished level counts as busy
        // until the game is finished too.
        for (var (frames, calm) = (0, 0); calm < 35; frames++)
        {
            Check(frames < 10 * (main.levelFinished ? LongestShow : LongestTurn), "The board doesn't come to rest");
            Player.World.Step(0.1f);
            calm = Player.Table.IsTurnPlaying || Player.Logic.IsBusyAnywhere() || main is { levelFinished: true, gameFinished: false } ? 0 : calm + 1;
        }
        AssertNoError();
        // A finished level is compared by kinds alone; the checks below are for a board still in
        // play.
        if (main.levelFinished)
        {
            AssertSameKinds();
            return turns;
        }
        Check(Player.Table.IsPlaying == Player.IsOver, "The board isn't the player's when it should be, or is when it shouldn't");

        // A tip or a selected cell could alter the views, and AssertSameLooks demands exact place
        // and scale, so both are ended and given three frames to fade.
        Player.Table.SetTipActive(false);
        Player.Table.DeselectCell();
        Player.World.Run(0.3f, 0.1f);
        Check(!Player.Logic.Collapsable(), "A match is left");
        AssertSameKinds();
        AssertSameLooks();
        foreach (var goal in LevelCondition.ConditionsCalculator.nodes.Cast<WinConditionView>())
        {
            // A goal without a count of its own is measured against itself, which leaves only the
            // number it shows to be tested.
            var meant = expected.GetValueOrDefault(goal.Condition.type) ?? goal.Current;
            Check(goal.Current == meant && goal.shown_progress == meant, $"The goal {goal.Condition.type} has {goal.Current} and shows {goal.shown_progress} for {meant}");
        }
        var charge = Player.Logic.RainbowSModule.Charge / Player.Logic.RainbowSModule.max_charge;
        var meter = RainbowIndicator.Instance.m_RinbowIndicatorEffect.FillingValue;
        Check(Math.Abs(charge - meter) < 0.01f, $"The meter shows {meter} for {charge}");
        Check(Player.Logic.StepResult().moves.Count == 0, "Something is left hanging");
        return turns;
    }

    // When the board of a won level fades, its bubbles burst.
    static bool IsWatched(AttributeType type) => Kind.Of(type).HasViewOnEachCell(type) && !(type == AttributeType.Glass && MainController.instance.levelFinished);

    /// <summary>
    /// Both lists are sorted, so order doesn't matter but number does: two elements of a type with
    /// one view fail.
    /// </summary>
    void AssertSameKinds()
    {
        AssertNoError();
        foreach (var cell in Player.Logic.listed_table)
        {
            var meant = cell.attribute_group.attributes.Select(element => element.type).Where(IsWatched).Order();
            var shown = Player.Table[cell.coordinates].Views.Select(view => view.Type).Where(IsWatched).Order();
            Check(meant.SequenceEqual(shown), $"{cell.coordinates} shows [{string.Join(", ", shown)}] for [{string.Join(", ", meant)}]");
        }
    }

    /// <summary>
    /// Call AssertSameKinds first. The text of a failure is built even when the check holds, and
    /// elements[0] throws if a view has no element of its type.
    /// </summary>
    void AssertSameLooks()
    {
        foreach (var cell in Player.Table.ListedTable)
            foreach (var view in cell.Views.Where(view => IsWatched(view.Type)))
            {
                var elements = Player.Logic[cell.coordinates].attribute_group.GetAttributes(element => element.type == view.Type);
                Check(view != null && view.SceneObject.ActiveInScene && elements.Any(element => Kind.Of(view.Type).Shows(view, element)),
                    $"{cell.coordinates} doesn't look like {view.Type} {elements[0].subtype} of durability {elements[0].durability}");
                var isInPlace = Vector3.Distance(view.Transform.Position, cell.Transform.Position) < 0.01f && Math.Abs(view.Transform.Scale.X - 1) < 0.01f;
                Check(StandsElsewhere(view) || isInPlace,
                    $"{cell.coordinates} shows {view.Type} at {view.Transform.Position - cell.Transform.Position} and scale {view.Transform.Scale.X}");
            }
        var listed = Player.Table.ListedTable.SelectMany(cell => cell.Views);
        // Inactive views are searched as well, so one that was hidden but belongs to no cell is
        // still found.
        var leftOver = Player.World.FindAll<RealAttribute>(inactiveToo: true).Except(listed).Where(view => IsWatched(view.Type));
        Check(!leftOver.Any(), $"Views are left over: {string.Join(", ", leftOver)}");
    }

    /// <summary>What takes several cells stands between them, and what catches at the edge beyond it.</summary>
    static bool StandsElsewhere(RealAttribute view) => view is LargeRealAttribute || view.Type is AttributeType.FallerCatcher or AttributeType.ButterflyCatcher;

    public void AssertNoError()
    {
        // A logged error goes before a shuffle's fault. Both are cleared before the check, so a
        // failure isn't reported twice.
        var error = log.Find(line => line.StartsWith("Error") || line.StartsWith("Exception"));
        error ??= shuffleFault;
        log.Clear();
        shuffleFault = null;
        Check(error == null, error);
    }

    void Check(bool holds, string otherwise) => Assert.True(holds, $"{otherwise}: turn {turns}, {where}");
}
