using Content.Rooms;
using DataManagement;
using Game.App;
using static Game.Data.PlayerData;

namespace Content;

/// <summary>Saved data for a <see cref="HeadlessGame"/> to begin with. They add up: <c>PreparedSave.AtLevel(30) + (() => …)</c>.</summary>
public static class PreparedSave
{
    /// <summary>A player who knows the house and has seen the story begin and all guidance up to that level, with that much more in the wallet than a new one.</summary>
    public static Action AtLevel(int level, int coins = 0, int crystals = 0) => () =>
    {
        EnvironmentHandler.MarkOpeningAsSeen();
        Profile.GameLevel = level;
        Profile.FirstCapitalReceivedCrystal = true;
        foreach (var (booster, _) in Repository.boosterUnlockLevel.Index().Where(booster => booster.Item < level))
            Profile.Boosters.SetBoosterTutorialShown(booster);
        Profile.m_ExtraMovesTutorial = true;
        Progress.SetDesignTutorialShown();
        InRoom(House.LivingRoom)();
        if (level > Events.Bird.FirstLevel)
            Events.Bird.MarkMoviesAsSeen();
        KnowTheContest(level);
        if (level >= Events.WinStreak.FirstLevel)
            Events.WinStreak.MarkAsSeen();
        KnowTheEventRooms(level);
        ReadLaterLetters();
        Give<Currency.Gold>(coins);
        Give<Currency.Cristal>(crystals);
        DataManager<Repository>.Save();
        DataManager<FurnitureDataManager>.Save();
        DataManager<CurrencyDataManager>.Save();
    };

    /// <summary>The player has begun that room and has its first pieces. The rooms of the story before it are finished.</summary>
    internal static Action InRoom(RoomPlan room, int pieces = 0, int design = 0) => () =>
    {
        var row = Array.FindAll(House.Rooms, other => other.Kind == room.Kind);
        var index = Array.IndexOf(row, room);
        foreach (var (i, plan) in row.Index())
        {
            Progress.PushRoomData(plan.Kind, plan.Id, plan.Key, [], started: false, completed: false);
            var record = Progress.GetRoomsData(plan.Kind)[plan.Id];
            foreach (var piece in plan.Pieces.Take(i < index ? plan.Pieces.Length : i == index ? pieces : 0).Where(piece => !record.Contains(plan.IdOf(piece))))
                record.AddFurniture(design, plan.IdOf(piece), piece.Name);
            if (i <= index)
                record.StartRoom();
            if (i < index)
                record.CompleteRoom();
        }
        Progress.SetCurrentRoom(room.Kind, index);
        if (index > 0)
            StoryScene.Conclusion.Trigger.SetTrigger();
        DataManager<FurnitureDataManager>.Save();
    };

    /// <summary>A player beyond the level that opens it has been invited to the one of the shipped calendar.</summary>
    static void KnowTheContest(int level)
    {
        if (level <= Game.Events.LeaderboardRoomInfo.LastLevelWithout + 1)
            return;
        var contest = Game.Events.LeaderboardEventData.Stored;
        contest.EnterEvent(new Service.ContestRules(new()).RoundAt(Engine.World.Current.Time.UtcNow).Id, default);
        contest.SetRegistrationShown();
        DataManager<EventDataManager>.Save();
    }

    static void KnowTheEventRooms(int level)
    {
        const int firstLevel = 19;
        if (level <= firstLevel)
            return;
        var (holiday, special) = (DataManager<EventDataManager>.Data.GetEvent<HolidayEventData>(), DataManager<EventDataManager>.Data.GetEvent<SpecialRoomEventData>());
        (holiday.m_TutorialIsShown, holiday.m_InfoIsShown, special.m_TutorialIsShown) = (true, [.. Enum.GetValues<HolidayEventData.EventStatement>()], true);
        DataManager<EventDataManager>.Save();
    }

    /// <summary>Of the game's letters only the first is left, however many there are.</summary>
    static void ReadLaterLetters()
    {
        foreach (var letter in new Service.ServiceSettings()["mail"]["letters"].Items.Skip(1))
        {
            DataManager<PurchasingDataManager>.Data.RegisterLetter(letter["id"].Text);
            DataManager<PurchasingDataManager>.Save();
        }
    }

    internal static void Give<T>(int amount) where T : Currency
    {
        if (amount > 0)
            Wallet.GetCurrency<T>().Earn(amount, new() { Reason = "Prepared save" });
    }
}
