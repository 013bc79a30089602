/*
 * Keeps the player's stock of boosters in one array, where the index is the booster's identity,
 * together with the rules for reading and changing it. Methods that go through
 * CheckOutBoosterIndex let an index past the end grow the array, while a few reach into the array
 * directly and need an index that exists. Changes to a count end with UpdateBoosterUserProperty,
 * which sends all the counts to analytics. Unlimited use isn't stored here: it is a timed item in
 * Profile.TimeLimitedManager, found by the booster's name. Nothing here saves the profile.
 */
using System;
using System.Linq;
using Engine;
using Game.Foundation;
using Game.Services;
using GameCore;
using GlobalExtentions.String;
using Velmora;

partial class Repository
{
    // By booster: three to choose before a level, then the hammer, the rocket and the glove.
    public static readonly int[] boosterUnlockLevel = [10, 10, 10, 7, 16, 20];
    /// <summary>
    /// Differs from boosterUnlockLevel only at the last two indices, with 14 and 16 in place of 16
    /// and 20.
    /// </summary>
    public static readonly int[] boosterOldUnlockLevel = [10, 10, 10, 7, 14, 16];

    /// <summary>Crystals for three.</summary>
    public static readonly int[] boosterPrice = [120, 90, 190, 190, 380, 290];

    /// <summary>The boosters that the player has.</summary>
    [Serializable]
    public class BoostersInfo
    {
        [Serializable]
        public struct Booster
        {
            /// <summary>
            /// Also the key under which TimeLimitedManager holds the unlimited use, so a changed
            /// name loses a running period.
            /// </summary>
            public string Name;
            public int Count;
            public int UseCount;
            public int TutorialShowCount;

            /// <summary>Chosen for the next level.</summary>
            public bool UseBooster;

            public bool isUnlocked;
            public bool TutorialIsShown;
            public bool UseTutorialIsShown;
        }

        /// <summary>A booster for the next level, in return for an advert.</summary>
        [Serializable]
        public struct RewardAdsBooster
        {
            public AttributeType Type;
            public int Subtype;
            public int Count;
            /// <summary>
            /// Private, so it is changed only by the two methods below; call them on the AdsBooster
            /// field itself, since on a copy the change would be lost.
            /// </summary>
            bool _available;

            public void SetRewardBoosterAvailable() => _available = true;
            public readonly bool GetRewardBoosterAvailable() => _available;
            public void Reset() => _available = false;
            public readonly RewardAdsBooster Copy() => this;
            public readonly string ToShortString() => _available ? $"{Type}_{Subtype}#{Count}" : "";
        }

        [NonSerialized] public RewardAdsBooster AdsBooster;
        /// <summary>
        /// A new profile starts with none of the three boosters chosen before a level and with
        /// three each of the hammer, the rocket and the glove.
        /// </summary>
        public Booster[] Boosters = [.. Enumerable.Range(0, 6).Select(i => new Booster { Name = NameOf(i), Count = i < 3 ? 0 : 3 })];

        /// <summary>Boosters are about to be added.</summary>
        [field: NonSerialized] public event Action<BoosterEarnArgs> OnBoosterEarn;

        public int Length => Boosters.Length;

        /// <summary>False for a negative index. One that is too high makes room for itself.</summary>
        public bool CheckOutBoosterIndex(int i)
        {
            if (i < 0)
            {
                EngineLog.Error($"There is no booster with the negative index {i}!");
                return false;
            }
            if (i >= Length)
            {
                EngineLog.Error($"Booster with index {$"{i}".Bold()} doesn't exist in a repository! New booster added. Please, check your data.");
                // With six boosters, index 8 makes the array nine long. Places 6 and 7 stay
                // without a name until they are checked out themselves.
                Array.Resize(ref Boosters, i + 1);
                Boosters[i].Name = $"Extra Added Booster{i}";
            }
            // Names a place that an earlier resize left blank, so that callers can use the name as
            // a key right after this check.
            if (string.IsNullOrEmpty(Boosters[i].Name))
                Boosters[i].Name = NameOf(i);
            return true;
        }

        /// <summary>A copy.</summary>
        public Booster GetBooster(int i) => CheckOutBoosterIndex(i) ? Boosters[i] : default;

