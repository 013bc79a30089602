/*
 * Plays tweens and sequences in a world where time passes when a test calls Step or Run, so their
 * effects can be checked at chosen moments. Callbacks made by Note put names into one log and
 * Taken hands out what has gathered since it was last called, so comparing that list covers order,
 * missing calls and surplus calls at once. xUnit makes a new instance of the class for each test
 * case, so world and log start afresh. A tween plays by itself unless it is placed in a sequence,
 * which then decides when its members run.
 */
using System.Numerics;
using Engine;

namespace Tests;

/// <summary>What whoever plays a board on tweens relies on.</summary>
public class TweenTests
{
    readonly World world = new();
    readonly List<string> log = [];

    /// <summary>
    /// A new thing stands at position zero with scale one, and the expected values in the tests
    /// rest on that.
    /// </summary>
    Transform Thing(string name = "thing") => world.Create(name).Transform;

    Action Note(string what) => () => log.Add(what);

    /// <summary>
    /// Empties the log as it reads it, so the next check sees later entries alone. An empty result
    /// after a full one proves that nothing was called twice.
    /// </summary>
    string[] Taken() => log.TakeAll();

    [Fact]
    public void NothingHappensInsideTheCallThatMakesIt()
    {
        // Neither tween has any length, so both could end at once. They have to wait for the first
        // update all the same, or whoever makes a tween would get its callbacks before holding its
        // handle.
        var sequence = new Sequence().AppendCallback(Note("callback")).WhenCompleted(Note("completed")).WhenEnded(Note("ended"));
        var move = Thing().MoveTo(new(1, 0, 0), 0).WhenCompleted(Note("moved"));
        Assert.Empty(Taken());
        Assert.True(sequence.IsActive && move.IsActive && !sequence.IsComplete);
        world.Step(0.01f);
        Assert.Equal(["callback", "completed", "ended", "moved"], Taken());
        Assert.Equal(0, world.Tweens.Count);
    }

    [Fact]
    public void EmptySequenceEndsAtItsFirstUpdate()
    {
        new Sequence().WhenCompleted(Note("empty")).WhenEnded(Note("ended"));
        new Sequence().AppendInterval(0).Append(new Sequence()).WhenCompleted(Note("zero")).WhenEnded(Note("ended"));
        // Looped without a count repeats for ever, and a pass of no length would never use up the
        // step's time. Such a sequence has to end after one pass, with its callback run once.
        new Sequence().AppendCallback(Note("callback")).Looped().WhenEnded(Note("ended"));
        world.Step(0);
        Assert.Equal(["empty", "ended", "zero", "ended", "callback", "ended"], Taken());
        Assert.Equal(0, world.Tweens.Count);
    }

    // Falling things end at the same instant as the callbacks that ask whether they still fall.
    [Theory]
    [InlineData(1 / 120f), InlineData(1 / 60f), InlineData(1 / 24f), InlineData(0.5f)]
    public void CallbacksFindEverythingAtTheNewTime(float frame)
    {
        // Added three times as a third, this time may come out slightly off, so the last move and
        // the callbacks at 0.13 need not fall on the very same float.
        const float fall = 0.13f;
        var things = Enumerable.Range(0, 9).Select(_ => Thing()).ToArray();
        var falls = new List<Tween>();
        var sequence = new Sequence();
        void Check(string name)
        {
            log.Add(name);
            Assert.All(falls, tween => Assert.True(tween.IsComplete));
            Assert.All(things, thing => Assert.Equal(-1, thing.Position.Y));
        }
        // The callbacks are placed before the falls, so by order of placing alone they would run
        // first. Check therefore proves that members reach the new time before callbacks of that
        // same time are run.
        sequence.InsertCallback(fall, () => Check("first")).InsertCallback(fall, () => Check("second"));
        foreach (var thing in things)
        {
            // Thirds of a time don't add up to it exactly.
            var steps = new Sequence();
            for (var i = 1; i <= 3; i++)
                steps.Append(thing.MoveTo(new(0, i / -3f, 0), fall / 3));
            falls.Add(steps);
            sequence.Insert(0, steps);
        }
        // The frame length decides how far a step overshoots 0.13: at 0.5 a single step covers all
        // three moves and both callbacks, at 1/120 they are spread over many steps.
        world.Run(1, frame);
        Assert.Equal(["first", "second"], Taken());
    }

