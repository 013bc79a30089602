using System.Numerics;
using Engine;
using RorirIzido;

namespace Game.Tests.Tweening;

public class ValueTweenTests
{
    readonly World world = new();

    public ValueTweenTests() => world.Step(0.25f);

    public static TheoryData<CTweenLoop, float?, float[], int[]> Loops => new()
    {
        { CTweenLoop.None, null, [0, 0.25f, 0.5f, 0.75f, 1, 1], [] },
        { CTweenLoop.PingPong, 1, [0, 0.5f, 1, 0.5f, 0, 0], [0] },
        { CTweenLoop.PingPong, 0.5f, [0, 0.5f, 1, 0], [] },
        { CTweenLoop.Clamp, 2, [0, 0.25f, 0.5f, 0.75f, 1, 0.25f, 0.5f, 0.75f, 1, 0], [0, 1] },
    };

    [Theory, MemberData(nameof(Loops))]
    public void Each_loop_mode_walks_its_way_and_ends(CTweenLoop loop, float? count, float[] expected, int[] passes)
    {
        var values = new List<float>();
        var ended = new List<int>();
        CTween.DoValue(1, values.Add).SetLoopType(loop, count).SetOnLoopComplete(ended.Add).Play();
        world.Run(4, 0.25f);
        Assert.Equal(expected, values);
        Assert.Equal(passes, ended);
    }

    [Fact]
    public void A_loop_without_count_ends_when_its_listener_says_so()
    {
        var tween = CTween.DoValue(0.5f, _ => { }).SetLoopType(CTweenLoop.PingPong);
        tween.SetOnLoopComplete(pass =>
        {
            if (pass == 2)
                tween.SetLoopType(CTweenLoop.None);
        });
        tween.Play();
        world.Run(1.25f, 0.25f);
        Assert.True(tween.IsTweening);
        world.Step(0.25f);
        Assert.True(tween.IsCompleted);
    }

    [Fact]
    public void A_tween_of_no_length_stands_at_its_goal_at_once()
    {
        var values = new List<float>();
        var tween = CTween.Do(3, 7, 0, values.Add);
        tween.Play();
        Assert.True(tween.IsTweening);
        world.Step(0.25f);
        Assert.True(tween.IsCompleted);
        Assert.All(values, value => Assert.Equal(7, value));
    }

    [Fact]
    public void Only_unscaled_tweens_run_while_the_game_stands_still()
    {
        float scaled = 0, unscaled = 0;
        world.Time.Scale = 0;
        world.Step(0.25f);
        CTween.DoValue(1, v => scaled = v).Play();
        CTween.DoValue(1, v => unscaled = v).SetUnscaledDeltaTime().Play();
        world.Run(0.5f, 0.25f);
        Assert.Equal((0, 0.5f), (scaled, unscaled));
    }

    [Fact]
    public void Progress_can_be_set_and_values_sampled()
    {
        float value = 0;
        var tween = CTween.Do(0, 8, 2, v => value = v);
        tween.Play();
        tween.SampleAt(0.25f);
        Assert.Equal(2, value);
        tween.SetProgress(0.5f);
        world.Step(0.25f);
        Assert.Equal(4, value);
    }

    [Fact]
    public void The_start_is_read_when_the_tween_starts()
    {
        var place = Vector2.Zero;
        var tween = CTween.Do(() => place, v => place = v, new Vector2(4, 8), 1);
        place = new Vector2(2, 0);
        tween.Play();
        world.Run(0.5f, 0.25f);
        Assert.Equal(new Vector2(3, 4), place);
    }

    [Theory]
    [InlineData(350, 10, new float[] { 350, 355, 360, 365, 370, 10 })]
    [InlineData(10, 350, new float[] { 10, 5, 0, -5, -10, 350 })]
    [InlineData(0, 180, new float[] { 0, 45, 90, 135, 180, 180 })]
    public void An_angle_turns_the_shorter_way(float from, float to, float[] expected)
    {
        var values = new List<float>();
        new CTweenAngle(() => from, values.Add, to, 1).Play();
        world.Run(2, 0.25f);
        Assert.Equal(expected, values);
    }

    [Fact]
    public void An_angle_without_duration_makes_a_turn_a_second()
    {
        var tween = new CTweenAngle(() => 0, _ => { }, 270, float.NaN);
        tween.Play();
        Assert.Equal(0.25f, tween.Duration());
    }

    [Fact]
    public void Colours_blend_with_their_alpha_and_rotations_the_straight_way()
    {
        var color = default(Color);
        CTween.Do(new Color(1, 0, 0, 1), new Color(0, 0, 1, 0), 1, v => color = v).Play();
        var rotation = default(Quaternion);
        CTween.Do(Quaternion.Identity, Angles.ToRotation(new(0, 0, 90)), 1, v => rotation = v).Play();
        world.Run(0.5f, 0.25f);
        Assert.Equal(new Color(0.5f, 0, 0.5f, 0.5f), color);
        Assert.Equal(45, Angles.FromRotation(rotation).Z, 3);
    }

    [Fact]
    public void A_path_goes_through_its_curve_and_ends_on_its_goal()
    {
        var points = new List<Vector3>();
        new CTweenBezier3(points.Add, () => Vector3.Zero, new(0, 2, 0), new(2, 0, 0), 1).Play();
        world.Run(2, 0.5f);
        Assert.Equal([Vector3.Zero, new(0.125f, 0.75f, 0), new(1.125f, 0.75f, 0), new(2, 0, 0), new(2, 0, 0)], points);

        var angle = 0f;
        CTween.DoBezier(Vector2.Zero, new Vector2(0, 1), new Vector2(0, 2), 1, _ => { }, a => angle = a).Play();
        Assert.Equal(90, angle, 3);
        Assert.Equal([0, 0.25f, 0.5f, 0.75f], CTweenBezier4.GetBezierPath(4, default, new(1, 0, 0), new(2, 0, 0), new(3, 0, 0)).Select(p => p.X / 3));
    }

    [Theory]
    [InlineData(0, 0, 0, 0)]
    [InlineData(3, 0, 0, 3)]
    [InlineData(1, 0, 2, 2)]
    [InlineData(4, 0, 2, 3.3333f)]
    [InlineData(1, 1, 2, 2.2956f)]
    public void A_path_knows_its_length(float controlX, float controlY, float goalX, float expected)
    {
        var path = new CTweenBezier3(_ => { }, () => Vector3.Zero, new(controlX, controlY, 0), new(goalX, 0, 0), 1);
        Assert.Equal(expected, path.Length, 3);
        var points = CTweenBezier3.GetBezierPath(5000, default, new(controlX, controlY, 0), new(goalX, 0, 0));
        Assert.Equal(path.Length, points.Zip(points.Skip(1), Vector3.Distance).Sum(), 2);
    }
}
