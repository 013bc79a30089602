/*
 * Operates widgets as a player would and checks how they look and what they hold afterwards. Most
 * tests call Open, which enters the demonstration and clicks the tab of a page, then fetch a
 * widget with Shown and drive it by pointer input and simulated time. The tests for letters and
 * for the rope build their objects themselves and call them directly. Errors that are only logged
 * are caught by Dispose in StageTest.
 */
using System.Numerics;
using Engine;
using Game.Ui;
using Interfaces;
using OvellPlugins.UI;

namespace Game.Tests.Ui;

using global::Content;

/// <summary>Plays with the demonstration of all widgets.</summary>
public class WidgetTests : StageTest
{
    /// <summary>
    /// The page has to match a toggle's name: "Panels" clicks "Panels tab". The short runs let the
    /// demonstration and then the page appear before they are used.
    /// </summary>
    void Open(string page)
    {
        Demonstration.Enter(world, "widgets");
        world.Run(0.1f);
        Click(Shown<Toggle>($"{page} tab"), 0.1f);
    }

    [Theory]
    [InlineData("Controls")]
    [InlineData("Effects")]
    [InlineData("Panels")]
    [InlineData("Screens")]
    [InlineData("Wiring")]
    [InlineData("Spares")]
    public void Every_control_of_a_page_can_be_used_twice_without_an_error(string page)
    {
        Open(page);
        // The list is fixed before the first click, because clicks may add or remove controls.
        // Joined to itself below, it gives two full rounds rather than two clicks in a row on each
        // control.
        var controls = world.FindObject($"Screen/{page}").FindAll<Selectable>().ToList();
        Assert.NotEmpty(controls);
        foreach (var control in controls.Concat(controls))
        {
            (control as IClickable)?.OnPointerClick(new());
            world.Run(1.5f, 0.05f);
            // Drawing brings out errors that arise only while rendering. No assert follows, since
            // logged errors fail the test on disposal.
            using var drawn = Picture.Of(world, 64, 36);
            // Closes a window the control may have opened, so that it does not stay over the next
            // one.
            WindowManager.PopWindow();
        }
    }

    [Fact]
    public void A_button_swells_under_the_pointer_gives_way_and_comes_to_rest()
    {
        Open("Panels");
        var button = Shown<SpringButton>("Fly");
        // The release happens at the corner of the screen, away from the button, so the scale ends
        // at 1 and not at the 1.05 of a hovered button.
        foreach (var (act, scale) in new (Action, float)[]
        {
            (() => world.Input.Move(PixelOf(button)), 1.05f), (() => world.Input.Press(PixelOf(button)), 0.94f), (() => world.Input.Release(Vector2.Zero), 1),
        })
        {
            act();
            // The first second runs in coarse frames of 0.1 s: the spring has to settle at a low
            // frame rate as well.
            world.Run(1, 0.1f);
            world.Run(0.5f);
            Assert.Equal(scale, button.Transform.LocalScale.X, 0.001f);
        }
    }

    [Fact]
    public void The_dropdown_switches_options_and_closes_also_while_the_game_is_paused()
    {
        Open("Controls");
        // Game time stands still from here on, so everything below works only if the dropdown does
        // not depend on it.
        world.Time.Scale = 0;
        var dropdown = Shown<MultiselectDropdown>();
        Click(dropdown, 0.3f);
        // Each click switches one option: Study goes on and Kitchen off, while a third stays on,
        // which gives "Stu.. Att..".
        Click(Shown<DropdownItem>("Item 1: Study"));
        Click(Shown<DropdownItem>("Item 0: Kitchen"));
        Assert.Equal("Stu.. Att..", dropdown.captionText.Content);
        Click(new Vector2(900, 300), 0.3f);
        Assert.Null(world.Find<DropdownItem>());

        // The caption image switches between all and none: the first click selects every option,
        // the next clears them.
        Click(dropdown.captionImage);
        Assert.True(dropdown.AllSelected());
        Click(dropdown.captionImage);
        Assert.Equal(("none", Art.Ui.IconStarEmpty), (dropdown.captionText.Content, dropdown.captionImage.Sprite));

        // It goes away in the frame in which the list would have faded out.
        Click(dropdown, 0.3f);
        dropdown.Hide();
        world.Run(0.14f);
        // The dropdown is switched off 0.14 s after Hide, so the removal of its items must not
        // hang on it staying active.
        dropdown.SceneObject.Active = false;
        world.Run(0.1f, 0.05f);
        Assert.Null(world.Find<DropdownItem>());
    }

    [Fact]
    public void A_group_keeps_one_toggle_on_and_shows_which()
    {
        Open("Controls");
        var toggles = world.FindAll<RoomSelectionToggle>();
        toggles[2].m_AllowTurnOff = true;
        Click(toggles[2], 0.3f);
        Click(toggles[2], 0.3f);
        // The second click would turn the toggle off, and it may do so itself, but its group wants
        // one on. The mark's scale tells the same as isOn: 1 for on, 0 for off.
        Assert.Equal([(false, 0), (false, 0), (true, 1)], toggles.Select(toggle => (toggle.isOn, toggle.SceneObject.Child("Mark").Transform.LocalScale.X)));
        toggles[0].group.SetAllTogglesOff();
        // Both have to be false: all toggles go off on demand, and the group is still one that
        // does not allow it by click.
        Assert.False(toggles[0].group.AnyTogglesOn() || toggles[0].group.allowSwitchOff);
    }

