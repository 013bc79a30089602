using Engine;
using RorirIzido;

namespace Game.Tests.Tweening;

/// <summary>How a tween lives: its steps, callbacks, pauses and ends.</summary>
public class TweenTests
{
    readonly World world = new();
    readonly List<string> heard = [];

    public TweenTests() => world.Step(0.25f);

    CTween Spoken(CTween tween, string name = "")
    {
        tween.AddListenerOnStart(() => heard.Add($"{name}start"));
        tween.AddListenerOnComplete(() => heard.Add($"{name}end"));
        return tween;
    }

    [Fact]
    public void An_instant_tween_runs_within_the_call_that_plays_it()
    {
        var tween = Spoken(CTween.Empty);
        tween.AddListenerOnComplete(() => heard.Add($"completed: {tween.IsCompleted}, tweening: {tween.IsTweening}"));
        tween.Play();
        Assert.Equal(["start", "end", "completed: False, tweening: True"], heard);
        Assert.True(tween is { IsCompleted: true, IsTweening: false, IsDestroyed: false });
    }

    [Fact]
    public void Ended_tweens_leave_neither_objects_nor_entries_behind()
    {
        var objects = world.ActiveScene.Roots.Count;
        var tweens = new List<CTween>();
        for (var i = 0; i < 10_000; i++)
        {
            CTween tween = i % 2 == 0 ? CTween.DoValue(0.5f, _ => { }) : CTween.Queue(CTween.Interval(0.25f), CTween.Empty);
            tweens.Add(tween);
            tween.Play();
        }
        Assert.True(CTween.IsInProgress(tweens[0].ID));

        world.Run(1, 0.25f);
        Assert.All(tweens, tween => Assert.True(tween.IsCompleted));
        Assert.DoesNotContain(tweens, tween => CTween.GetTween(tween.ID, out _));
        Assert.Equal(objects, world.ActiveScene.Roots.Count);
        Assert.Equal(0, world.Routines.Count);
    }

    [Fact]
    public void A_reset_tween_runs_once_more_from_its_start()
    {
        var values = new List<float>();
        var tween = Spoken(CTween.DoValue(0.5f, values.Add).SetLoopType(CTweenLoop.Clamp, 1));
        for (var run = 0; run < 2; run++)
        {
            values.Clear();
            tween.Play();
            world.Run(1, 0.25f);
            Assert.Equal([0, 0.5f, 1], values.Take(3));
            tween.Reset();
        }
        Assert.Equal(["start", "end", "start", "end"], heard);
    }

    [Fact]
    public void A_tween_can_start_anew_from_its_own_end()
    {
        var runs = 0;
        var tween = CTween.Interval(0.5f);
        tween.SetOnComplete(() =>
        {
            if (++runs == 3)
                return;
            tween.Reset();
            tween.Play();
        });
        tween.Play();
        world.Run(3, 0.25f);
        Assert.Equal(3, runs);
        Assert.True(tween.IsCompleted);
    }

    [Fact]
    public void A_paused_tween_waits_with_its_companions()
    {
        float value = 0, companion = 0;
        var tween = CTween.DoValue(1, v => value = v);
        tween.Merge(CTween.DoValue(2, v => companion = v));
        tween.Play();
        world.Step(0.25f);
        tween.Pause();
        world.Run(5, 0.25f);
        Assert.Equal((0.25f, 0.125f), (value, companion));

        tween.Play();
        world.Step(0.25f);
        Assert.Equal((0.5f, 0.25f), (value, companion));
    }

    [Fact]
    public void Playing_again_after_a_reset_in_mid_run_keeps_the_pace()
    {
        float value = 0;
        var tween = CTween.DoValue(1, v => value = v);
        tween.Play();
        world.Step(0.25f);
        tween.Reset();
        tween.Play();
        world.Step(0.25f);
        Assert.Equal(0.25f, value);
    }

    [Theory]
    [InlineData("new", true, "start end")]
    [InlineData("new", false, "")]
    [InlineData("running", true, "start end")]
    [InlineData("running", false, "start")]
    [InlineData("ended", true, "start end")]
    public void Destruction_completes_what_has_not_ended_yet(string state, bool complete, string expected)
    {
        float value = 0;
        var tween = Spoken(CTween.DoValue(1, v => value = v));
        if (state != "new")
            tween.Play();
        if (state == "ended")
            world.Run(2, 0.25f);

        tween.Destroy(complete);
        tween.Destroy(true);
        tween.Play();
        world.Run(2, 0.25f);
        Assert.Equal(expected, string.Join(" ", heard));
        Assert.Equal(complete ? 1 : 0, value);
        Assert.False(CTween.GetTween(tween.ID, out var standIn));
        Assert.NotSame(tween, standIn);
    }

    [Fact]
    public void A_completion_that_destroys_its_own_tween_is_heard_once()
    {
        var tween = CTween.Empty;
        tween.SetOnComplete(() =>
        {
            heard.Add("end");
            CTween.Destroy(tween.ID, true);
        });
        tween.Play();
        Assert.Equal(["end"], heard);
    }

    [Fact]
    public void A_tween_ends_with_its_scene_unless_it_is_kept()
    {
        float lost = 0, kept = 0;
        CTween.DoValue(1, v => lost = v).Play();
        var keeper = CTween.DoValue(1, v => kept = v);
        keeper.SetDontDestoryOnLoad();
        keeper.Play();
        world.Enter("next");
        world.Run(2, 0.25f);
        Assert.Equal((0, 1), (lost, kept));
    }

    [Fact]
    public void A_tween_that_lost_its_scene_stands_still_unfound_until_it_is_reset_or_completed()
    {
        float value = 0;
        var change = CTween.DoValue(1, v => value = v);
        var tween = Spoken(CTween.Queue(change));
        tween.Play();
        world.Step(0.25f);
        world.Enter("next");
        tween.Play();
        world.Run(2, 0.25f);
        Assert.Equal(0.25f, value);
        Assert.DoesNotContain([tween, change], lost => CTween.GetTween(lost.ID, out _));

        tween.Reset();
        tween.Play();
        Assert.Equal(0, value);
        world.Enter("last");
        world.Step(0.25f);
        tween.Destroy(true);
        Assert.Equal(1, value);
        Assert.Equal(["start", "start", "end"], heard);
    }

    [Fact]
    public void A_tween_told_to_stay_is_found_until_it_is_destroyed()
    {
        var tween = CTween.Empty.SetDestroyOnComplete(false);
        tween.Play();
        Assert.True(CTween.GetTween(tween.ID, out _));

        var gone = CTween.Empty.SetDestroyOnComplete(true);
        gone.Play();
        Assert.True(gone.IsDestroyed);
    }
}
