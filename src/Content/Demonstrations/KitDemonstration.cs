using Engine;
using Game.Ui;
using Interfaces;
using Interfaces.Meta;
using Rewards;

namespace Content;

/// <summary>Everything that the kit has, in one window over a HUD.</summary>
static class KitDemonstration
{
    public static void Enter(World world)
    {
        var stage = new Stage(background: Color.Parse("#B9875A"));
        var corner = stage.AddStrip("Corner", (0, 0), (18, 16), BaseAlignment.Bottom, BaseAlignment.Left);
        var open = corner.Add<DefaultInterfaceElement>("kit", 98, 98).SceneObject.HudButton(Art.Ui.IconBasket);
        open.SceneObject.Badge("3");
        var timed = corner.Add<EventInterfacePart>("event", 98, 116).SceneObject;
        timed.HudButton(Art.Ui.BirdSit, y: 9);
        timed.TimerPlate(96, 32, y: -42, hasClock: false).Content = "2d 4h";
        stage.Hud.m_DefaultInterfaceKeys = ["kit", "event"];

        var frame = Frame.Of<DirectionWindow>(Texts.UiGeneral.Meta.Gold, 1000, 600).Showing("kit", "event");
        var question = stage.Add(Dialogs.Question<DialogDirectionWindow>(Texts.UiGeneral.Meta.Crystal, Texts.UiGeneral.Common.TapToContinue, Texts.UiGeneral.Common.Ok, picture: Art.Ui.Chest));
        var rewards = Fill(frame.Body, question);
        open.OnClick.Add(stage.Add(frame).OpenWindow);

        world.Enter("kit", stage.Roots);
        stage.Start();
        rewards.UpdateUI([GoldReward.Create(700, Art.Ui.IconCoin), CristalReward.Create(25, Art.Ui.IconCrystal), BoltReward.Create(3, Art.Ui.IconBolt)]);
        frame.Window.OpenWindow();
    }

    static RewardUIView Fill(SceneObject body, WindowManager.Window question)
    {
        const float left = -345, middle = -60, right = 290;
        const float buttonWidth = 200, buttonHeight = 72, wide = 320;
        foreach (var (i, role) in Enum.GetValues<Role>().Index())
            body.Button(Texts.UiGeneral.Common.Continue, role, buttonWidth, buttonHeight, left, 180 - i * 78).OnClick.Add(question.OpenWindow);
        body.Button(Texts.UiGeneral.Common.Claim, width: buttonWidth, height: buttonHeight, x: left, y: -132).Interactable = false;
        body.PriceButton(Art.Ui.IconCoin, "900", width: buttonWidth, height: buttonHeight, x: left, y: -210, role: Role.Other);

        body.Heading(Texts.UiGeneral.SpecialEvent.SpecialCoin, wide, middle, 196);
        var rewards = body.Paper(330, 130, middle, 104).RewardRow(310, 80);
        body.TimerPlate(x: -120, y: 2).Timer<DefaultTimerUI>().Tick(93_000);
        body.Switch(true, 50, 2);
        body.Slider(0.6f, wide, middle, -62);
        body.Progress(0.65f, wide, middle, -122);
        body.PriceButton(Art.Ui.IconCrystal, "120", Texts.UiGeneral.Common.Buy, 330, x: middle, y: -204);

        var tabs = body.Add<ToggleGroup>();
        body.Tab(Texts.UiGeneral.Meta.Gold, tabs, true, 150, 210, 186);
        body.Tab(Texts.UiGeneral.Meta.Crystal, tabs, false, 150, 366, 186);
        var list = body.List(wide, 290, right, 6);
        for (var i = 1; i <= 8; i++)
        {
            var row = list.Rows().AddChild(Kit.Row(wide, 72, isOwn: i == 2));
            row.Label($"{i}", TypeSize.Body, 50, 50, -105).Bold();
            row.Label($"{2200 - i * 155}", TypeSize.Number, 130, 50, 50, alignment: TextAnchor.MiddleRight).Bold(Kit.Teal);
        }
        body.Ribbon(Texts.UiGeneral.Common.TimeOver, wide, 80, right, -204);
        return rewards;
    }
}
