/*
 * Works out whether the levels pay for the story at a fair pace and whether lives last through the
 * early ones. Purchases walks through the rooms in order and tells at which level each piece
 * becomes affordable. One test checks the gaps between those levels; the other uses them to time
 * the gifts while it simulates a thousand players who win by chance.
 */
using Content.Hud;
using Content.Levels;
using Content.Rooms;
using DataManagement;
using Game.Delivery;
using Meta.Rooms;

namespace Game.Tests.Levels;

/// <summary>Counts only on what every player gets: no event, letter or interlude, and no coin beyond a level's own.</summary>
public class EconomyTests
{
    static readonly GameRewardsInfo pay = new();

    /// <summary>The story's pieces: the level whose coins complete each one's price, and the gift that comes with it.</summary>
    static IEnumerable<(int Level, (string Key, int Count)[] Gift)> Purchases()
    {
        var (level, coins) = (0, 0);
        foreach (var room in House.Rooms.Where(room => room.Kind == RoomType.Story))
            foreach (var (i, piece) in room.Pieces.Index())
            {
                // Coins left over carry on to the next piece. With a price of 1500 and 700 a
                // level, the balance goes -1500, -800, -100, 600: three levels, and 600 remain.
                for (coins -= piece.Price; coins < 0; level++)
                {
                    Assert.True(level < HouseLevels.All.Count, $"All levels together don't pay for {room.Name}/{piece.Name}.");
                    coins += pay.GetGoldValue(HouseLevels.All[level].Difficulty);
                }
                yield return (level, [.. room.Gifts.Where(gift => gift.Pieces == i + 1).SelectMany(gift => gift.Rewards)]);
            }
    }

    [Fact]
    public void The_next_piece_is_never_far_and_the_last_one_comes_with_the_last_ten_levels()
    {
        var levels = Purchases().Select(purchase => purchase.Level).ToList();
        // Each level is compared with the one before, the first with 0. A gap of at least 1 also
        // means that no level completes two pieces.
        Assert.All(levels.Zip(levels.Prepend(0)), pair => Assert.InRange(pair.First - pair.Second, 1, 8));
        Assert.InRange(levels[^1], HouseLevels.All.Count - 10, HouseLevels.All.Count);
    }

    [Fact]
    public void Who_loses_as_often_as_the_bot_plays_the_first_levels_without_waiting_for_a_life()
    {
        const int secondsOfMove = 4, fullLives = Currency.Live.DEFAULT_MAX_LIVE_COUNT;
        Board.TestBoard.NewWorld();
        // Throws if two pieces share a level, so it rests on the gaps being at least 1.
        var gifts = Purchases().ToDictionary();
        var firstCrystals = new CurrencyDataManager().GetCurrencyCount<Currency.Cristal>();
        Assert.DoesNotContain(Enumerable.Range(1, 1000), Waits);

        // Tells whether this player ever lacks both a life and the crystals to refill them.
        bool Waits(int seed)
        {
            var chance = new Random(seed);
            var lives = (float)fullLives;
            var crystals = firstCrystals;
            var unlimited = 0;
            foreach (var course in Course.All.Take(Course.LastGentle))
            {
                for (var isWon = false; !isWon;)
                {
                    // Refills on credit; a negative balance right after means that the player
                    // would have had to wait.
                    if (lives < 1 && unlimited == 0)
                        (lives, crystals) = (fullLives, crystals - Lives.RefillPrice);
                    if (crystals < 0)
                        return true;
                    // The aim is a percentage: 70 wins on the draws 0 to 69.
                    isWon = chance.Next(100) < course.Band.Aim;
                    var seconds = course.Level.Moves * secondsOfMove;
                    // Lives are fractions, because playing time restores part of one: 25 moves
                    // count as 100 seconds. A loss costs nothing while unlimited time is left,
                    // which is why that time is reduced only afterwards.
                    lives = Math.Min(lives - (isWon || unlimited > 0 ? 0 : 1) + (float)seconds / Currency.Live.ONE_LIVE_RECOVERY_DURATION, fullLives);
                    unlimited = Math.Max(unlimited - seconds, 0);
                }
                crystals += pay.GetCrystalValue(course.Level.Difficulty) + Gift("Cristal");
                unlimited += Gift("UnlimitedLife");

                // A level that completes no piece gives an empty list and so 0.
                int Gift(string key) => gifts.GetValueOrDefault(course.Place, []).Sum(reward => reward.Key == key ? reward.Count : 0);
            }
            return false;
        }
    }
}
