/*
 * Checks how the game learns the time from a server, how long it relies on the answer, and how
 * durations and dates become text. A stepped clock, a scripted device and a local server replace
 * the real ones, so the tests decide the moment, the connection and the reply. Answer sets what
 * the server sends, and Ask steps the world until a time callback arrives. TimeHelper is static
 * and works with the world made last, so the constructor builds one before anything is asked.
 */
using System.Globalization;
using Engine;
using Game.Delivery;
using GlobalExtentions.TimeUtils;

namespace Game.Tests.Foundation;

public class TimeTests : IDisposable
{
    const long Moment = 1_700_000_000;

    readonly SteppedClock clock = new();
    readonly ScriptedDevice device = new();
    readonly World world;
    readonly LocalServer server = new();

    /// <summary>
    /// Field initializers run before this body, so the clock, the device and the server are ready
    /// to be handed to the world.
    /// </summary>
    public TimeTests()
    {
        world = new World(clock) { Web = server.Transport, Device = device };
        TranslationManager.AddFile("KEY,EN\ntime/minutes,m", "ui_general");
    }

    public void Dispose() => server.Dispose();

    void Answer(string answer) => server.Files["api/time"] = System.Text.Encoding.UTF8.GetBytes(answer);

    (DateTime Time, bool IsKnown) Ask(Action<Action<DateTime, bool>> ask)
    {
        (DateTime, bool)? answer = null;
        // Turns a callback into a return value. The answer stays null until the callback has run,
        // which also tells a failed reply from one that hasn't come yet.
        ask((time, isKnown) => answer = (time, isKnown));
        world.StepUntil(() => answer is not null, frame: 0);
        return answer.Value;
    }

    [Fact]
    public void The_servers_time_can_be_trusted_for_three_minutes_online()
    {
        Answer($$"""{"status":"0","error":"","data":{{Moment}}}""");
        // GetServerTime reports UTC and stores nothing, so the stored time is still unknown after
        // it. UpdateNetTime stores the answer and reports it in local time.
        Assert.False(TimeHelper.StoredNetTime(out _));

        var utc = DateTime.UnixEpoch.AddSeconds(Moment);
        Assert.Equal((utc, true), Ask(TimeHelper.GetServerTime));
        Assert.False(TimeHelper.StoredNetTime(out _));
        Assert.Equal((utc.ToLocalTime(), true), Ask(TimeHelper.UpdateNetTime));

        foreach (var (minutes, isFresh) in new[] { (0, true), (2.9, true), (3.1, false), (61, false) })
        {
            // Each offset is counted from the start of a new clock, so the steps don't add up.
            // After 3.1 minutes the stored value is still handed out, but the result is false.
            clock.UtcNow = new SteppedClock().UtcNow.AddMinutes(minutes);
            Assert.Equal(isFresh, TimeHelper.StoredNetTime(out var stored));
            Assert.Equal(utc.ToLocalTime(), stored);
        }
        // With the clock back at the start the answer would be fresh again, so being offline is
        // what makes the last check fail.
        clock.UtcNow = new SteppedClock().UtcNow;
        device.IsOnline = false;
        Assert.False(TimeHelper.StoredNetTime(out _));
    }

    /// <summary>
    /// The cases are a reported error, a missing time, a number of seconds beyond what DateTime can
    /// hold, a reply that isn't JSON, and null, for which no file is served.
    /// </summary>
    [Theory]
    [InlineData("""{"status":"500","error":"no clock","data":1700000000}""")]
    [InlineData("""{"status":"0","error":""}""")]
    [InlineData("""{"data":99999999999999}""")]
    [InlineData("<html>")]
    [InlineData(null)]
    public void A_bad_answer_never_counts_as_the_servers_time(string answer)
    {
        if (answer is not null)
            Answer(answer);
        using var log = new LogLines();
        Assert.Equal((default, false), Ask(TimeHelper.UpdateNetTime));
        Assert.False(TimeHelper.StoredNetTime(out _));
        Assert.Contains(log, line => line.StartsWith("Warning: TIME HELPER LOG: Can't get net time!"));

        // The loading operation must also end on such an answer, as Failed, and not wait forever.
        var operation = new NetTimeUpdateOperation();
        operation.Run();
        world.StepUntil(() => operation.IsDone);
        Assert.Equal(LoadingStatus.Failed, operation.Status);
    }

    [Fact]
    public void Only_testers_move_the_clock()
    {
        var now = TimeHelper.Now;
        // Without a tester offset the assignment has no effect and the switch still reads false.
        TimeHelper.UseLocalTimeAsNetTime = true;
        Assert.False(TimeHelper.UseLocalTimeAsNetTime);

        TimeHelper.TesterOffset = () => TimeSpan.FromHours(1);
        Assert.Equal(now.AddHours(1), TimeHelper.Now);
        TimeHelper.UseLocalTimeAsNetTime = true;
        Assert.True(TimeHelper.StoredNetTime(out var time));
        Assert.Equal(TimeHelper.Now, time);

        // Once the offset is null again the switch reads false, though nobody has turned it off.
        TimeHelper.TesterOffset = () => null;
        Assert.False(TimeHelper.UseLocalTimeAsNetTime);
    }