        public int GetBoosterCount(int i) => GetBooster(i).Count;
        public bool ValidateBooster(int i) => GetBoosterCount(i) > 0;
        public bool IsBoosterUsed(int i) => GetBooster(i).UseBooster;
        public bool GetBoosterTutorialShown(int i) => GetBooster(i).TutorialIsShown;
        /// <summary>
        /// This and the next three go straight to the array without making room, so an index
        /// outside it throws.
        /// </summary>
        public bool isBoosterUnlocked(int index) => Boosters[index].isUnlocked;
        public void SetBoosterUnlocked(int index) => Boosters[index].isUnlocked = true;
        public void IncreaseUseCount(int id, int n) => Boosters[id].UseCount += n;
        /// <summary>
        /// Adds n to the count rather than replacing it.
        /// </summary>
        public void SetTutorialUseCount(int id, int n) => Boosters[id].TutorialShowCount += n;

        public void SetBoosterStatus(int id, bool used)
        {
            if (CheckOutBoosterIndex(id))
                Boosters[id].UseBooster = used;
            else
                EngineLog.Error($"Can't use booster with id: {id}");
        }

        public void SetBoosterTutorialShown(int i)
        {
            if (CheckOutBoosterIndex(i))
                Boosters[i].TutorialIsShown = true;
        }

        public void SetUseTutorialShown(int i)
        {
            if (CheckOutBoosterIndex(i))
                Boosters[i].UseTutorialIsShown = true;
        }

        /// <summary>
        /// An unlimited period needs both an item under the booster's name and that item still
        /// being infinite; the stored count plays no part.
        /// </summary>
        public bool IsBoosterInfinite(int i) =>
            CheckOutBoosterIndex(i) && Profile.TimeLimitedManager.TryGetItem(Boosters[i].Name, out var item) && item.IsInfinite();

        /// <summary>While the booster is unlimited, none is taken away.</summary>
        public void SetBoosterCount(int index, int count)
        {
            if (!CheckOutBoosterIndex(index))
                return;
            ChangeCount(index, count);
            UpdateBoosterUserProperty();
        }

        /// <inheritdoc cref="SetBoosterCount"/>
        public void SetBoosters(int[] counts)
        {
            // Goes only as far as the shorter array: surplus counts are dropped, and boosters
            // without a count keep theirs. Analytics hears of it once, after the loop.
            for (var i = 0; i < Math.Min(Length, counts.Length); i++)
                ChangeCount(i, counts[i]);
            UpdateBoosterUserProperty();
        }

        public void AddBooster(BoosterEarnArgs args)
        {
            if (!CheckOutBoosterIndex(args.BoosterIndex))
                return;
            if (args.Amount < 1)
            {
                EngineLog.Error("[Boosters]: Can't reach 0 boosters! Amount of added value must be greater than zero!");
                return;
            }
            // Listeners are told before the count goes up, so one that reads it still sees the old
            // number.
            OnBoosterEarn.Tell(args);
            // Taken only after the listeners have run: if one of them made the array grow, an
            // earlier reference would point into the old array and the addition would be lost.
            ref var count = ref Boosters[args.BoosterIndex].Count;
            count = Currency.Sum(count, args.Amount);
            UpdateBoosterUserProperty();
        }

        /// <summary>The amount is in seconds.</summary>
        public void AddUnlimitedBooster(BoosterEarnArgs args)
        {
            if (!CheckOutBoosterIndex(args.BoosterIndex))
                return;
            // The index check has made sure of a name by now. An amount of 1800 gives half an
            // hour, and the stored count stays as it is.
            var item = new SimpleTimeLimitedItem(Boosters[args.BoosterIndex].Name);
            item.AppendDuration(TimeSpan.FromSeconds(args.Amount));
            Profile.TimeLimitedManager.AddItem(item);
        }

        /// <summary>
        /// Numbers the boosters from one, so a new profile sends "b1_0;b2_0;b3_0;b4_3;b5_3;b6_3".
        /// </summary>
        public void UpdateBoosterUserProperty() => AnalyticsManager.SetUserProperty<EventAnalyticsAdapter>(
            "boosters", string.Join(';', Boosters.Select((booster, i) => $"b{i + 1}_{booster.Count}")));

        /// <summary>
        /// Raising a count works at any time; lowering it is ignored while the booster is
        /// unlimited. With 3 in stock, a call with 2 then leaves 3, but a call with 5 gives 5.
        /// </summary>
        void ChangeCount(int index, int count)
        {
            if (count >= Boosters[index].Count || !IsBoosterInfinite(index))
                Boosters[index].Count = count;
        }

        static string NameOf(int index) => $"Booster {index}";
    }
}
