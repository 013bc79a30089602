namespace Service;

/// <summary>One contest of the calendar; its times are unix seconds.</summary>
/// <param name="Id">The day of its start, so that ids still grow when the operator changes the calendar.</param>
public readonly record struct Round(int Id, long Start, long End, int Gem);

/// <summary>What the settings say of the contest.</summary>
public sealed class ContestRules
{
    const int Leagues = 5, GemColors = 6, MostSeats = 50, SecondsPerHour = 3600;

    readonly Recurrence calendar;
    readonly int[] gems;
    readonly int closedHours, leagueBonus;

    public ContestRules(ServiceSettings settings)
    {
        var given = settings["contest"];
        calendar = settings.Event("contest");
        (IsEnabled, Salt) = ((bool)given["enabled"].Node!, given["digest_salt"].Text);
        gems = [.. given["gems"].Items.Select(gem => gem.Number(0, GemColors - 1))];
        if (gems is [])
            throw given["gems"].Mistake("is empty");
        closedHours = given["no_entry_in_last_hours"].Number(0, (int)(calendar[0].End - calendar[0].Start).TotalHours - 1);
        EntryPoints = given["entry_points"].Number(1);
        Seats = given["seats"].Number(1, MostSeats);
        Promoted = given["promoted"].Number(0, MostSeats);
        Rewarded = given["rewarded"].Number(0, MostSeats);
        Staying = given["staying"].Number(Promoted, MostSeats);
        RivalBest = [.. given["best_rival_by_league"].Items.Select(score => score.Number(0, 100_000))];
        if (RivalBest.Length != Leagues)
            throw given["best_rival_by_league"].Mistake($"needs {Leagues} numbers");
        TopPrizes = [.. given["top_prizes"].Items.Select(Prize)];
        OtherPrize = Prize(given["other_prize"]);
        leagueBonus = given["crystals_percent_per_league"].Number(0, 1000);
        var limits = given["most_points"];
        MostAtEntry = limits["at_entry"].Number(EntryPoints, 100_000);
        MostPerLevel = limits["per_level"].Number(1, 100_000);
        MostPerHour = limits["per_hour"].Number(1, 100_000);
    }

    internal bool IsEnabled { get; }
    internal string Salt { get; }
    internal int EntryPoints { get; }
    internal int Seats { get; }

    /// <summary>Each counts places from the top.</summary>
    internal int Promoted { get; }
    internal int Staying { get; }
    internal int Rewarded { get; }

    internal int[] RivalBest { get; }
    internal (string Key, int Count)[][] TopPrizes { get; }
    internal (string Key, int Count)[] OtherPrize { get; }
    internal int MostAtEntry { get; }
    internal int MostPerLevel { get; }
    internal int MostPerHour { get; }

    /// <summary>The one that runs, or else the next.</summary>
    public Round RoundAt(DateTime now)
    {
        var (number, start, end) = calendar.At(now);
        return new((start - DateTime.UnixEpoch).Days, start.ToUnixSeconds(), end.ToUnixSeconds(), gems[Math.Abs(number % gems.Length)]);
    }

    internal long LastEntry(Round round) => round.End - closedHours * SecondsPerHour;

    /// <param name="place">From 0.</param>
    internal int LeagueAfter(int league, int place)
    {
        var step = place < Promoted ? 1 : place < Staying ? 0 : -1;
        return Math.Clamp(league + step, 0, Leagues - 1);
    }

    internal object InLeague((string Key, int Count)[] prize, int league)
    {
        return new { m_Rewards = prize.Select(reward => new { m_key = reward.Key, m_count = reward.Count + Bonus(reward) }) };

        int Bonus((string Key, int Count) reward) => reward.Key == "Cristal" ? reward.Count * league * leagueBonus / 100 : 0;
    }

    static (string, int)[] Prize(Setting prize) => [.. prize.Items.Select(reward => (reward["key"].Text, reward["count"].Number(1, 100_000)))];
}
