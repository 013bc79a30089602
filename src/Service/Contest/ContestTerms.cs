namespace Service;

/// <summary>What a contest promises to those who take part.</summary>
/// <param name="Seats">Of a room. Of these the first so many move up, don't move down, and win a prize.</param>
/// <param name="BestRivals">By league, about what the keenest rival has in the end.</param>
/// <param name="LeagueBonus">Percent of a prize's crystals, for each league above the lowest.</param>
sealed record ContestTerms(
    int Seats, int Promoted, int Staying, int Rewarded, int[] BestRivals, Reward[][] TopPrizes, Reward[] OtherPrize, int LeagueBonus)
{
    /// <summary>As the game reads it.</summary>
    public object InLeague(Reward[] prize, int league)
    {
        return new { m_Rewards = prize.Select(reward => new { m_key = reward.Key, m_count = reward.Count + Bonus(reward) }) };

        int Bonus(Reward reward) => reward.Key == "Cristal" ? reward.Count * league * LeagueBonus / 100 : 0;
    }
}

sealed record Reward(string Key, int Count);