    [Fact]
    public void CallbacksRunInOrderOfTimeThenOfPlacing()
    {
        // On the outer time line "b" lies at 0.1 + 0.1 = 0.2, level with "c" but placed earlier,
        // so it goes first and takes the inner completion with it. "a" is placed late yet leads
        // with 0.1, while "d" and "e" share 0.3 and keep the order of placing.
        new Sequence()
            .InsertCallback(0.3f, Note("d"))
            .Insert(0.1f, new Sequence().AppendInterval(0.1f).AppendCallback(Note("b")).WhenCompleted(Note("inner completed")))
            .InsertCallback(0.2f, Note("c"))
            .InsertCallback(0.1f, Note("a"))
            .InsertCallback(0.3f, Note("e"));
        world.Step(1);
        Assert.Equal(["a", "b", "inner completed", "c", "d", "e"], Taken());
    }

    [Fact]
    public void MemberIsCompleteAtItsOwnEnd()
    {
        var member = Thing().MoveTo(Vector3.One, 0.1f);
        var inner = new Sequence().Append(member);
        var sequence = new Sequence().Append(inner).AppendInterval(1);
        world.Step(0.05f);
        Assert.False(member.IsComplete || inner.IsComplete);
        // The steps add up to 0.09995, a hair short of 0.1, and the member must count as complete
        // already: an end is met within a small tolerance. The member also stays active, because
        // the sequence around it goes on until 1.1.
        world.Step(0.04995f);
        Assert.True(member.IsComplete && inner.IsComplete && member.IsActive);
        Assert.True(sequence is { IsActive: true, IsComplete: false });
    }

