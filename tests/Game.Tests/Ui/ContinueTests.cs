using System.Numerics;
using Engine;
using Game.Ui;
using Interfaces.Meta;
using Meta.Rooms;
using Rewards;

namespace Game.Tests.Ui;

using global::Content;
using global::Content.Popups;

/// <summary>The windows that a click anywhere closes.</summary>
public class ContinueTests : StageTest
{
    [Theory]
    [InlineData("Windows/Reward"), InlineData("Windows/RoomReward"), InlineData("Contest/Promotion"), InlineData("Windows/Mail"), InlineData("rules")]
    public void A_click_goes_on_as_soon_as_the_words_that_ask_for_it_are_seen(string name)
    {
        Open(name);
        for (var frame = 0; Words() == 0; frame++)
        {
            Assert.True(frame < 5 / Tick, "They never came.");
            world.Step(Tick);
        }
        Click(new Vector2(640, 30), 1);
        Assert.Equal(0, Words());
    }

    /// <summary>How much is to be seen of them.</summary>
    float Words()
    {
        if (world.FindAll<Text>().FirstOrDefault(text => text.Content == Texts.UiGeneral.Common.TapToContinue.Text) is not { } words)
            return 0;
        var alpha = words.Color.A;
        for (var above = words.SceneObject; above is not null; above = above.Parent)
            alpha *= above.Get<CanvasGroup>()?.Alpha ?? 1;
        return alpha;
    }

    void Open(string name)
    {
        if (name == "Windows/Reward")
        {
            RewardDemonstration.Open(world, GoldReward.Create(700));
            return;
        }
        var words = Texts.UiGeneral.Reward.WellDone;
        var window = name == "rules"
            ? HowToPlay.Make(words, (Art.Ui.Chest, words))
            : world.Resources.Load<SceneObject>(name).CopyTemplate().Get<WindowManager.Window>();
        stage.Windows.SceneObject.AddChild(window.SceneObject);
        Enter();
        if (window is RoomRewardController gift)
            gift.SetGifts(new() { m_Rewards = [BoltReward.Create(1)] }, "");
        if (window is MailWindow letter)
            letter.SetLetterInterface("1", "", "", "Hello!", new());
        window.OpenWindow();
    }
}
