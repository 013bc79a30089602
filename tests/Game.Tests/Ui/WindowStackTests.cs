/*
 * Tests the window stack: which window is on top, which callbacks it raises in what order, and how
 * shade and HUD follow. The test class attaches itself as observer of the window manager, so
 * PushManager and PopManager here decide who holds the screen and what the HUD shows. Three
 * windows, A, B and C, are made for each case, and their callbacks are written to heard as lines
 * such as "A OnOpen". Tests open and close windows in some order, let time pass and compare heard
 * with what they expect. AssertAtRest then checks that windows, shade, HUD and input agree with
 * the stack.
 */
using System.Numerics;
using Engine;
using Game.App;
using Game.Ui;
using RorirIzido;
using static Game.Ui.WindowManager.Window.CallbackType;

namespace Game.Tests.Ui;

using global::Content;

public class WindowStackTests : StageTest, IMetaManagerObserver
{
    /// <summary>
    /// A letter serves as the window's name, as its key in the HUD and as the start of its lines in
    /// heard.
    /// </summary>
    const string Names = "ABC";
    /// <summary>
    /// A pixel near the left edge, outside the windows, for clicks that hit only the shade.
    /// </summary>
    static readonly Vector2 beside = new(30, 300);

    readonly Dictionary<char, DirectionWindow> windows = [];
    readonly List<string> heard = [];
    /// <summary>
    /// True between PushManager and PopManager; both assert it, so taking the screen twice or
    /// giving it back twice fails the test.
    /// </summary>
    bool holdsScreen;
    /// <summary>
    /// Runs once, at the end of the next PopManager.
    /// </summary>
    Action whenScreenIsFree;

    public WindowStackTests()
    {
        // The HUD needs an element for each key a window asks for, and "home" for the time when no
        // window is open.
        AddStrip("A", "B", "C", "home");
        stage.Hud.m_DefaultInterfaceKeys = ["home"];
        stage.Windows.Attach(this);
        foreach (var name in Names)
        {
            var window = windows[name] = stage.Add(Frame.Of<DirectionWindow>(null).Showing($"{name}"));
            // Every kind of callback is listened to, so an extra one shows up as much as a missing
            // one.
            foreach (var type in Enum.GetValues<WindowManager.Window.CallbackType>())
                window.AddListener(type, () => heard.Add($"{name} {type}"));
        }
    }

    /// <summary>
    /// The answer tells the manager whether the HUD could show the keys of its window.
    /// </summary>
    bool IMetaManagerObserver.PushManager(MetaManager manager)
    {
        Assert.False(holdsScreen);
        return holdsScreen = stage.Hud.SetActiveInterfaces(manager.GetInterfaceKeys());
    }

    void IMetaManagerObserver.PopManager()
    {
        Assert.True(holdsScreen);
        holdsScreen = false;
        // The flag is cleared before this call, which may close windows, and the HUD returns to
        // its default only after it.
        stage.Windows.Unfocus();
        stage.Hud.DefaultStatement();
        (var next, whenScreenIsFree) = (whenScreenIsFree, null);
        // Comes last, for DefaultStatement would otherwise wipe out the keys of a window opened
        // here. The field has been emptied before, so the action does not run again when that
        // window closes.
        next?.Invoke();
    }

    void IMetaManagerObserver.RemoveManager(MetaManager metaManager) => Assert.Fail("the stack only pops itself");

    /// <summary>Every row of that many pushes (a letter) and pops (a dash) that can be done.</summary>
    static IEnumerable<string> Rows(int length, string open = "") => length == 0 ? [""] : Names.Except(open)
        .SelectMany(name => Rows(length - 1, open + name).Select(rest => name + rest))
        .Concat(open == "" ? [] : Rows(length - 1, open[..^1]).Select(rest => '-' + rest));

