using System.Globalization;

namespace Service;

/// <summary>What is the same for everybody: the time, the country and the document of remote settings.</summary>
public sealed class RemoteSettings : Feature
{
    /// <summary>What the games have. A holiday that takes place in another room would be none.</summary>
    const int HolidayRooms = 1, KittensGifts = 3;

    /// <summary>Nobody is away for so long, and so nobody is welcomed back.</summary>
    const int MostDaysAway = 3650;

    readonly ServiceSettings settings;

    public RemoteSettings(ServiceSettings settings)
    {
        this.settings = settings;
        var document = settings["remote_settings"];
        if (document["bundle_version"].Text == "")
            throw document["bundle_version"].Mistake("must not be empty");
        document["welcom_back_delay"].Number(0, MostDaysAway);
        var levelsPay = document["game_rewards_info"]["rewards"];
        if (!levelsPay.Items.Any())
            throw levelsPay.Mistake("is empty: no level would pay anything");
        var special = document["special_event_info"];
        special["day_of_week"].Number(0, 6);
        special["duration_in_hours"].Number(1, 7 * 24);
        var kitten = document["feed_kitten_info"];
        foreach (var daily in (Setting[])[special, kitten])
            if (!TimeSpan.TryParseExact(daily["time_of_day"].Text, daily["timespan_format"].Text, CultureInfo.InvariantCulture, out _))
                throw daily["time_of_day"].Mistake("is not written as \"timespan_format\" says, such as \"09:00\"");
        int[] wins = [.. kitten["gift_indexes"].Items.Select(gift => gift.Number(1))];
        if (wins.Length > KittensGifts || !wins.SequenceEqual(wins.Distinct().Order()))
            throw kitten["gift_indexes"].Mistake($"has to hold up to {KittensGifts} numbers, each greater than the last");
        var holiday = document["holiday"];
        if (holiday["index"].Number(0) >= HolidayRooms)
            throw holiday["index"].Mistake($"names no room; the last is {HolidayRooms - 1}");
        foreach (var chance in (Setting[])[special["drop_chance"], holiday["drop_chance"]])
            if ((double)chance.Node! > 1)
                throw chance.Mistake("has to be from 0 to 1");
        var given = holiday["holiday_range"];
        var range = new Setting(settings.Dated(given, DateTime.UnixEpoch), given.Key);
        var (start, end) = (DateOf(range["start_date_string"]), DateOf(range["end_date_string"]));
        // Beside one of the calendar's, which move on, an operator's own date says nothing yet.
        if (end <= start && !given.Names.Any(name => given[name].Text.StartsWith('@')))
            throw given["end_date_string"].Mistake("has to come after the start");
    }

    public override Route[] Routes =>
    [
        new("", _ => "Ovell House") { IsOpen = true, Method = "GET" },
        new("api/time", call => call.Now.ToUnixSeconds()) { IsOpen = true },
        new("geoip", _ => new { countryCode = settings["country"].Text }) { IsOpen = true },
        new("api/manifest/*/*/*", Document) { IsOpen = true, NeedsNoTables = true },
        new("testing/api/manifest/*/*/*", Document) { IsOpen = true, NeedsNoTables = true },
    ];

    static DateTime DateOf(Setting date) =>
        DateTime.TryParseExact(date.Text, ServiceSettings.DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var read)
            ? read
            : throw date.Mistake("has to be a date such as \"10 12 2026 00:00\"");

    object Document(Call call)
    {
        var document = settings.Dated(settings["remote_settings"], call.Now)!;
        document["password"] = settings["tester_password"].Text;
        // Without the service's gift the game has one of its own.
        if (!settings["live_ops"]["welcome_back"].Exists)
            document["welcom_back_delay"] = MostDaysAway;
        return document;
    }
}