    [Fact]
    public void The_equalizer_follows_a_drag_and_its_bars_fill_the_row()
    {
        Open("Controls");
        var slider = Shown<EqualizerSlider>();
        world.Input.Press(PixelOf(slider));
        // A frame between press and move lets the slider see a drag and not just a pointer at its
        // end.
        world.Step(Tick);
        world.Input.Move(new(1270, 500));
        world.Step(Tick);
        var bars = slider.content.SceneObject.Children.Select(bar => bar.Rectangle).ToList();
        Assert.Equal((1, slider.content.Height), (slider.value, bars[^1].Height));
        Assert.Equal(slider.content.Width, bars.Sum(bar => bar.Width), 0.01f);
    }

    [Fact]
    public void The_garland_steps_through_its_modes_and_its_lamps_follow_the_melody()
    {
        Open("Effects");
        var garland = Shown<GarlandAnimation>();
        // The four modes come round again after EvenOddLightMode. The list ends on MusicLightMode,
        // which the count of flashes below needs.
        foreach (var mode in new[] { typeof(SequentialLightMode), typeof(MusicLightMode), typeof(GradientMode), typeof(EvenOddLightMode), typeof(SequentialLightMode), typeof(MusicLightMode) })
        {
            Click(garland.m_Switch);
            Assert.IsType(mode, garland.Current);
        }
        var (lamp, flashes) = (Shown<GarlandLight>(), 0);
        world.Run(0.2f, 0.002f);
        // About 2400 frames of 4 ms make 9.6 s. A flash is a rise of more than 0.3 within one
        // frame: from 0.1 to 0.9 counts, from 0.1 to 0.2 does not.
        for (var (frame, before) = (0, lamp.GetAlpha()); frame < 9.6 / 0.004; frame++, before = lamp.GetAlpha())
        {
            world.Step(0.004f);
            flashes += lamp.GetAlpha() - before > 0.3f ? 1 : 0;
        }
        Assert.Equal(25, flashes);
    }

    [Fact]
    public void A_booster_is_presented_at_its_level_once()
    {
        Open("Screens");
        var unlock = Shown<RarozUzod.Legacy.BoosterUnlockPopupController>();
        unlock.DescriptionsName = [.. "abcdef".Select(name => $"{name}")];
        unlock.BoosterView = new Sprite[6];
        // Level 6 is too early, 7 opens the popup, and 7 again does not, as it has been presented
        // by then.
        foreach (var (level, opens) in new[] { (6, false), (7, true), (7, false) })
        {
            Profile.GameLevel = level;
            unlock.InitializationTween().Play();
            world.Run(0.5f);
            // Closing doubles as the question whether the popup was open, and clears the way for
            // the next round.
            Assert.Equal(opens, unlock.boosterPopup.TryCloseWindow());
            world.Run(0.5f);
        }
        Assert.Equal("d", unlock.DescriptionText.Content);
    }

    [Fact]
    public void Letters_stand_on_a_line_and_evenly_about_a_circles_start()
    {
        var ring = stage.Screen.Add(new RingLableCreator { Letters = [stage.Screen.Label("a", 20, 40, 40), stage.Screen.Label("b", 20, 60, 40)], StartAngle = 90 });
        ring.RecalculateTextPosition("ab", TextAlignment.Center);
        Assert.Equal([-55, 5], ring.Letters.Select(letter => letter.Rectangle.AnchoredPosition.X));
        // Both letters are now equally wide, so they must stand as mirror images about the start.
        ring.Letters[1].Rectangle.Width = 40;
        ring.RoundRecalculateTextPosition(TextAlignment.Center, 100);
        Assert.Equal(-100 * MathF.Sin(0.25f), ring.Letters[0].Rectangle.AnchoredPosition.X, 0.01f);
        // A quarter of a radian is about 14.3 degrees: one letter is turned by that, the other by
        // 345.7, and together they make 360.
        Assert.Equal(360, ring.Letters.Sum(letter => letter.Transform.LocalAngles.Z), 0.1f);
    }

    [Fact]
    public void A_rope_leaves_its_ends_out_and_keeps_that_number_even()
    {
        var rope = new SceneObject().Add<TransformBezierRope>();
        rope.Reset();
        rope.m_Point1 = new(15, 0, 0);
        rope.m_Point2 = new(30, 0, 0);
        rope.Offset = 5;
        // An offset of 5 becomes 6. The line then runs from 3 to 27, so half of the offset is left
        // out at either end of the stretch from 0 to 30.
        Assert.Equal((6, 25), (rope.Offset, rope.Line.Count));
        Assert.Equal(3, rope.Line[0].X, 0.001f);
        Assert.Equal(27, rope.Line[24].X, 0.001f);
    }
}
