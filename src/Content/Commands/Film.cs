/*
 * Plays the small level of one kind up to a chosen moment and draws what follows as a sheet of
 * frames. Run picks one of three acts: a blast on all elements of the kind, the bot's best move,
 * or play until one is used up. It repeats the act as often as needed to come to the last one,
 * which is begun between the first and second frame. The options are static, shared by the command
 * that declares them and by Run, which reads them.
 */
using System.CommandLine;
using System.Numerics;
using Content.Board;
using Content.Levels;
using Engine;
using GameCore;
using SkiaSharp;

namespace Content;

/// <summary>Draws a kind while it is hit, as a sheet of frames of its small level.</summary>
static class Film
{
    static readonly Option<int> hits = Options.Number("--hits", 1, "Blast all its elements so often, and film the last time.");
    static readonly Option<int?> moves = new("--moves") { Description = "Let the bot make so many moves instead, and film the last one." };
    static readonly Option<bool> gone = new("--gone") { Description = "Let the bot play until one of the kind is used up." };
    static readonly Option<int> frames = Options.Number("--frames", 8, "How many pictures the sheet has.");
    static readonly Option<float> every = Options.Seconds("--every", 0.07f, "Seconds between them.");
    static readonly Option<float> from = Options.Seconds("--from", 0, "Seconds that are left out at the beginning.");
    static readonly Option<int> seed = Options.Number("--seed", 1, "Lets all chance follow from it.");
    static readonly Option<bool> whole = new("--whole") { Description = "Show the panels, too." };

    public static Command Command()
    {
        var (name, file) = (new Argument<string>("KIND"), Options.PictureFile());
        var command = new Command("film", "Draws an element kind while it is hit, as a sheet of frames.") { name, file, hits, moves, gone, frames, every, from, seed, whole };
        command.SetAction(said => Run(said.GetRequiredValue(name), said.GetRequiredValue(file), said));
        return command;
    }

    static void Run(string name, string file, ParseResult said)
    {
        // OwnLevel is called below, so a kind without a level is turned away like an unknown name.
        if (Kind.All.FirstOrDefault(kind => kind.Name == name) is not { Level: not null } kind)
            throw new ArgumentException($"No kind with a level of its own is called {name}");
        EngineLog.Written += Look.TellErrors;
        var player = new ScenePlayer(kind.OwnLevel().Build(), (ulong)said.GetValue(seed));
        // If both are given, --moves wins over --gone. Without either, the blast is used.
        Action act = () => Blast(player, kind);
        if (said.GetValue(moves) is not null)
            act = player.BeginBest;
        else if (said.GetValue(gone))
            act = () => PlayUntilGone(player, kind);
        player.World.Run(1);
        // Counts from 1 because the last act is left for the film: --hits 3 blasts twice here. The
        // board settles after each, so that the next act begins at rest.
        for (var i = 1; i < (said.GetValue(moves) ?? said.GetValue(hits)); i++)
        {
            act();
            player.World.Run(1);
            player.Settle(30);
            player.World.Run(1);
        }

        var (count, cut) = (said.GetValue(frames), said.GetValue(whole) ? SKRect.Create(1280, 720) : AroundBoard(player));
        // Wide cuts get two columns and others four, but no more than there are frames. Eight
        // frames around a narrow board make 4 columns and (8 + 3) / 4 = 2 rows.
        var columns = Math.Min(count, cut.Width > 800 ? 2 : 4);
        using var sheet = SKSurface.Create(new SKImageInfo((int)cut.Width * columns, (int)cut.Height * ((count + columns - 1) / columns)));
        for (var frame = 0; frame < count; frame++)
        {
            Draw(player.World, sheet.Canvas, cut, frame % columns, frame / columns);
            // Frame 0 shows the board before the act. Frame 1 follows it by --from plus --every,
            // and each later one by --every more.
            if (frame == 0)
            {
                act();
                player.World.Run(said.GetValue(from));
            }
            player.World.Run(said.GetValue(every));
        }
        using var image = sheet.Snapshot();
        using var picture = Picture.Of(image);
        picture.Save(file);
    }

    static void Blast(ScenePlayer player, Kind kind)
    {
        // All cells that hold the kind start one collapse together, so a single act hits each of
        // them.
        var starters = player.Logic.CellsWith(kind.Type).ConvertAll(cell => new CollapseStarter(cell.coordinates, InteractionType.Bang, null, StarterType.Default));
        player.Table.StartTurn(new TurnScenario([]) { result = player.Logic.Collapse([.. starters]) });
    }

    static void PlayUntilGone(ScenePlayer player, Kind kind)
    {
        var isGone = false;
        // A hit counts if it destroys the element or leaves it a durability below 1.
        player.Table.OnCollapseStart += collapse =>
            isGone |= collapse.Of(kind.Type).Exists(hit => hit.reaction == ReactionType.Destroy || hit.performed_attribute.durability < 1);
        while (!isGone && !player.IsOver)
        {
            player.BeginBest();
            // Steps singly and stops as soon as one is gone, in the middle of the move, so that
            // the film catches what follows. A game that ends first stops the loop, too.
            while (!isGone && !player.IsAtRest && !player.IsOver)
                player.Step();
        }
    }

    static SKRect AroundBoard(ScenePlayer player)
    {
        // Reaches 0.9 of a cell outwards from the positions of the first and last cells, which are
        // taken for the upper left and lower right corners of the board.
        var margin = new Vector3(-1, 1, 0) * player.Table.CellSize * 0.9f;
        var first = player.World.Camera.WorldToScreen(player.Table.ListedTable[0].Transform.Position + margin);
        var last = player.World.Camera.WorldToScreen(player.Table.ListedTable[^1].Transform.Position - margin);
        var height = player.World.ScreenSize.Y;
        // The camera counts y from the bottom and the canvas from the top: on a screen 720 high,
        // 600 becomes 120.
        return SKRectI.Round(new SKRect(first.X, height - first.Y, last.X, height - last.Y));
    }

    static void Draw(World world, SKCanvas sheet, SKRect cut, int column, int row)
    {
        using var frame = SKSurface.Create(new SKImageInfo((int)world.ScreenSize.X, (int)world.ScreenSize.Y));
        world.Draw(frame.Canvas);
        using var image = frame.Snapshot(SKRectI.Round(cut));
        sheet.DrawImage(image, column * cut.Width, row * cut.Height, SKSamplingOptions.Default);
    }
}