    [Fact]
    public void A_page_tells_the_time_beside_its_content()
    {
        var page = new NetworkTime();
        // Before the reply arrives the page falls back on the world's clock. Afterwards its time
        // is compared with the machine's real clock, with a minute allowed either way.
        Assert.Equal(clock.UtcNow, page.UTCTime);
        Ask(then => page.webRequest.Completed += _ => then(page.UTCTime, true));
        Assert.InRange(page.UTCTime, DateTime.UtcNow.AddMinutes(-1), DateTime.UtcNow.AddMinutes(1));
    }

    [Fact]
    public void Durations_are_written_in_several_ways()
    {
        const int hour = TimeHelper.ToSeconds.Hour, day = TimeHelper.ToSeconds.Day;
        var date = TimeHelper.ConvertToDate;
        // Hours and days appear once they are reached: 3725 seconds give 01:02:05.
        Assert.Equal(["01:05", "01:02:05", "1:00:00:05"], new[] { 65, hour + 125, day + 5 }.Select(date));

        // Parts that are zero are left out, so a day and 61 seconds shows no hours, and zero gives
        // an empty text.
        Assert.Equal(["1h", "1d 1m 1s", ""], new[] { hour, day + 61, 0 }.Select(seconds => TimeHelper.ConvertToDateLocalizeShort(seconds)));
        Assert.Equal("", TimeHelper.ConvertToDateLocalizeShort(59, hideSeconds: true));
        // Here the two largest units remain: 3700 seconds give 1h 1m and lose the 40 seconds. Zero
        // still gives a text.
        Assert.Equal(["1m 5s", "1h 1m", "1d 1h", "0m 0s"], new[] { 65, hour + 100, day + hour, 0 }.Select(TimeHelper.ConvertToDateLocalize));
        Assert.Equal(["00:59", "1h 00m", "1d 01h"], new[] { 59, hour, day + hour }.Select(TimeHelper.ToLocalizedString));
        // Halves round to the even second, so 2.5 gives 2 and 3.5 gives 4. The leading space is
        // part of the result.
        Assert.Equal([" 00:02", " 00:04", " 01h 00m", " 1d 00h"], new[] { 2.5, 3.5, hour, day }.Select(TimeHelper.FormateSeconds));
        // Hours go on past 24 and change to days at exactly two days.
        Assert.Equal([" 47:59:59", " 2d 00h"], new[] { 2.0 * day - 1, 2 * day }.Select(TimeHelper.FormatSecondsToHours));
        Assert.Equal(["00:59", "48:30:00", "2d 01h"], new[] { 59, 48.5 * hour, 49 * hour }.Select(new VelmTimeViewHandler().Handle));
        // The strings replace the unit labels and not the calculation: 49 hours are still 2 days
        // and 1 hour.
        Assert.Equal("2m 01s", new VelmTimeViewHandler { m_DaysString = TimeHelper.minString, m_HoursString = TimeHelper.secString }.Handle(49 * hour));
    }

    /// <summary>
    /// The character U+202F is a narrow space that doesn't break the line. English and Japanese
    /// have none between number and unit.
    /// </summary>
    [Theory]
    [InlineData("en", "13d 07h", "07h 05min")]
    [InlineData("ru", "13\u202Fд 07\u202Fч", "07\u202Fч 05\u202Fмин")]
    [InlineData("ja", "13日 07時間", "07時間 05分")]
    [InlineData("fr", "13\u202Fj 07\u202Fh", "07\u202Fh 05\u202Fmin")]
    [InlineData("de", "13\u202FT 07\u202Fh", "07\u202Fh 05\u202Fmin")]
    [InlineData("es", "13\u202Fd 07\u202Fh", "07\u202Fh 05\u202Fmin")]
    public void A_unit_stands_off_its_number_where_the_language_wants_it(string culture, string days, string hours)
    {
        Assert.SkipUnless(culture != "ja" || SystemFonts.Current.CanDraw("あ"), "needs a font with Japanese characters");
        // The world with the wanted culture is made before the translations are initialized, so
        // that they start with its language.
        _ = new World(clock) { Device = new ScriptedDevice { Culture = new(culture) } };
        TranslationManager.Initialize();
        // With 13 days added the minutes drop out of the text, since two units are shown.
        var left = TimeSpan.FromHours(7) + TimeSpan.FromMinutes(5);
        Assert.Equal([days, hours], new[] { left + TimeSpan.FromDays(13), left }.Select(time => TimeHelper.FormateSeconds(time.TotalSeconds).Trim()));
    }

    [Fact]
    public void Dates_are_read_as_they_were_written()
    {
        // This culture uses a different calendar by default, so text that followed the current
        // culture would show another year.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("ar-SA");
        var date = new DateTime(2027, 2, 3, 4, 5, 6);
        Assert.Equal("2027.02.03 04:05:06", date.DateToString());
        Assert.Equal(date, date.DateToString().StringToDate());
        Assert.False("2027-02-03".StringToDate(out _));
        // Here the day comes first, then the month, and there are no seconds.
        Assert.Equal(new DateTime(2027, 2, 3, 4, 5, 0), "03 02 2027 04:05".RemoteSettingsDateStringToDateTime());
        // The local date goes to a Unix time and back through UTC. It has whole seconds, so
        // nothing is lost on the way.
        Assert.Equal(date, date.DateTimeToUnixTimeStamp().UnixTimeStampToUtcDateTime().ToLocalTime());
        // A step without a known unit gives zero and doesn't throw.
        Assert.Equal(TimeSpan.Zero, 5.ToTimeSpan((TimeStep)7));
    }
}
