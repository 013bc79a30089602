using Engine;
using RorirIzido;

namespace Game.Tests.Tweening;

public class CompositeTests
{
    readonly World world = new();
    readonly List<string> heard = [];

    public CompositeTests() => world.Step(0.25f);

    Action Say(string word) => () => heard.Add(word);

    [Fact]
    public void A_queue_runs_instant_steps_in_the_frame_of_their_neighbours()
    {
        var queue = CTween.Queue().AppendCallback(Say("a")).AppendInterval(0.5f).AppendCallback(Say("b")).AppendCallback(Say("c"));
        queue.SetOnComplete(Say("end"));
        queue.Play();
        Assert.Equal(["a"], heard);
        world.Step(0.25f);
        Assert.Equal(["a"], heard);
        world.Step(0.25f);
        Assert.Equal(["a", "b", "c", "end"], heard);
    }

    [Fact]
    public void A_group_lasts_as_long_as_its_longest_member()
    {
        var group = CTween.Group(CTween.DelayCall(0.5f, Say("short")), CTween.DelayCall(1.5f, Say("long"))).JoinCallback(Say("at once"));
        group.SetOnComplete(Say("end"));
        group.Play();
        world.Run(1, 0.25f);
        Assert.Equal(["at once", "short"], heard);
        world.Run(0.5f, 0.25f);
        Assert.Equal(["at once", "short", "long", "end"], heard);
    }

    [Fact]
    public void A_sequence_runs_its_stages_in_turn_and_their_tweens_together()
    {
        var sequence = CTween.Sequence()
            .Join(CTween.DelayCall(0.5f, Say("1a")))
            .Join(CTween.DelayCall(0.25f, Say("1b")))
            .SetOnGroupComplete(Say("stage"))
            .Append([CTween.DelayCall(0.25f, Say("2")), CTween.DelayCall(0.25f, Say("3"))])
            .JoinCallback(Say("3 begins"));
        Assert.Equal(1, sequence.Duration());
        Assert.Equal(3, sequence.Count);
        sequence.Play();
        world.Run(1, 0.25f);
        Assert.Equal(["1b", "1a", "stage", "2", "3 begins", "3"], heard);
    }

    public static TheoryData<CTween, float> Durations => new()
    {
        { CTween.Group(CTween.Interval(0.5f), CTween.Interval(1.5f)), 1.5f },
        { CTween.Queue(CTween.Interval(0.5f), CTween.Interval(1.5f)), 2 },
        { CTween.Interval(2).SetDelay(1), 3 },
        { CTween.Group(CTween.Interval(1), CTween.WaitUntil(() => true)), float.NaN },
        { CTween.Queue(CTween.Interval(1), CTween.WaitWhile(() => true)), float.NaN },
        { CTween.Group(), 0 },
        { CTween.Queue(), 0 },
    };

    [Theory, MemberData(nameof(Durations), DisableDiscoveryEnumeration = true)]
    public void A_composite_knows_its_duration_when_all_members_do(CTween tween, float seconds) => Assert.Equal(seconds, tween.Duration());

    [Fact]
    public void Destroying_a_queue_with_completion_finishes_every_step_in_order()
    {
        float value = 0;
        var queue = CTween.Queue(CTween.Interval(5), CTween.DoValue(1, v => value = v)).AppendCallback(Say("step"));
        queue.AddListenerOnStart(Say("start")).AddListenerOnComplete(Say("end"));
        queue.Destroy(true);
        Assert.Equal(["step", "start", "end"], heard);
        Assert.Equal(1, value);
    }

    [Fact]
    public void A_destroyed_member_no_longer_holds_its_composite()
    {
        var member = CTween.Interval(100);
        var queue = CTween.Queue(member).AppendCallback(Say("next"));
        queue.Play();
        world.Step(0.25f);
        member.Destroy(false);
        world.Step(0.25f);
        Assert.Equal(["next"], heard);
    }

    [Fact]
    public void A_paused_member_holds_the_queue()
    {
        var member = CTween.Interval(0.25f);
        var queue = CTween.Queue(member).AppendCallback(Say("next"));
        member.Pause();
        queue.Play();
        world.Run(1, 0.25f);
        Assert.Empty(heard);
        member.Play();
        world.Run(0.5f, 0.25f);
        Assert.Equal(["next"], heard);
    }

    [Fact]
    public void A_reset_queue_runs_again_from_its_first_member()
    {
        var queue = CTween.Queue(CTween.DelayCall(0.25f, Say("a")), CTween.DelayCall(0.25f, Say("b")));
        queue.Play();
        world.Run(1, 0.25f);
        queue.Reset();
        queue.Play();
        world.Run(1, 0.25f);
        Assert.Equal(["a", "b", "a", "b"], heard);
    }

    [Fact]
    public void A_missing_tween_is_passed_over()
    {
        CTween missing = null;
        var queue = CTween.Queue(CTween.Group(missing, CTween.Empty), missing);
        queue.Append(missing).AppendCallback(Say("end")).Play();
        Assert.Equal(["end"], heard);
    }

    [Fact]
    public void A_wait_ends_in_the_step_in_which_its_condition_is_met()
    {
        var door = false;
        CTween.WaitUntil(() => door, Say("open")).Play();
        CTween.WaitWhile(() => !door, Say("no longer shut")).Play();
        world.Step(0.25f);
        Assert.Empty(heard);
        door = true;
        world.Step(0.25f);
        Assert.Equal(["open", "no longer shut"], heard);
    }
}