    /// <summary>
    /// The pause between clicks: with 0 the next click comes in the following frame, with 0.08 in
    /// the middle of an effect, with 0.4 after it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.08f)]
    [InlineData(0.4f)]
    public void Pushes_and_pops_in_every_order_raise_their_callbacks_and_the_hud_follows(float pause)
    {
        // The buttons stand on the overlay, where they can be clicked although windows are open.
        var buttons = Names.Append('-').Index().ToDictionary(it => it.Item, it => stage.Overlay.WordButton($"{it.Item}", 80, 60, 580, it.Index * 70));
        foreach (var (name, button) in buttons)
            button.OnClick.Add(name == '-' ? () => WindowManager.PopWindow() : windows[name].OpenWindow);
        Enter();

        foreach (var row in Rows(Rounds.Of(5, 7)))
        {
            // The string open is a model of the stack with its top at the end. For the row "AB-CB"
            // it grows to "ACB", and the 5 - 2 * 1 = 3 dashes added below empty it again.
            var (open, expected) = ("", new List<string>());
            heard.Clear();
            // What is open at the end of a row is closed as well.
            foreach (var step in row + new string('-', row.Length - 2 * row.Count('-')))
            {
                var (before, was) = (heard.Count, open);
                open = step == '-' ? open[..^1] : open + step;
                // Popping B from "AB" gives B OnClose, B OnHide, B OnClosed, A OnShow. Pushing B
                // onto "A" gives A OnHide, B OnOpen, B OnShow, B OnOpened.
                string[] told = step == '-'
                    ? [$"{was[^1]} OnClose", $"{was[^1]} OnHide", $"{was[^1]} OnClosed", .. open.TakeLast(1).Select(below => $"{below} OnShow")]
                    : [.. was.TakeLast(1).Select(below => $"{below} OnHide"), $"{step} OnOpen", $"{step} OnShow", $"{step} OnOpened"];
                expected.AddRange(told);

                Click(buttons[step]);
                // Only what is raised with the click itself can be compared here; the callbacks at
                // the end of effects are compared once the row is done.
                Assert.Equal(told.Where(ComesAtOnce), heard.Skip(before).Where(ComesAtOnce));
                Assert.Equal([open == "" ? "home" : $"{open[^1]}"], HudKeys);
                world.Run(pause, 0.04f);
            }
            // Lets the last effects end, so that the late callbacks are in heard before the
            // comparison.
            world.Run(0.4f, 0.04f);
            // The ends of effects fall between those of other windows, but each window hears its own in order.
            Assert.Equal(expected.OrderBy(line => line[0]), heard.OrderBy(line => line[0]));
            AssertAtRest();
        }

        // OnOpened and OnClosed are the two that wait for an effect, and the only ones that end in
        // "ed".
        static bool ComesAtOnce(string line) => !line.EndsWith("ed");
    }

