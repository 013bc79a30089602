using Content;
using Content.Rooms;
using DataManagement;
using Engine;
using Game.App;
using Meta.Rooms;
using Meta.Story;
using Velmora.RateUs;
using static Meta.Story.LogicOperator;

namespace Game.Tests.Story;

public class ConditionTests
{
    [Theory]
    [InlineData(1, "010"), InlineData(2, "001"), InlineData(3, "011"), InlineData(4, "100"), InlineData(5, "110"), InlineData(8, "101"), InlineData(6, "000")]
    public void Operators_are_whole_numbers_not_bits(int stored, string holds) =>
        Assert.Equal(holds, string.Concat(Enumerable.Range(1, 3).Select(left => OperatorUtils.Compare((LogicOperator)stored, left, 2) ? 1 : 0)));

    [Fact]
    public void Conditions_read_the_players_progress()
    {
        using var game = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(30, coins: 500) + PreparedSave.InRoom(House.Kitchen, 2) }.Start();
        var pass = DataManager<PurchasingDataManager>.Data.DiamondRunData;
        pass.m_IsActive = true;
        pass.m_IsPurchased = true;
        pass.m_Stage = 3;
        ICondition[] needEvent = [new DiamondRunActiveRequirementCondition(), new DiamondRunPurchaseRequirementCondition()];
        Assert.DoesNotContain(needEvent, condition => condition.IsValid());
        pass.m_CurrentEvent = new();
        Profile.DeclineRateUsRequest();

        ICondition[] hold =
        [
            .. needEvent,
            new DiamondRunStageRequirementCondition { m_LogicOperator = GreaterThen, m_Stage = 2 },
            new CurrencyAmountCondition { m_LogicOperator = LogicOperator.Equals, m_Currency = typeof(Currency.Gold), m_Amount = 500 },
            new ProductCondition { m_PurchaseProduct = new FurnitureProductBase(500, false) },
            new ProductCondition { m_PurchaseProduct = new FurnitureProductBase(501, false), m_TrueIfCanPurchase = false },
            new RoomCompletedCondition { m_Expectation = false },
            new SpecificRoomStartedCondition { m_RoomIndex = 1, m_Expectation = true },
            new SpecificRoomStartedCondition { m_RoomIndex = 2, m_Expectation = false },
            new SpecificRoomCompletedCondition { m_RoomIndex = 0, m_Expectation = true },
            new Match3EndCondition { m_GameSceneIndex = BaseSceneController.GAME_SCENE_INDEX, m_Expectation = false },
            new RateUsDeclineCountCondition { m_LogicOperator = LogicOperator.Equals, m_DeclineCount = 1 },
            new IsUserRateUsCondition { m_Expectation = false },
        ];
        Assert.All(hold, condition => Assert.True(condition.IsValid()));
    }

    [Fact]
    public void Both_kinds_of_trigger_outlast_a_crash_and_that_of_the_save_tells_once()
    {
        using var game = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(3) }.Start();
        var (told, times) = (new SceneEvent(), 0);
        told.Add(() => times++);
        ITrigger[] triggers = [new RepoTrigger("seen", told), new PrefsTrigger { m_PrefsKey = "seen" }];
        Assert.DoesNotContain(triggers, trigger => trigger.IsTriggered());
        foreach (var trigger in triggers.Concat(triggers))
            trigger.SetTrigger();
        game.Drop();
        game.Start();
        Assert.Equal((true, true, 1), (triggers[0].IsTriggered(), triggers[1].IsTriggered(), times));
    }
}
