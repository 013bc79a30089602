using Content;
using Content.Story;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using Meta.Story;
using OvellPlugins.ContentManagement;
using RorirIzido;

namespace Game.Tests.Story;

public class MovieTests
{
    readonly World world = new() { Resources = ContentFolder.Open() };
    readonly ScenePlan scene = new(new ManagersController());
    readonly Screenplay movie;
    readonly Guide guide;
    double? endedAt;

    public MovieTests() => (movie, guide) = (new Screenplay(scene, "Movie"), Guide.AddTo(scene.Overlay));

    void Play()
    {
        if (scene.Camera.SceneObject.Scene is null)
            world.Enter("test", scene.Roots);
        endedAt = null;
        movie.Collection.BuildQueue().AppendCallback(() => endedAt = world.Time.Now).Play();
    }

    [Fact]
    public void Frames_of_a_step_play_side_by_side_and_steps_in_turn()
    {
        movie.Then(new IntervalFrame { m_Interval = 1 }, new IntervalFrame { m_Interval = 3 }).Then().Wait(2);
        Play();
        world.Run(6);

        Assert.Equal(5, endedAt!.Value, tolerance: 0.1);
    }

    [Fact]
    public void Guidance_follows_its_target_and_only_a_tap_on_that_goes_on()
    {
        var button = scene.Screen.Box("Corner", 100, 100, -60, 60).Hang(1, 0);
        const string path = "Screen/Corner";
        movie.Then(guide.Darken(path), guide.Point(path, new(1, 0)), guide.Tap(path), guide.AwaitTap(path)).Then(guide.Clear());
        Play();
        world.Run(1);
        world.Resize(2520, 1080);
        world.Run(0.1f);

        var place = button.Transform.Position;
        Assert.All(new Component[] { guide.Arrow, guide.Hand, guide.Trigger }, widget => Assert.True((widget.Transform.Position - place).Length() < 0.01f));
        Assert.Equal(place.X, guide.Vignette.HoleOrCirclePosition.X, tolerance: 0.01);
        foreach (var (pixel, ends) in new[] { (new(900, 500), false), (world.Camera.WorldToScreen(place), true) })
        {
            world.Input.Press(pixel);
            world.Input.Release(pixel);
            world.Run(1);
            Assert.Equal(ends, endedAt.HasValue);
        }
        Assert.Empty(world.Interaction.HitsAt(new(900, 500)));
    }

    [Fact]
    public void A_frame_whose_target_is_missing_holds_nothing_up_and_looks_again_next_time()
    {
        using var log = new LogLines();
        movie.Then(guide.Tap("Screen/Late"), guide.AwaitTap("Screen/Late"));
        Play();
        world.Run(0.1f);
        Assert.NotNull(endedAt);

        scene.Screen.Box("Late", 100, 100);
        Play();
        world.Run(1);
        Assert.Equal((null, 1), (endedAt, guide.Hand.GetAlpha()));
    }

    [Fact]
    public void Content_calls_and_reads_only_what_is_marked_for_it()
    {
        using var log = new LogLines();
        var victim = scene.Screen.Box("Victim", 1, 1).Add<CanvasGroup>();
        var call = new MethodInvokerFrame { m_BehaviourPath = "Screen/Victim", m_TypeName = typeof(CanvasGroup).FullName, m_MethodName = nameof(victim.DestroyNow) };
        var wait = new WaitForBooleanFrame { m_TargetObject = victim.SceneObject, m_TargetComponent = call.m_TypeName, m_TargetBoolean = nameof(victim.IsDestroyed) };
        movie.Then(call, wait);
        Play();
        world.Run(0.1f);

        Assert.True(victim != null && endedAt.HasValue && call.FindFault() is not null && wait.FindFault() is not null);
        Assert.Equal(2, log.Count(line => line.Contains("content may not")));
    }

    [Fact]
    public void A_choice_is_waited_for_each_time()
    {
        var chosen = new List<int>();
        var options = new InteractiveActionInfo { m_Options = [new() { m_Label = new() }, new() { m_Label = new() }] };
        var frame = new InteractiveActionFrame { m_InteractiveActionWizard = Choice.AddTo(scene), m_AssetLoader = new DefaultContentLoader(options) };
        frame.m_OnOptionSet.Add(chosen.Add);
        movie.Then(frame);
        foreach (var option in (int[])[1, 0])
        {
            Play();
            world.Run(1);
            Assert.Null(endedAt);
            world.FindAll<InteractiveActionButton>()[option].Get<Button>().OnClick.Raise();
            world.Run(1);
            Assert.NotNull(endedAt);
        }
        Assert.Equal([1, 0], chosen);
    }