    [Fact]
    public void Windows_stay_while_the_player_is_in_another_program_and_close_with_notice_when_a_manager_takes_the_screen()
    {
        Enter();
        windows['A'].OpenWindow();
        windows['B'].OpenWindow();
        world.Run(0.4f);
        heard.Clear();
        // Focus is lost first and then regained; neither may raise a callback or change the top
        // window.
        foreach (var isBack in new[] { false, true })
        {
            world.SetFocus(isBack);
            world.Run(0.4f);
        }
        Assert.Empty(heard);
        Assert.Same(windows['B'], stage.Windows.PeekWindow());

        ((IMetaManagerObserver)this).PopManager();
        // PopManager was called from outside here, as when another manager takes the screen, so
        // its Unfocus meets a stack with two windows in it.
        world.Run(0.6f);
        // RemoveAll returns how many lines it took out: one complaint is expected, and Dispose
        // must not come across it.
        Assert.Equal(1, log.RemoveAll(line => line.Contains("Unfocused with not empty stack")));
        // The stack is emptied from the top, so B ends before A.
        Assert.Equal(["B OnClosed", "A OnClosed"], heard.Where(line => line.EndsWith("OnClosed")));
        AssertAtRest();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Random_clicks_leave_no_window_half_open(int seed)
    {
        foreach (var (i, name) in Names.Index())
        {
            // For A the next is B and the last is C; for C they are A and B. Every window can thus
            // lead to both others.
            var (window, next, last) = (windows[name], windows[Names[(i + 1) % 3]], windows[Names[(i + 2) % 3]]);
            var body = window.SceneObject.Child("Body");
            // B alone waits for its closing animation, so the clicks mix both ways of closing.
            window.m_WaitCloseAnimation = name == 'B';
            body.WordButton("Over", 250, 200, -130, 100).OnClick.Add(next.OpenWindow);
            // The other window is opened only if this one agreed to close.
            body.WordButton("Instead", 250, 200, 130, 100).OnClick.Add(() => _ = window.TryCloseWindow() && last.TryOpenWindow());
            body.WordButton("Close", 250, 200, -130, -110).OnClick.Add(window.CloseWindow);
            // The listener is added before the closing starts, so it cannot miss OnClosed. C
            // reopens itself, while A and B open the next one.
            body.WordButton("After", 250, 200, 130, -110).OnClick.Add(() => Once(window, OnClosed, (name == 'C' ? window : next).OpenWindow).CloseWindow());
            // The three buttons stand side by side at -425, 0 and 425 and nearly fill the screen,
            // so a click with no window open rarely misses.
            stage.Screen.WordButton("Open", 420, 700, (i - 1) * 425).OnClick.Add(window.OpenWindow);
        }
        Enter();

        // A fixed seed repeats the same clicks, so a failing case can be run again.
        var random = new Random(seed);
        for (var click = 1; click <= Rounds.Of(2000, 50_000); click++)
        {
            // Two clicks in three are followed by the next one a frame later, so many of them hit
            // windows that are still moving.
            Click(new Vector2(random.Next(300, 980), random.Next(60, 660)), random.Next(3) == 0 ? 0.15f : 0);
            // Every 20th click is followed by a rest long enough for all effects to end; a window
            // left half open is noticed there.
            if (click % 20 > 0)
                continue;
            world.Run(0.8f, 0.04f);
            AssertAtRest();
        }
        // Guards against a test that passes because its clicks hit nothing: each window must have
        // opened fully at least 100 times.
        Assert.All(Names, name => Assert.InRange(heard.Count($"{name} OnOpened".Equals), 100, int.MaxValue));
        Assert.DoesNotContain(log, line => line.Contains("Reverse windows"));
    }

    /// <summary>
    /// Whichever callback asks for the closing, the opening is told to its end first: a close asked
    /// for in OnOpen still comes after OnOpened.
    /// </summary>
    [Theory]
    [InlineData(OnOpen)]
    [InlineData(OnShow)]
    [InlineData(OnOpened)]
    public void A_listener_may_close_the_window_while_it_opens(WindowManager.Window.CallbackType moment)
    {
        Enter();
        Once(windows['A'], moment, windows['A'].CloseWindow).OpenWindow();
        world.Run(1);
        Assert.Equal(["A OnOpen", "A OnShow", "A OnOpened", "A OnClose", "A OnHide", "A OnClosed"], heard);
        AssertAtRest();
    }

    [Fact]
    public void A_window_that_opens_again_as_soon_as_the_screen_is_free_has_been_closed_before()
    {
        Enter();
        windows['A'].OpenWindow();
        world.Run(0.5f);
        // PopManager will call this while the window is still on its way out; its OnClosed has to
        // come before the second OnOpen.
        whenScreenIsFree = windows['A'].OpenWindow;
        Click(windows['A'].m_CloseButton, 1);
        string[] opening = ["A OnOpen", "A OnShow", "A OnOpened"];
        Assert.Equal([.. opening, "A OnClose", "A OnHide", "A OnClosed", .. opening], heard);
        AssertAtRest();
    }

    [Fact]
    public void A_window_that_changes_its_mind_on_the_way_turns_round_there()
    {
        Enter();
        var window = windows['A'];
        // The changes come 0.05 s apart, so each one meets an effect that has not ended. B joins
        // in because covering A and uncovering it also turn A's effect round.
        foreach (var change in (Action[])[window.OpenWindow, window.CloseWindow, window.OpenWindow, windows['B'].OpenWindow, windows['B'].CloseWindow, window.CloseWindow])
        {
            var before = (window.GetAlpha(), window.Transform.LocalPosition);
            change();
            // A window caught on the way must go on from its present alpha and position, without a
            // jump. One that stands in place at full alpha is left out, since a change may set it
            // to the start of an effect.
            if (before != (1, Vector3.Zero))
                Assert.Equal(before, (window.GetAlpha(), window.Transform.LocalPosition));
            world.Run(0.05f);
            // Shows that the window really moves, or the check above would prove nothing.
            Assert.NotEqual(before, (window.GetAlpha(), window.Transform.LocalPosition));
        }
        world.Run(0.5f);
        AssertAtRest();
    }

    [Fact]
    public void Nothing_behind_shines_through_while_one_window_takes_another_s_place()
    {
        Enter();
        var (first, second) = (windows['A'], windows['B']);
        first.OpenWindow();
        world.Run(0.5f);
        foreach (var change in (Action[])[second.OpenWindow, second.CloseWindow, () => _ = first.TryCloseWindow() && second.TryOpenWindow()])
        {
            change();
            for (var frame = 0; frame < 30; frame++)
            {
                world.Step(Tick);
                // The product is the share of the background seen through both windows. Alphas of
                // 0.8 and 0.6 give 0.2 * 0.4 = 0.08, which passes; 0.5 and 0.5 give 0.25, which
                // does not.
                Assert.InRange((1 - Shown(first)) * (1 - Shown(second)), 0, 0.1f);
            }
        }

        // An inactive window covers nothing, whatever alpha it still has.
        static float Shown(SlidingWindow window) => window.SceneObject.Active ? window.GetAlpha() : 0;
    }

    [Fact]
    public void A_window_that_a_tween_makes_is_not_seen_before_it_opens()
    {
        Enter();
        var template = Frame.Of<DirectionWindow>(null).Root;
        DirectionWindow made = null;
        // The clone is made in the middle of a frame, while tweens are running, and not between
        // frames as in the other tests.
        CTween.DelayCall(0.1f, () => made = template.Clone(stage.Windows.SceneObject).Get<DirectionWindow>()).Play();
        // Stops right after the frame in which the clone was made: if it were still active by
        // then, it would be seen for a moment.
        while (made is null)
            world.Step(Tick);
        Assert.False(made.SceneObject.Active);

        made.OpenWindow();
        world.Run(0.5f);
        Assert.True(made.SceneObject.Active);
        Click(made.m_CloseButton, 0.5f);
        Assert.False(made.SceneObject.Active);
    }

    [Theory, InlineData(0), InlineData(0.1f)]
    public void The_room_stays_dark_from_one_window_to_the_next(float pause)
    {
        Enter();
        windows['A'].OpenWindow();
        world.Run(0.5f);
        var shade = stage.Windows.m_Fade.Get<CanvasGroup>();
        windows['A'].CloseWindow();
        world.Run(pause);
        // After a pause of 0.1 the shade may have begun to clear. It must rise from that value to
        // 1 and not dip below it or start afresh.
        var before = shade.Alpha;
        windows['B'].OpenWindow();
        for (var i = 0; i < 30; i++)
        {
            Assert.InRange(shade.Alpha, before, 1);
            world.Step(Tick);
        }
        Assert.Equal(1, shade.Alpha);
        AssertAtRest();
    }

    [Fact]
    public void The_room_lights_up_evenly_when_the_last_window_closes()
    {
        Enter();
        windows['A'].OpenWindow();
        world.Run(0.5f);
        var shade = stage.Windows.m_Fade.Get<CanvasGroup>();
        windows['A'].CloseWindow();
        // Ends when the shade switches itself off. A drop below 0 would mean it darkened again,
        // one above 0.1 a jump, so clearing from 1 takes about ten frames or more.
        for (var before = shade.Alpha; shade.SceneObject.Active; before = shade.Alpha)
        {
            world.Step(Tick);
            Assert.InRange(before - shade.Alpha, 0, 0.1f);
        }
        Assert.Equal(0, shade.Alpha);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void The_room_stays_dark_and_empty_until_the_window_is_there_that_another_made_way_for(bool follows)
    {
        Enter();
        var (shade, last) = (stage.Windows.m_Fade.Get<CanvasGroup>(), windows['A']);
        last.OpenWindow();
        world.Run(0.5f);
        if (follows)
            Once(last, OnClosed, windows['B'].OpenWindow);
        // Unlike an ordinary close, this keeps the shade dark and the HUD on A's key for as long
        // as A can be seen.
        last.MakeWay();
        while (last.IsVisible)
        {
            Assert.Equal((1, "A"), (shade.Alpha, HudKeys.Single()));
            world.Step(Tick);
        }
        // Time enough for B to come if it follows, or else for the shade to clear and the HUD to
        // go home.
        world.Run(0.5f);
        Assert.Equal(follows ? (1, "B") : (0, "home"), (shade.Alpha, HudKeys.Single()));

        // It is an ordinary window again.
        last.OpenWindow();
        world.Run(0.5f);
        windows['B'].CloseWindow();
        last.CloseWindow();
        // One frame is enough: after an ordinary close the HUD does not wait for the window to
        // disappear, as it did after MakeWay.
        world.Step(Tick);
        Assert.Equal(["home"], HudKeys);
    }

    [Fact]
    public void A_click_beside_closes_only_what_allows_it_and_a_window_below_is_taken_out_at_once()
    {
        Enter();
        windows['C'].CloseOnFadeClick = false;
        Assert.All(Names, name => Assert.True(windows[name].TryOpenWindow()));
        // A window that is already in the stack is refused, even when it is not on top.
        Assert.False(windows['A'].TryOpenWindow());
        world.Run(0.5f);
        Click(beside, 0.5f);
        Assert.Same(windows['C'], stage.Windows.PeekWindow());

        heard.Clear();
        Assert.True(windows['B'].TryCloseWindow());
        // B was hidden when C covered it, so it raises no second OnHide, and with nothing to be
        // seen there is no effect to wait for.
        Assert.Equal(["B OnClose", "B OnClosed"], heard);
        AssertAtRest();
        // B goes on top this time, so the stack is now A, C, B and is taken apart in the reverse
        // order.
        Assert.True(windows['B'].TryOpenWindow());
        world.Run(0.5f);
        AssertAtRest();
        Click(windows['B'].m_CloseButton, 0.5f);
        Click(windows['C'].m_CloseButton, 0.5f);
        Assert.Same(windows['A'], stage.Windows.PeekWindow());
        Click(beside, 0.5f);
        // An empty stack has given the screen back, and popping it returns false.
        Assert.False(holdsScreen || WindowManager.PopWindow());
    }

    [Fact]
    public void A_click_beside_a_window_that_is_still_coming_was_not_meant_for_it()
    {
        Enter();
        windows['A'].OpenWindow();
        world.Run(0.1f);
        // At 0.1 s the window is still coming and the click is ignored; the same click after it
        // has opened closes it.
        Click(beside, 0.5f);
        Assert.Same(windows['A'], stage.Windows.PeekWindow());
        Click(beside, 0.5f);
        Assert.True(stage.Windows.Empty);

        // Once it has opened, such a click counts as one on the cross, whatever else in the window still has to be taken in.
        windows['B'].SceneObject.AddChild("Buy", new Rectangle(10, 10)).Add(new Button { IsWeighty = true });
        windows['B'].OpenWindow();
        world.Run(0.4f);
        Click(beside, 0.5f);
        Assert.True(stage.Windows.Empty);
        // With a weighty cross the click beside needs longer too: it is ignored 0.5 s after the
        // opening and accepted about a second later.
        windows['B'].m_CloseButton.IsWeighty = true;
        windows['B'].OpenWindow();
        world.Run(0.5f);
        Click(beside, 1);
        Assert.Same(windows['B'], stage.Windows.PeekWindow());
        Click(beside, 0.5f);
        Assert.True(stage.Windows.Empty);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_window_that_is_closed_as_soon_as_another_covers_it_leaves_gently_unless_it_would_have_stayed(bool stays)
    {
        Enter();
        // Such a window stays in sight when another covers it, so the closing that follows meets
        // it in a different state.
        windows['A'].m_HideDisabled = stays;
        windows['A'].OpenWindow();
        world.Run(0.5f);
        windows['B'].OpenWindow();
        windows['A'].CloseWindow();
        world.Run(2 * Tick);
        // Two frames later, a window that was being hidden is still there and fading, with an
        // alpha between 0.1 and 0.95. One that would have stayed is gone at once.
        Assert.Equal(!stays, windows['A'].SceneObject.Active);
        Assert.InRange(windows['A'].GetAlpha(), 0.1f, stays ? 1 : 0.95f);
        world.Run(0.5f);
        AssertAtRest();
    }

    [Fact]
    public void A_push_with_effects_waits_to_be_played_and_a_manager_leaves_its_windows_to_the_next()
    {
        // A second manager, which takes over the windows once the first is destroyed.
        var heir = stage.Overlay.Add<WindowManager>();
        Enter();
        Assert.True(WindowManager.PushWithEffects(windows['A'], out var tween));
        // Until the tween is played, the push counts for little: the window cannot be closed and
        // no callback has been raised.
        Assert.False(windows['A'].TryCloseWindow());
        Assert.Empty(heard);
        tween.Play();
        windows['B'].OpenWindow();

        stage.Windows.DestroyNow();
        // The stack moves over with its order kept, B still on top of A.
        Assert.True(heir.Contains(windows['A']) && heir.PeekWindow() == windows['B']);
        Assert.False(windows['C'].TryOpenWindow());
    }

    [Fact]
    public void The_locker_keeps_its_longest_time_and_forgets_an_opening_that_was_taken_back()
    {
        Enter();
        LoadingLockerPanel.Open();
        // Closed in the same frame as it was opened, so no panel may turn up later.
        LoadingLockerPanel.Close();
        world.Run(1);
        Assert.True(stage.Windows.Empty);

        LoadingLockerPanel.Open(5);
        // The shorter time must not replace the longer one.
        LoadingLockerPanel.Open(2);
        world.Run(0.5f);
        // A click beside does not close the locker. About 4.5 s after opening it is still there,
        // longer than 2 but short of 5; a second later it is gone.
        Click(beside, 4);
        Assert.False(stage.Windows.Empty);
        world.Run(1);
        Assert.True(stage.Windows.Empty);
        Assert.Equal(4, stage.Windows.SceneObject.Children.Count);
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(2520, 1080)]
    public void An_open_window_and_the_hud_follow_a_resize(int width, int height)
    {
        Enter();
        windows['A'].OpenWindow();
        // The resize falls into the opening effect, so the window has to find the new centre while
        // it moves.
        world.Run(0.1f);
        world.Resize(width, height);
        world.Run(0.5f);
        Assert.Equal(width / 2f, PixelOf(windows['A']).X, 1f);
        Assert.Equal(height / 2f, PixelOf(windows['A']).Y, 1f);
        // Screen y grows upwards, so (0, height) is the top left corner. The HUD element must stay
        // near it at either size.
        Assert.InRange(Vector2.Distance(PixelOf(stage.Hud.m_Parts[0].Visible[0]), new(0, height)), 30, 100);
    }

    /// <summary>
    /// Returns the window so that the opening or closing can be chained on, with the listener
    /// already in place.
    /// </summary>
    static WindowManager.Window Once(WindowManager.Window window, WindowManager.Window.CallbackType moment, Action action)
    {
        window.AddListener(moment, Run);
        return window;

        void Run()
        {
            // Removed before the action runs, since the action may bring about the same moment
            // again and would then be repeated.
            window.RemoveListener(moment, Run);
            action();
        }
    }

    /// <summary>
    /// Call it only when all effects have ended, since a window that is still changing fails it.
    /// With an empty stack top is null, and no window may be visible.
    /// </summary>
    void AssertAtRest()
    {
        var top = stage.Windows.PeekWindow();
        foreach (var window in windows.Values)
        {
            // In order: nothing is moving, active means being in the stack, and only the top
            // window is visible and switched on.
            Assert.Equal((false, stage.Windows.Contains(window), window == top, window == top), (window.IsChanging, window.IsActive, window.IsVisible, window.SceneObject.Active));
            if (window != top)
                continue;
            Assert.Equal((1, Vector3.Zero), (window.GetAlpha(), window.Transform.LocalPosition));
            // The cross must be the first thing hit at its own centre, so nothing invisible lies
            // over the window and catches clicks.
            Assert.Same(window.m_CloseButton.SceneObject, world.Interaction.HitsAt(PixelOf(window.m_CloseButton))[0]);
        }
        // Shade and screen are held exactly as long as a window is open.
        Assert.Equal((top != null, top != null), (stage.Windows.m_Fade.SceneObject.Active, holdsScreen));
        Assert.Equal(top?.GetInterfacesKeys() ?? ["home"], HudKeys);
        // Input that was locked during an effect has to be released again.
        Assert.True(world.Interaction.Enabled);
    }
}