    [Fact]
    public void EndActionRunsOnceWhenTheTweenIsNoLongerActive()
    {
        var member = Thing().MoveTo(Vector3.One, 0.1f);
        var sequence = new Sequence().Append(member);
        // Reads both handles from inside the end action, so the logged text shows that sequence
        // and member were already inactive when it ran.
        sequence.WhenCompleted(Note("completed")).WhenEnded(() => log.Add($"ended {sequence.IsActive} {member.IsActive}"));
        world.Run(0.2f);
        // The sequence ended by itself during the run, so this kill must not bring a second
        // "ended".
        sequence.Kill();
        Assert.Equal(["completed", "ended False False"], Taken());

        // A plain Kill before the end skips the completion action but still runs the end action.
        Thing().MoveTo(Vector3.One, 1).WhenCompleted(Note("completed")).WhenEnded(Note("ended")).Kill();
        Assert.Equal(["ended"], Taken());

        // Declared before it is assigned because the lambda captures it. The tween kills itself
        // while its value is being set, in the middle of an update, and after that neither the
        // step action nor the completion action may follow.
        Tween stopped = default;
        stopped = Tween.Value(0, 1, 1, _ => stopped.Kill()).WhenStepped(Note("stepped")).WhenCompleted(Note("completed")).WhenEnded(Note("ended"));
        world.Run(2);
        Assert.Equal(["ended"], Taken());
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void CompletingJumpsToTheEndWithoutInnerCallbacks(bool byKill)
    {
        // Stopping at 0.5 leaves the first move half done and the second not begun. Both ways of
        // finishing must still put the thing at (1, 2, 0), the end of the last move, and run the
        // sequence's own two actions but not "member" or "callback".
        var thing = Thing();
        var sequence = new Sequence()
            .Append(thing.MoveTo(new(1, 0, 0), 1).WhenCompleted(Note("member")))
            .AppendCallback(Note("callback"))
            .Append(thing.MoveTo(new(1, 2, 0), 1))
            .WhenCompleted(Note("completed")).WhenEnded(Note("ended"));
        world.Step(0.5f);
        if (byKill)
            sequence.Kill(completes: true);
        else
            sequence.Complete();
        Assert.Equal(["completed", "ended"], Taken());
        Assert.Equal(new(1, 2, 0), thing.Position);
        world.Step(5);
        Assert.Empty(Taken());
    }

    [Fact]
    public void PlacesAndLengthsAreKnownAtOnce()
    {
        // Two passes of 1 and the interval of 0.5 make 2.5. Join starts where the last appended
        // item starts, at 2 and not at 2.5, so its callback lies at 2.1.
        var sequence = new Sequence()
            .Append(Thing().MoveTo(Vector3.One, 1).Looped(2, LoopKind.ThereAndBack))
            .AppendInterval(0.5f)
            .Join(new Sequence().AppendInterval(0.1f).AppendCallback(Note("joined at 2.1")));
        Assert.Equal(2.5f, sequence.Duration);
        // The delay counts towards the length: 3 + 0.25 + 1 = 4.25. Append goes on from that new
        // end.
        sequence.Insert(3, Thing().MoveTo(Vector3.One, 1).Delayed(0.25f)).AppendCallback(Note("at 4.25"));
        Assert.Equal(4.25f, sequence.Duration);

        // The steps stop at 2.05, 2.15, 4.2 and 4.3, just before and just after each of the two
        // callbacks.
        world.Step(2.05f);
        Assert.Empty(Taken());
        world.Step(0.1f);
        Assert.Equal(["joined at 2.1"], Taken());
        world.Step(2.05f);
        Assert.Empty(Taken());
        world.Step(0.1f);
        Assert.Equal(["at 4.25"], Taken());
    }

    [Fact]
    public void StartValuesAreReadAtTheStart()
    {
        var thing = Thing();
        // The callback at 1 moves the thing to 10 just before the second move starts there, so
        // half a second later it is halfway from 10 to 20, at 15. Start values read when the tween
        // was made would give a different result.
        new Sequence().AppendInterval(1)
            .AppendCallback(() => thing.Position = new(10, 0, 0))
            .Append(thing.MoveTo(new(20, 0, 0), 1).Eased(Ease.Linear));
        thing.Position = new(5, 0, 0);
        var material = new Material();
        var gem = thing.SceneObject.Add(new SpriteRenderer { Material = material });
        // Made before the material has a value for the parameter. The fade must pick up the 1 set
        // afterwards, and at 1.5 of 3 seconds it stands at 0.5 in the renderer's own parameters.
        gem.ParameterTo("_Fade", default, 3).Eased(Ease.Linear);
        material.Parameters.Set("_Fade", 1);
        world.Step(1.5f);
        Assert.Equal(15, thing.Position.X, 0.01f);
        Assert.True(gem.Parameters.TryGet("_Fade", out Vector4 fade));
        Assert.Equal(0.5f, fade.X, 0.01f);
    }

    [Fact]
    public void PlayingOrPlacedSequencesTakeNoMore()
    {
        var (first, second) = (Thing(), Thing());
        var inner = new Sequence().AppendInterval(0.1f);
        var playing = new Sequence().Append(inner);
        // The inner sequence already has its place in another, so growing now would upset a length
        // that is already settled. The refused move isn't lost: it plays by itself and reaches its
        // end.
        inner.Append(first.MoveTo(Vector3.One, 0.5f));
        world.Step(0.05f);
        // The same holds once a sequence has begun to play: its duration stays 0.1 and the second
        // move runs on its own.
        playing.Append(second.MoveTo(Vector3.One, 0.5f));
        Assert.Equal(0.1f, playing.Duration);
        world.Run(0.6f);
        Assert.Equal(Vector3.One, first.Position);
        Assert.Equal(Vector3.One, second.Position);
    }

    [Fact]
    public void MembersOfDestroyedOrStoppedThingsGoSilent()
    {
        var (gone, stopped, other) = (Thing(), Thing(), Thing());
        var sequence = new Sequence()
            .Append(gone.MoveTo(Vector3.One, 1).WhenCompleted(Note("never")))
            .Join(stopped.MoveTo(Vector3.One, 1).WhenCompleted(Note("never")))
            .Join(other.MoveTo(Vector3.One, 1))
            .AppendCallback(Note("callback"))
            .WhenCompleted(Note("completed"));
        // Halfway, one member loses its thing and another is killed. The sequence keeps its full
        // length of 1, so nothing is logged at 0.9, and at 1.1 its callback and completion come as
        // planned, without those of the two silent members.
        world.Step(0.5f);
        gone.SceneObject.DestroyNow();
        Assert.True(world.Tweens.AnyOf(stopped));
        world.Tweens.KillOf(stopped);
        Assert.False(world.Tweens.AnyOf(stopped));
        var left = stopped.Position;
        world.Step(0.4f);
        Assert.Empty(Taken());
        world.Step(0.2f);
        Assert.Equal(["callback", "completed"], Taken());
        Assert.Equal(left, stopped.Position);
        Assert.Equal(Vector3.One, other.Position);

        // Also when its end lies in the same frame.
        new Sequence()
            .Append(new Sequence().Append(other.MoveTo(Vector3.Zero, 1).WhenCompleted(Note("never"))).WhenCompleted(Note("inner")))
            .InsertCallback(0.5f, () => world.Tweens.KillOf(other));
        // One step covers both the kill at 0.5 and the member's end at 1. Events inside a step
        // must be worked off by time, or "never" would be logged. The inner sequence itself was
        // not killed and still completes.
        world.Step(2);
        Assert.Equal(["inner"], Taken());
    }

    [Fact]
    public void EasedSequenceBendsItsWholeTimeLine()
    {
        var thing = Thing();
        // The member is linear and the sequence carries the ease, so the scale shows the bent time
        // directly: 1 plus the ease's value.
        new Sequence().Append(thing.ScaleTo(2, 1).Eased(Ease.Linear)).AppendCallback(Note("end")).Eased(Ease.OutBounce);
        world.Step(0.5f);
        Assert.Equal(1 + Ease.OutBounce.At(0.5f), thing.LocalScale.X, 0.001f);
        var highest = 0f;
        // From 0.5, 49 steps of 0.01 lead to 0.99, in the last bounce. The scale lies below an
        // earlier peak there, so members must also be able to run backwards.
        for (var i = 0; i < 49; i++)
        {
            world.Step(0.01f);
            highest = Math.Max(highest, thing.LocalScale.X);
        }
        Assert.True(thing.LocalScale.X < highest);
        world.Step(0.1f);
        Assert.Equal(new(2), thing.LocalScale);
        Assert.Equal(["end"], Taken());
    }

    [Fact]
    public void MemberCompletedOnItsOwnStaysAtItsEndWithoutAnyAction()
    {
        var thing = Thing();
        var member = new Sequence()
            .Append(thing.MoveTo(Vector3.One, 1).WhenCompleted(Note("inner")))
            .AppendCallback(Note("callback"))
            .WhenCompleted(Note("member"));
        new Sequence().Append(member).AppendCallback(Note("outer"));
        world.Step(0.1f);
        // Completing a placed member jumps it to its end without its own actions, not even its
        // completion. The outer sequence doesn't get shorter by it: "outer" still waits for 1.
        member.Complete();
        Assert.True(member.IsComplete);
        Assert.Equal(Vector3.One, thing.Position);
        world.Step(0.1f);
        Assert.Equal(Vector3.One, thing.Position);
        Assert.Empty(Taken());
        world.Step(1);
        Assert.Equal(["outer"], Taken());
    }

    [Fact]
    public void LoopsRunAgainThereAndBackAndOnward()
    {
        var (again, back, onward, nested) = (Thing(), Thing(), Thing(), Thing());
        again.MoveTo(new(1, 0, 0), 1).Eased(Ease.Linear).Looped();
        back.MoveTo(new(1, 0, 0), 1).Eased(Ease.Linear).Looped(2, LoopKind.ThereAndBack).WhenLooped(Note("pass")).WhenCompleted(Note("completed"));
        onward.RotateBy(new(0, 0, 90), 1).Eased(Ease.Linear).Looped(-1, LoopKind.Onward);
        new Sequence()
            .Append(nested.MoveTo(new(1, 0, 0), 0.5f).Eased(Ease.Linear))
            .AppendCallback(Note("half"))
            .Append(nested.MoveTo(new(1, 1, 0), 0.5f).Eased(Ease.Linear))
            .Looped(3);
        // A quarter into the second pass, the repeated move is at 0.25, the returning one at 1 -
        // 0.25 = 0.75, and the onward turn at 90 + 22.5 = 112.5 degrees. The nested moves have
        // gone back to their first start values, so Y is 0 again.
        world.Step(1.25f);
        Assert.Equal(0.25f, again.Position.X, 0.001f);
        Assert.Equal(0.75f, back.Position.X, 0.001f);
        Assert.Equal(112.5f, onward.LocalAngles.Z, 0.01f);
        Assert.Equal(0.5f, nested.Position.X, 0.001f);
        Assert.Equal(0, nested.Position.Y);
        world.Step(1.75f);
        Assert.Equal(0, back.Position.X);
        Assert.Equal(new(1, 1, 0), nested.Position);
        // Separate tweens are worked off one after the other, not merged by time: in the first
        // step "pass" from second 1 comes before "half" from 0.5. The loop action also runs after
        // the last pass, right before the completion.
        Assert.Equal(["pass", "half", "pass", "completed", "half", "half"], Taken());
    }

    [Fact]
    public void TimeScaleDelayPauseAndRewind()
    {
        var thing = Thing();
        // With game time standing still, the tween in real time alone may go on. The other must
        // not catch up on the lost time, but wait its 0.1 once the scale is back.
        world.Time.Scale = 0;
        Tween.After(0.1f, Note("real")).InRealTime();
        Tween.After(0.1f, Note("game"));
        world.Run(0.2f);
        Assert.Equal(["real"], Taken());
        world.Time.Scale = 1;
        world.Run(0.2f);
        Assert.Equal(["game"], Taken());

        var move = new Sequence().Append(thing.MoveTo(Vector3.One, 1)).Delayed(0.5f);
        world.Step(0.4f);
        Assert.Equal(Vector3.Zero, thing.Position);
        world.Step(0.5f);
        Assert.NotEqual(Vector3.Zero, thing.Position);
        // Rewinding puts the start value back and also pauses, so the next step changes nothing
        // until Resume. The delay then counts anew: 0.5 + 1 = 1.5, which is why 1.4 isn't enough.
        move.Rewind();
        Assert.Equal(Vector3.Zero, thing.Position);
        world.Step(1);
        Assert.True(move is { IsPlaying: false, IsActive: true });
        move.Resume();
        world.Step(1.4f);
        Assert.False(move.IsComplete);
        world.Step(0.1f);
        Assert.Equal(Vector3.One, thing.Position);
    }

    [Fact]
    public void ShakesAndPunchesComeToRestWhereTheyBegan()
    {
        var thing = Thing();
        thing.LocalPosition = new(1, 2, 3);
        // Only X has any strength, so Y has to stay at exactly 2 in each step. The widest swing
        // must reach at least half of the strength of 20 and never exceed it.
        thing.ShakePosition(0.4f, new(20, 0, 0), 10, 0);
        thing.ShakeScale(0.5f, new(0.3f));
        thing.PunchRotation(0.5f, new(0, 0, 10), 10, 1);
        var widest = 0f;
        for (var i = 0; i < 50; i++)
        {
            world.Step(0.01f);
            widest = Math.Max(widest, MathF.Abs(thing.LocalPosition.X - 1));
            Assert.Equal(2, thing.LocalPosition.Y);
        }
        Assert.InRange(widest, 10, 20);
        world.Step(0.1f);
        Assert.Equal(new(1, 2, 3), thing.LocalPosition);
        Assert.Equal(Vector3.One, thing.LocalScale);
        Assert.Equal(0, thing.LocalAngles.Z, 0.001f);
    }

    [Fact]
    public void RunningTweensMakeNoGarbage()
    {
        // Lengths of 100 keep starts, loops and ends out of the measured half second, and the
        // short run before it gets the first updates over with. What is measured is steady playing
        // alone.
        for (var i = 0; i < 50; i++)
            new Sequence().Append(Thing().MoveTo(Vector3.One, 100)).Join(Thing().ScaleTo(2, 100).Looped(3));
        world.Run(0.1f);
        Assert.Equal(0, Garbage.Of(() => world.Run(0.5f)));
    }

    [Fact]
    public void EndedTweensLeaveTheWorld()
    {
        var thing = Thing();
        new Sequence().Append(thing.MoveTo(Vector3.One, 0.1f)).Join(thing.ShakeScale(0.1f, Vector3.One));
        world.Run(0.4f);
        Assert.Equal(0, world.Tweens.Count);
    }

    [Fact]
    public void AHurriedSequenceLeavesNothingOut()
    {
        var thing = Thing();
        // Unlike Complete, Hurry leaves out no inner callback: each is run once and in its order
        // before the sequence ends.
        new Sequence().AppendCallback(Note("first")).Append(thing.MoveTo(Vector3.One, 1).WhenCompleted(Note("there")))
            .AppendCallback(Note("last")).WhenCompleted(Note("completed")).WhenEnded(Note("ended")).Hurry();
        world.Run(2);
        Assert.Equal(["first", "there", "last", "completed", "ended"], Taken());
        Assert.Equal(Vector3.One, thing.Position);
    }

    [Fact]
    public void HandleOfAnEndedTweenTouchesNoOther()
    {
        var (first, second) = (Thing(), Thing());
        // The delay of 0.1 and two passes of 0.1 are over within the 0.4 run. The handle is kept
        // to be used after its tween has ended.
        var old = first.MoveTo(Vector3.One, 0.1f).Looped(2).Delayed(0.1f).InRealTime().Of(first).WhenLooped(Note("old")).WhenEnded(Note("old ended"));
        world.Run(0.4f);
        Assert.Equal(["old", "old", "old ended"], Taken());

        // If a new tween took over the place of the ended one, calls through the old handle could
        // pause, finish or kill it. They have to do nothing, and destroying the old tween's owner
        // must leave the new one alone too.
        var next = second.MoveTo(Vector3.One, 1);
        old.Pause();
        old.WhenCompleted(Note("never"));
        old.Complete();
        old.Kill();
        Assert.True(old is { IsActive: false, IsComplete: true });
        Assert.True(next is { IsPlaying: true, Duration: 1 });
        first.SceneObject.DestroyNow();
        world.Run(1.1f);
        Assert.Empty(Taken());
        Assert.Equal(Vector3.One, second.Position);
    }
}
