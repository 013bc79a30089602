using System.Numerics;
using Engine;
using Game.Ui;
using RarozUzod;
using RorirIzido;

namespace Game.Tests.Ui;

using global::Content;

public class PanelTests : StageTest
{
    readonly List<string> heard = [];

    T Panel<T>(T panel) where T : PopupPanel
    {
        stage.Screen.Box("Panel", 200, 100, 30, 20).Add(panel).m_OnOpened.Add(() => heard.Add("opened"));
        panel.Closed += () => heard.Add($"closed {panel.IsActive}");
        return panel;
    }

    [Fact]
    public void A_new_request_ends_the_running_one_first_also_while_the_game_is_paused()
    {
        var panel = Panel(new TweenPanel());
        Enter();
        Assert.False(panel.SceneObject.Active);
        world.Time.Scale = 0;
        panel.OpenPanel();
        world.Run(0.1f);
        panel.ClosePanel(() => heard.Add("done"));
        world.Run(0.1f);
        panel.OpenPanel();
        Assert.True(panel.IsChanging);
        world.Run(0.4f);
        Assert.Equal(["opened", "closed True", "done", "opened"], heard);
        Assert.Equal((true, false, 1, Vector3.One), (panel.SceneObject.Active, panel.IsChanging, panel.Group.Alpha, panel.Transform.LocalScale));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_panel_that_outlasts_its_scene_ends_what_it_began_there(bool opens)
    {
        stage.Screen.SurvivesScenes = true;
        var panel = Panel(new DirectionPopup { m_IsActive = !opens });
        Enter();
        if (opens)
            panel.OpenPanel();
        else
            panel.ClosePanel();
        world.Run(0.1f);
        world.Enter("next");
        world.Run(0.4f);
        Assert.Equal((opens, false, opens ? 1 : 0), (panel.SceneObject.Active, panel.IsChanging, panel.Alpha));
    }

    [Fact]
    public void A_fade_s_last_step_counts_however_small_it_is()
    {
        var popup = Panel(new DirectionPopup());
        Enter();
        foreach (var step in new[] { 0, MathF.BitDecrement(1), 1 })
            popup.Alpha = step;
        Assert.Equal(1, popup.Alpha);
    }

    [Fact]
    public void A_popup_that_changes_its_mind_on_the_way_turns_round_there()
    {
        var popup = Panel(new DirectionPopup());
        Enter();
        popup.OpenPanel();
        foreach (var change in (Action[])[popup.ClosePanel, popup.OpenPanel, popup.ClosePanel])
        {
            world.Run(0.1f);
            var before = (popup.Alpha, popup.Rectangle.AnchoredPosition);
            change();
            Assert.Equal(before, (popup.Alpha, popup.Rectangle.AnchoredPosition));
        }
    }

    [Fact]
    public void A_step_waits_for_a_group_whose_members_come_after_their_delays()
    {
        var (first, second) = (Panel(new DirectionPopup()), Panel(new DirectionPopup()));
        var group = stage.Screen.Box("Group", 0, 0).Add(new TweenPanelGroup { Panels = [new() { Panel = first }, new() { Panel = second, Delay = 0.5f }] });
        Enter();
        CTween.Queue(new PopupAction(group, PopupAction.ActionType.WaitWhileNotClosed), CTween.Action(() => heard.Add("on"))).Play();
        world.Run(0.45f);
        Assert.Equal((true, false, true), (first.IsActive, second.IsActive, group.IsChanging));
        world.Run(2);
        group.ClosePanel();
        world.Run(1);
        Assert.Equal(["opened", "opened", "closed False", "closed False", "on"], heard);
    }

    public static TheoryData<Component> Sliding => [
        new DirectionPopup(), new TweenPanel { m_OpenInfo = [new(TweenType.Move, CTweenEase.Linear)], m_CloseInfo = [new(TweenType.Move, CTweenEase.Linear)] },
        new DirectionWindow(), new DialogDirectionWindow()];

    [Theory, MemberData(nameof(Sliding))]
    public void What_hangs_on_an_edge_comes_back_there_after_a_resize(Component sliding)
    {
        SceneObject Corner() => stage.Screen.Box("Corner", 200, 100, 130, 70).Hang(0, 0);
        var (place, _) = (Corner().Rectangle, Corner().Add(sliding));
        Enter();
        foreach (var (width, height) in new[] { (1280, 720), (960, 720), (2520, 1080) })
        {
            world.Resize(width, height);
            Switch(true);
            Assert.InRange(Vector3.Distance(sliding.Transform.Position, place.Position), 0, 0.01f);
            Switch(false);
        }

        void Switch(bool on)
        {
            if (sliding is PopupPanel panel)
                panel.ActivationTween(on).Play();
            else
                ((WindowManager.Window)sliding).ActivationTween(on).Play();
            world.Run(0.5f);
        }
    }

    [Fact]
    public void A_block_that_is_shown_twice_finishes_the_first_time_at_once_and_hides_by_itself()
    {
        var box = stage.Screen.Box("Block", 10, 10);
        var block = box.Add(new ShowHiddenUI
        {
            m_CanvasGroupUI = box.Add<CanvasGroup>(), m_AutoHidden = true, m_DelayTime = 2,
            m_DefaultParams = [new AlphaDeafultSH()], m_ShowAnimation = [new AlphaSH { m_To = 1, m_Duration = 0.2f }], m_HiddenAnimation = [new AlphaSH { m_Duration = 0.2f }],
        });
        foreach (var (i, told) in new[] { block.onStartShow, block.onShow, block.onStartHidden, block.onHidden }.Index())
            told.Add(() => heard.Add($"{i}"));
        Enter();
        block.Show();
        block.Show();
        world.Run(2);
        Assert.Equal(("012301", 1), (string.Concat(heard), block.m_CanvasGroupUI.Alpha));
        world.Run(1);
        Assert.Equal(("01230123", false), (string.Concat(heard), block.m_CanvasGroupUI.BlocksPointer));
    }

    [Fact]
    public void Paths_lead_back_to_inactive_objects_from_the_last_root_of_a_name()
    {
        var leaf = stage.Add(new SceneObject("Screen")).AddChild("Branch").AddChild("Leaf").Add<Turning>().Hidden();
        Enter();
        Assert.Same(leaf, SceneHierarchyController.ReturnSceneObjectByPath<Turning>(SceneHierarchyController.GetSceneHierarchy(leaf)));
        Assert.Equal("Branch/Leaf", SceneHierarchyController.GetSceneHierarchy(leaf, leaf.Transform.Parent));
        Assert.Null(SceneHierarchyController.ReturnSceneObjectByPath("Screen/Twig", stage.Roots));
    }
}
