using System.Globalization;
using System.Numerics;
using Content.Board;
using Content.Levels;
using Engine;
using GameCore;
using SkiaSharp;

namespace Content;

/// <summary>
/// Draws a kind while it is hit, as a sheet of frames of its small level. A blast hits all its elements at once, as often as "--hits" says,
/// and the last one is filmed; with "--moves" a bot plays instead, and its last move is filmed; with "--gone" it plays until one of the
/// kind is used up. "--whole" shows the panels too.
/// </summary>
static class Film
{
    const string Usage = "film KIND FILE.png [--hits 1 | --moves 1 | --gone] [--frames 8] [--every 0.07] [--from 0] [--seed 1] [--whole]";

    public static void Run(string[] args)
    {
        if (args is not [var name, var file, .. var options] || Kind.All.FirstOrDefault(kind => kind.Name == name) is not { Level: not null } kind)
            throw new ArgumentException(Usage);
        float Option(string option, float usual) => Array.IndexOf(options, option) is >= 0 and var at
            ? float.Parse(options.ElementAtOrDefault(at + 1) ?? "", CultureInfo.InvariantCulture)
            : usual;

        EngineLog.Written += Look.TellErrors;
        var player = new ScenePlayer(kind.OwnLevel().Build(), (ulong)Option("--seed", 1));
        Action act = () => Blast(player, kind);
        if (options.Contains("--moves"))
            act = player.BeginBest;
        else if (options.Contains("--gone"))
            act = () => PlayUntilGone(player, kind);
        player.World.Run(1);
        for (var i = 1; i < Option("--moves", Option("--hits", 1)); i++)
        {
            act();
            player.World.Run(1);
            player.Settle(30);
            player.World.Run(1);
        }

        var (frames, cut) = ((int)Option("--frames", 8), options.Contains("--whole") ? SKRect.Create(1280, 720) : AroundBoard(player));
        var columns = Math.Min(frames, cut.Width > 800 ? 2 : 4);
        using var sheet = SKSurface.Create(new SKImageInfo((int)cut.Width * columns, (int)cut.Height * ((frames + columns - 1) / columns)));
        for (var frame = 0; frame < frames; frame++)
        {
            Draw(player.World, sheet.Canvas, cut, frame % columns, frame / columns);
            if (frame == 0)
            {
                act();
                player.World.Run(Option("--from", 0));
            }
            player.World.Run(Option("--every", 0.07f));
        }
        using var image = sheet.Snapshot();
        using var picture = Picture.Of(image);
        picture.Save(file);
    }

    static void Blast(ScenePlayer player, Kind kind)
    {
        var starters = player.Logic.CellsWith(kind.Type).ConvertAll(cell => new CollapseStarter(cell.coordinates, InteractionType.Bang, null, StarterType.Default));
        player.Table.StartTurn(new TurnScenario([]) { result = player.Logic.Collapse([.. starters]) });
    }

    static void PlayUntilGone(ScenePlayer player, Kind kind)
    {
        var isGone = false;
        player.Table.OnCollapseStart += collapse =>
            isGone |= collapse.Of(kind.Type).Exists(hit => hit.reaction == ReactionType.Destroy || hit.performed_attribute.durability < 1);
        while (!isGone && !player.IsOver)
        {
            player.BeginBest();
            while (!isGone && !player.IsAtRest && !player.IsOver)
                player.Step();
        }
    }

    static SKRect AroundBoard(ScenePlayer player)
    {
        var margin = new Vector3(-1, 1, 0) * player.Table.CellSize * 0.9f;
        var first = player.World.Camera.WorldToScreen(player.Table.ListedTable[0].Transform.Position + margin);
        var last = player.World.Camera.WorldToScreen(player.Table.ListedTable[^1].Transform.Position - margin);
        var height = player.World.ScreenSize.Y;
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
