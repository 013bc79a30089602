/*
 * Checks how lives run out, come back one per 1800 seconds up to a cap of 5, and turn unlimited
 * for a while. Each test gets its own World on a stepped clock and moves that clock by hand
 * instead of waiting. Lose spends lives and starts the recovery wait, Look books what has come
 * back since, and the tests compare the count and the seconds that Look returns.
 */
using Engine;

namespace Game.Tests.Data;

public class LivesTests
{
    readonly SteppedClock clock = new();
    Currency.Live lives;

    public LivesTests()
    {
        // A World makes itself the current one when it is built, which is how the lives come to
        // read this clock.
        _ = new World(clock);
        lives = new Currency.Live(5);
    }

    /// <summary>What the counter of lives does whenever it looks at them.</summary>
    (int Lives, int SecondsToNext) Look()
    {
        // The recovered lives are reported here and must be earned by the caller. Storing the rest
        // of the wait keeps a part that has already passed: 5800 seconds after four losses, three
        // lives are earned and 1400 seconds remain.
        var isFull = lives.GetRemainingTimeToRecoverLive(out var next, out var recovered);
        lives.Earn(recovered, default);
        if (!isFull)
            lives.SetRecoveryNextLiveDate(next);
        Assert.Equal(isFull, lives.LivesIsRecovered());
        return (lives.Count, isFull ? 0 : (int)next.TotalSeconds);
    }

    void Lose(int count)
    {
        for (; count > 0; count--)
        {
            // The wait begins with the loss from a full count. Starting it again at each loss
            // would push the next life back.
            if (lives.LivesIsRecovered())
                lives.SetRecoveryNextLiveDate();
            Assert.True(lives.Spend(1, default));
        }
    }

    [Fact]
    public void Spending_unlimited_lives_adds_none_under_a_higher_cap()
    {
        lives.SetMaxCount(8);
        lives.SetCount(2);
        lives.AppendUnlimitedLiveDuration(TimeSpan.FromMinutes(1));
        Assert.True(lives.Spend(1, default));
        clock.UtcNow += TimeSpan.FromMinutes(2);

        Assert.Equal(5, lives.Count);
    }

    [Theory]
    [InlineData(4, 0, 1, 1800)]
    [InlineData(4, 1799, 1, 1)]
    [InlineData(4, 1800, 2, 1800)]
    [InlineData(4, 1800 + 4000, 4, 1400)]
    [InlineData(1, 1800, 5, 0)]
    [InlineData(5, 1e9, 5, 0)]
    [InlineData(4, -600, 1, 1800)]
    [InlineData(4, -1e6, 1, 1800)]
    public void Lives_come_back_by_the_clock_however_it_was_moved(int lost, double seconds, int expected, int toNext)
    {
        Lose(lost);
        clock.UtcNow += TimeSpan.FromSeconds(seconds);

        Assert.Equal((expected, toNext), Look());
        if (expected == 5)
            return;
        clock.UtcNow += TimeSpan.FromSeconds(toNext);
        Assert.Equal(expected + 1, Look().Lives);
    }

    [Fact]
    public void Unlimited_lives_add_up_and_none_is_spent()
    {
        Lose(3);
        lives.AppendUnlimitedLiveDuration(TimeSpan.FromSeconds(3600));
        clock.UtcNow += TimeSpan.FromSeconds(3000);
        // Of the first hour 600 seconds are left, so the second one makes 4200.
        lives.AppendUnlimitedLiveDuration(TimeSpan.FromSeconds(3600));
        Lose(7);
        Assert.Equal((5, 0), Look());
        Assert.True(lives.GetUnlimitedRemainingDuration(out var left));
        Assert.Equal(4200, left.TotalSeconds);

        clock.UtcNow += left;
        Assert.False(lives.IsUnlimited());
        Assert.Equal((5, 0), Look());
    }

    [Theory]
    [InlineData("Asia/Tokyo")]
    [InlineData("America/Los_Angeles")]
    public void A_journey_neither_takes_unlimited_lives_nor_gives_more(string to)
    {
        lives.AppendUnlimitedLiveDuration(TimeSpan.FromHours(1));
        var home = Environment.GetEnvironmentVariable("TZ");
        try
        {
            SetTimeZone(to);
            Assert.True(lives.GetUnlimitedRemainingDuration(out var left));
            Assert.Equal(1, left.TotalHours);
        }
        finally
        {
            SetTimeZone(home);
        }
    }

    static void SetTimeZone(string name)
    {
        // The runtime caches the local zone, so the new value counts once that cache is cleared. A
        // null name removes the variable, which restores a home that had none.
        Environment.SetEnvironmentVariable("TZ", name);
        TimeZoneInfo.ClearCachedData();
    }

    [Fact]
    public void A_higher_cap_brings_lives_and_a_lower_one_takes_them()
    {
        Lose(2);
        lives.SetMaxCount(8);
        // Two losses leave 3, and the cap grows by 3.
        Assert.Equal(6, lives.Count);
        lives.SetCount(7);
        lives.SetDefaultMaxCount();
        Assert.Equal((5, 5), (lives.Count, lives.MaxLiveCount));
    }

    [Fact]
    public void The_player_is_reminded_when_all_lives_are_back()
    {
        Assert.False(lives.CanSendNotification(out _));
        Lose(3);
        clock.UtcNow += TimeSpan.FromSeconds(300);
        Assert.True(lives.CanSendNotification(out var seconds));
        // The first life needs 1500 more seconds, the other two 1800 each: 5100 in all.
        Assert.Equal(1500 + 2 * 1800, seconds);
    }
}
