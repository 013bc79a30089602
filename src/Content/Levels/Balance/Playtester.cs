using System.Diagnostics;
using System.Text.Json;

namespace Content.Levels;

/// <summary>So many games of one level, with the seeds from that one on.</summary>
sealed record Session(int Place, int Moves, ulong Seed, int Games, float Skill)
{
    public Outcome[] Play()
    {
        var level = Course.All[Place - 1].Build(Moves);
        return [.. Enumerable.Range(0, Games).Select(game => Outcome.Of(level, Seed + (ulong)game, Skill))];
    }
}

/// <summary>Another process of this program that plays what it is given: a process can run only one world at a time.</summary>
sealed class Playtester : IDisposable
{
    public const string Option = "--serve";

    readonly Process process;

    public Playtester()
    {
        var host = Environment.ProcessPath!;
        string[] program = Path.GetFileNameWithoutExtension(host) == "dotnet" ? [typeof(Playtester).Assembly.Location] : [];
        process = Process.Start(new ProcessStartInfo(host, [.. program, "levels", Option])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            // A game leaves a whole world behind: collecting seldom, and not beside the others' work, saves much of the time.
            Environment = { ["DOTNET_gcConcurrent"] = "0", ["DOTNET_GCgen0size"] = "8000000" },
        })!;
    }

    public Outcome[] Play(Session session)
    {
        process.StandardInput.WriteLine(JsonSerializer.Serialize(session));
        return JsonSerializer.Deserialize<Outcome[]>(process.StandardOutput.ReadLine() ?? throw new IOException($"The process that played {session} has ended."))!;
    }

    /// <summary>The other end: answers line by line, until no more come.</summary>
    public static void Serve()
    {
        while (Console.ReadLine() is { } line)
            Console.WriteLine(JsonSerializer.Serialize(JsonSerializer.Deserialize<Session>(line)!.Play()));
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        process.Dispose();
    }
}
