using System.Globalization;

namespace Service;

/// <summary>What is the same for everybody: the time, the country and the document of remote settings.</summary>
public sealed class RemoteSettings : Feature
{
    readonly ServiceSettings settings;

    public RemoteSettings(ServiceSettings settings)
    {
        this.settings = settings;
        var document = settings["remote_settings"];
        if (document["bundle_version"].Text == "")
            throw document["bundle_version"].Mistake("must not be empty");
        document["welcom_back_delay"].Number(0, 3650);
        var special = document["special_event_info"];
        special["day_of_week"].Number(0, 6);
        special["duration_in_hours"].Number(1, 7 * 24);
        if (!TimeSpan.TryParseExact(special["time_of_day"].Text, special["timespan_format"].Text, CultureInfo.InvariantCulture, out _))
            throw special["time_of_day"].Mistake("is not written as \"timespan_format\" says");
        var holiday = new Setting(settings.Dated(document["holiday"]["holiday_range"], DateTime.UnixEpoch), "remote_settings.holiday.holiday_range");
        foreach (var date in holiday.Names.Select(name => holiday[name]))
            if (!DateTime.TryParseExact(date.Text, ServiceSettings.DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out _))
                throw date.Mistake("has to be a date such as \"10 12 2026 00:00\"");
    }

    public override Route[] Routes =>
    [
        new("", _ => "Ovell House") { IsOpen = true, Method = "GET" },
        new("api/time", call => call.Now.ToUnixSeconds()) { IsOpen = true },
        new("geoip", _ => new { countryCode = settings["country"].Text }) { IsOpen = true },
        new("api/manifest/*/*/*", Document) { IsOpen = true, NeedsNoTables = true },
        new("testing/api/manifest/*/*/*", Document) { IsOpen = true, NeedsNoTables = true },
    ];

    object Document(Call call)
    {
        var document = settings.Dated(settings["remote_settings"], call.Now)!;
        document["password"] = settings["tester_password"].Text;
        return document;
    }
}
