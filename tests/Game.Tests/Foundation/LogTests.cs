using System.Globalization;
using Content;
using Engine;
using Meta.Core;
using OvellPlugins;
using OvellPlugins.Systems;

namespace Game.Tests.Foundation;

public class LogTests
{
    class Shop : global::Meta.Core.IVersionDependent, OvellPlugins.IVersionDependent
    {
        public string Signature => "Shop";
        public Version TargetVersion => new(1, 4);
        public Version TargetVesion => TargetVersion;
        public Version AppVersion => new(1, 3);
        public bool ValidateVersion() => false;
        public override string ToString() => "Shop";
    }

    readonly World world = new();

    [Theory]
    [InlineData(LogLevel.Verbose, "Log: [Shop]: open", "Warning: [Shop]: slow", "Error: [Shop]: shut")]
    [InlineData(LogLevel.Warn, "Warning: [Shop]: slow", "Error: [Shop]: shut")]
    [InlineData(LogLevel.Assert)]
    public void Signed_lines_are_written_from_a_level_on(LogLevel level, params string[] written)
    {
        using var log = new LogLines();
        Logger.Init(new LoggerSettings { logLevel = level });
        var shop = new Shop();
        shop.Log("open");
        shop.LogWarning("slow");
        shop.LogException(new InvalidOperationException("shut"));
        Assert.Equal(written, log);
    }

    [Fact]
    public void The_days_file_gets_what_was_kept_when_the_game_is_paused()
    {
        // Its own calendar counts other years.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("th-TH");
        world.Create("log").Add(new LoggerManager { m_LogsCapacity = 2, m_WriteLogOnApplicationPause = true });
        for (var i = 1; i <= 4; i++)
            EngineLog.Info($"line {i}");
        world.SetPaused(true);
        world.SetPaused(false);

        var today = world.Time.LocalNow.ToString("dd-MM-yyyy", CultureInfo.InvariantCulture);
        Assert.EndsWith($"logs.{today}.gd", Logger.actualLogPath);
        var lines = File.ReadAllLines(Logger.actualLogPath);
        Assert.Equal(["[Log]: line 2", "", "[Log]: line 3", "", "[Log]: line 4", ""], lines[..6]);
        var sessions = lines.Where(line => line.Contains("SESSION"));
        Assert.Equal([$"SESSION STOP:\t{today}", $"SESSION PLAY:\t{today}"], sessions.Select(line => string.Join(' ', line.Split(' ', 3)[..2])));
    }

    [Fact]
    public void A_game_under_another_calendar_logs_the_usual_years()
    {
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("th-TH");
        using var log = new LogLines();
        using var game = new HeadlessGame().Start();
        game.Run(3);
        var year = game.Clock.UtcNow.Year;
        Assert.Contains(log, line => line.Contains("Log event") && line.Contains($"/{year} "));
        Assert.DoesNotContain(log, line => line.Contains($"{year + 543}"));
    }

    [Fact]
    public void A_full_disk_costs_old_lines_but_no_more()
    {
        Logger.Init(new LoggerSettings { receiveLogs = true, autoWriteLog = true, logsCapacity = 2 });
        foreach (var line in "abcd")
            EngineLog.Info($"{line}");
        Assert.Equal(6, File.ReadAllLines(Logger.actualLogPath).Length);

        File.Delete(Logger.actualLogPath);
        Directory.CreateDirectory(Logger.actualLogPath);
        foreach (var line in "efgh")
            EngineLog.Info($"{line}");
        Directory.Delete(Logger.actualLogPath);
        Logger.WriteLog();
        Assert.Equal(["[Log]: f", "[Log]: g", "[Log]: h"], File.ReadAllLines(Logger.actualLogPath).Where(line => line != ""));
    }

    [Fact]
    public void Loggers_can_be_wrapped_in_prefixes_and_muted()
    {
        using var log = new LogLines();
        var logger = EngineLog.Logger.WithPrefix("[Asset Bundle Manager]: ").Mutable();
        logger.Log(LogSeverity.Warning, "slow");
        logger.Mute();
        logger.Log(LogSeverity.Log, "unheard");
        logger.LogException(new InvalidOperationException("broken"));
        logger.UnMute();
        logger.Log("back");
        Assert.Equal(["Warning: [Asset Bundle Manager]: slow", "Exception: broken", "Log: [Asset Bundle Manager]: back"], log);
    }

    [Fact]
    public void A_module_says_which_version_it_needs()
    {
        using var log = new LogLines();
        OvellLog.VersionMismatch(new Shop());
        var told = Assert.Single(log);
        new Shop().LogVersionMismatch();
        Assert.Equal([told, told], log);
        OvellLog.LogFormat(OvellLog.MessageType.Error, world.Create("channel"), "{0} failed", "request");
        Assert.Equal("Warning: Module [Shop] functionality is not available in [1.3] version of the application!The module requires [1.4] version of the application!", told);
        Assert.Equal("Error: request failed", log.Last());
    }
}