    [Fact]
    public void Frames_wait_for_their_listener_their_dialog_and_their_button_but_not_for_a_window_or_a_skipped_scaling()
    {
        var window = scene.Add(global::Content.Frame.Of<DirectionWindow>(null));
        var dialogs = scene.AddManager(new DialogManager());
        DialogStage.AddTo(scene, dialogs);
        var action = new ActionFrame();
        var closing = new EventWindowFrame();
        var grown = scene.Screen.Box("Grown", 1, 1).Transform;
        Action goOn = null;
        action.m_Action.Add(done => goOn = done);
        closing.m_CloseWindowEvent.Add(window.CloseWindow);
        var opening = new WindowFrame { m_OpenWindow = true, m_SceneReferenceWindow = window };
        var growing = new ChangeScaleFrame { m_Target = grown, m_To = new(3), m_Duration = 9, m_SkipDuration = true };
        var rules = new HolidayRulesFrame
        {
            m_MessageBox = guide.Box,
            m_Acitvate = true,
            m_NeedConfirmation = true,
            m_RulesText = Texts.UiHome.Wallet.ShortOf,
            m_ValueNameText = Texts.UiHome.Profile.Title,
        };
        movie.Then(opening, growing)
            .Then(action).Then(closing)
            .Then(new DialogFrame { m_Player = dialogs, m_NeedLoadDialog = true, m_Loader = new DefaultContentLoader(Script.Dialog("kitchen", "end")) })
            .Then(rules);
        world.Enter("test", scene.Roots);
        scene.Start();
        Play();

        world.Run(2);
        Assert.True(window.IsActive && grown.LocalScale.X is > 1 and < 3);
        goOn();
        world.Run(2);
        Assert.Equal((false, false), (window.IsActive, guide.Box.IsActive));
        world.Find<DialogView>().m_BreakButton.OnClick.Raise();
        world.Run(6);
        Assert.Contains(Texts.UiHome.Profile.Title.Text, guide.Box.SceneObject.Find<Text>().Content);
        Assert.Equal((null, 3), (endedAt, grown.LocalScale.X));
        guide.Box.m_ContinueButton.OnClick.Raise();
        world.Run(0.1f);
        Assert.NotNull(endedAt);
    }

    [Fact]
    public void A_message_keeps_its_button_until_the_next_one_takes_its_place()
    {
        movie.Then(guide.Say(Texts.UiEvents.Bird.Rules, default, waits: true)).Then(guide.Say(Texts.UiEvents.Bird.Hungry, default, waits: false));
        Play();
        world.Run(1);
        var (words, button) = (guide.Box.SceneObject.Find<Text>(), guide.Box.m_ContinueButton);
        button.OnClick.Raise();
        while (words.Content == Texts.UiEvents.Bird.Rules.Text)
        {
            Assert.True(button.SceneObject.Active);
            world.Step(0.01f);
        }
        Assert.Equal((false, true), (button.SceneObject.Active, guide.Box.Alpha < 0.5f));
    }

    [Fact]
    public void The_check_names_a_message_that_runs_over_the_frame_in_one_of_its_forms()
    {
        TranslationManager.Initialize();
        movie.Then(guide.Say(Texts.Tutorial.Home.House, default));
        Assert.Empty(HintCheck.Faults(movie.Behaviour.SceneObject));
        guide.Box.m_Forms[1].Plate = new(-132, -172, 264, 344);
        Assert.Contains(HintCheck.Faults(movie.Behaviour.SceneObject), fault => fault.StartsWith("message home/house, form 1: in DE"));
    }

    [Fact]
    public void A_movie_of_the_levels_side_holds_arrow_and_message_until_its_panel_is_closed()
    {
        Demonstration.Enter(world, "match-movie");
        world.Run(4);
        var arrow = world.Find<TutorialArrow>();
        var box = world.Find<TutorialMessageBox>();
        var panel = world.Find<DirectionPopup>();
        Assert.Equal((1, true, true), (arrow.Alpha, box.IsActive, panel.IsActive));
        Assert.Equal(2.3f, arrow.Transform.Position.X, 0.01f);
        panel.ClosePanel();
        world.Run(1);
        Assert.Equal((0, false), (arrow.Alpha, box.IsActive));
    }

    sealed class Pause : BaseFramePartObject
    {
        public float Seconds;

        public override CTween GetFrame() => CTween.Interval(Seconds);
    }

    [Fact]
    public void A_movie_that_is_a_record_plays_as_one_in_a_scene_and_passes_over_parts_without_a_tween()
    {
        BaseFrameObject Step(params List<BaseFramePartObject> parts) => new() { m_FrameParts = parts };
        var record = new BaseMoiveObject { m_Frames = [Step(new Pause { Seconds = 1 }, new Pause { Seconds = 2 }), Step(new DialogFrameObject()), Step(new Pause { Seconds = 1 })] };
        record.BuildMovie().AppendCallback(() => endedAt = world.Time.Now).Play();
        world.Run(4);
        Assert.Equal(3, endedAt!.Value, tolerance: 0.1);
    }

    sealed class Never : ITutorialValidator
    {
        public bool IsValid() => false;
    }

    [Fact]
    public void A_tutorial_plays_once_when_it_is_due_and_one_that_is_rejected_counts_as_seen()
    {
        movie.Wait(1);
        world.Enter("test", scene.Roots);
        TutorialSet From(int level) =>
            new() { m_Tutorial = movie.Collection, m_Trigger = new RepoTrigger($"from {level}"), m_Conditions = [new LevelRequirementCondition(LogicOperator.GreaterThenOrEquals, level)] };
        TutorialSet[] sets = [From(1), From(2), From(9)];
        sets[0].m_TutorialValidators.Add(new Never());
        Profile.GameLevel = 2;
        var handler = new TutorialHandler(sets);

        Assert.Equal((false, true), (handler.CheckAvailableTutorials(), handler.CheckAvailableTutorials()));
        handler.ShowAvailableTutorial(null);
        Assert.False(sets[1].Trigger.IsTriggered());
        world.Run(2);
        Assert.Equal([true, true, false], sets.Select(set => set.Trigger.IsTriggered()));
        Assert.False(handler.CheckAvailableTutorials());
    }
}
