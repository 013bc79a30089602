/*
 * Defines the kinds of balance as subclasses of Currency, so that the type itself tells one
 * balance from another. Most add only constructors and the text under which the player sees them.
 * Gold also carries a multiplier that runs out with time, and Bolt remembers its latest earning.
 */
using System;
using Game.Delivery;
using Game.Foundation;

partial class Currency
{
    [Serializable]
    public class Gold : Currency
    {
        MultiplierData m_Multiplier;

        public Gold() { }
        public Gold(int count) : base(count) { }

        /// <summary>
        /// Made when first asked for, so a Gold without one needs no null check. The default has a
        /// power of 1, which changes nothing.
        /// </summary>
        public MultiplierData Multiplier => m_Multiplier ??= new MultiplierData();

        /// <summary>Multiplies what levels give for some time. It takes the place of one that runs.</summary>
        public void AddMultiplier(int seconds, int power) => m_Multiplier = new MultiplierData(seconds, power);

        public override string CurrencyLocalizedName() => (LocalizedString)Texts.UiGeneral.Meta.Gold;

        [Serializable]
        public class MultiplierData
        {
            /// <summary>
            /// Belongs together with m_Period, which needs this date for every question about the
            /// time left; replace both or neither.
            /// </summary>
            DateTime m_CompleteDate;
            KeptPeriod m_Period;
            int m_Power = 1;

            public MultiplierData() { }

            public MultiplierData(int seconds, int power)
            {
                m_CompleteDate = m_Period.Begin(TimeSpan.FromSeconds(seconds));
                m_Power = power;
            }

            /// <summary>
            /// For showing in local time. Whether the multiplier runs is decided by IsActive from
            /// the time left, not by comparing this date.
            /// </summary>
            public DateTime CompleteDate => m_Period.EndOnThisClock(m_CompleteDate).ToLocalTime();
            /// <summary>
            /// After AddMultiplier(600, 2) this gives 2 for ten minutes and 1 from then on. A
            /// stored power below 1 also counts as 1, so it can't wipe out or negate a reward.
            /// </summary>
            public int Power => IsActive() ? Math.Max(m_Power, 1) : 1;

            /// <summary>
            /// With exactly no time left it is over.
            /// </summary>
            public bool IsActive() => m_Period.TimeLeft(m_CompleteDate) > TimeSpan.Zero;
        }
    }

    [Serializable]
    public class Cristal : Currency
    {
        public Cristal() { }
        public Cristal(int count) : base(count) { }
        public Cristal(int count, int capacity) : base(count, capacity) { }

        public override string CurrencyLocalizedName() => (LocalizedString)Texts.UiGeneral.Meta.Crystal;
    }

    /// <summary>The coin of the special rooms.</summary>
    [Serializable]
    public class Bolt : Currency
    {
        /// <summary>
        /// The latest amount, not a total: earning 5 and then 3 leaves 3, until
        /// ClearLastEarnedPoints sets it to 0.
        /// </summary>
        int m_LastEarnedPoints;

        public Bolt() { }
        public Bolt(int count) : base(count) { }

        public int LastEarnedPoints => m_LastEarnedPoints;

        public void ClearLastEarnedPoints() => m_LastEarnedPoints = 0;

        /// <summary>
        /// The amount is noted after the base call, so code that runs during that call still reads
        /// the earlier one, and an exception there leaves it unchanged.
        /// </summary>
        public override void Earn(int amount, CurrencyEarnArgs args, bool sendCallback)
        {
            base.Earn(amount, args, sendCallback);
            m_LastEarnedPoints = amount;
        }

        public override string CurrencyLocalizedName() => (LocalizedString)Texts.UiGeneral.SpecialEvent.SpecialCoin;
    }

    [Serializable]
    public class HolidayCoin : Currency
    {
        public HolidayCoin() { }
        public HolidayCoin(int count) : base(count) { }

        public override string CurrencyLocalizedName() => (LocalizedString)Texts.UiEvents.HolidayRoom.Xmas21.Currency;
    }

    /// <summary>
    /// Has no text of its own and keeps the name that Currency gives.
    /// </summary>
    [Serializable]
    public class BirdFeed : Currency
    {
        public BirdFeed() { }
        public BirdFeed(int count) : base(count) { }
    }

    [Serializable]
    public class VacationCoin : Currency
    {
        public VacationCoin() { }
        public VacationCoin(int count) : base(count) { }

        public override string CurrencyLocalizedName() => (LocalizedString)Texts.UiGeneral.Meta.Gold;
    }

    [Serializable]
    public class CatCoin : Currency
    {
        public CatCoin() { }
        public CatCoin(int count) : base(count) { }

        /// <summary>
        /// Shares its text with Gold and VacationCoin, so a change to that text renames all three.
        /// </summary>
        public override string CurrencyLocalizedName() => (LocalizedString)Texts.UiGeneral.Meta.Gold;
    }
}
