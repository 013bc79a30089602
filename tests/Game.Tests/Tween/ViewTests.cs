using System.Numerics;
using Engine;
using OvellPlugins.Tweens.Views;
using RorirIzido;

namespace Game.Tests.Tweening;

public class ViewTests
{
    readonly World world = new();

    public ViewTests() => world.Step(0.25f);

    T Placed<T>(T view) where T : Component => world.ActiveScene.Add(new SceneObject("view", new Rectangle())).Add(view);

    [Fact]
    public void Playing_again_ends_the_running_tween_and_starts_anew()
    {
        var view = Placed(new CTweenMoveFromTo { Start = new(1, 0), End = new(5, 0) });
        var ended = 0;
        view.CurrentTween.AddListenerOnComplete(() => ended++);
        view.CurrentTween.Play();
        world.Run(0.5f, 0.25f);
        Assert.Equal(3, view.Transform.LocalPosition.X);

        view.Play();
        Assert.Equal(1, ended);
        Assert.Equal(1, view.Transform.LocalPosition.X);
        world.Run(1, 0.25f);
        Assert.Equal(5, view.Transform.LocalPosition.X);
    }

    [Fact]
    public void A_move_goes_to_its_anchor_from_where_the_object_is()
    {
        var anchor = Placed(new CTweenMoveView()).Transform;
        anchor.Position = new(0, 8, 0);
        var view = Placed(new CTweenMoveView { SecondAnchor = anchor, Time = 2 });
        view.Play();
        world.Run(1, 0.25f);
        Assert.Equal(4, view.Transform.Position.Y);
    }

    [Fact]
    public void Anchors_stand_at_their_start_at_once_and_both_end_on_their_goals()
    {
        var view = Placed(new CTweenMoveFromToAnchors { m_StartMax = new(0.5f, 1), m_EndMin = new(0.5f, 0), m_EndMax = Vector2.One, Ease = CTweenEase.EaseInQuad });
        var rect = view.m_RectTransform = (Rectangle)view.Transform;
        rect.AnchoredPosition = new(7, 0);
        var tween = view.CurrentTween;
        Assert.Equal((Vector2.Zero, new Vector2(0.5f, 1)), (rect.AnchorMin, rect.AnchorMax));

        tween.Play();
        world.Run(0.5f, 0.25f);
        Assert.Equal((new Vector2(0.125f, 0), new Vector2(0.625f, 1)), (rect.AnchorMin, rect.AnchorMax));
        world.Run(0.5f, 0.25f);
        Assert.Equal((new Vector2(0.5f, 0), Vector2.One), (rect.AnchorMin, rect.AnchorMax));
        Assert.Equal(new Vector2(7, 0), rect.AnchoredPosition);
    }

    [Fact]
    public void A_path_tells_its_points_and_the_directions_of_its_ends()
    {
        var view = Placed(new CTweenBezier4View { Points = [Vector3.Zero, new(1, 0, 0), new(2, 0, 0), new(3, 0, 0)], Quality = 4, m_StartRotationOffset = 10 });
        Vector2[] points = [];
        float start = 0, end = -1;
        view.m_OnPoints2Changed.Add(value => points = value);
        view.m_OnSetStartRotation.Add(value => start = Angles.FromRotation(value).Z);
        view.m_OnSetEndRotation.Add(value => end = Angles.FromRotation(value).Z);
        view.UpdatePoints();
        Assert.Equal([0, 1, 2, 3], points.Select(point => MathF.Round(point.X, 4)));
        Assert.Equal(190, start, 2);
        Assert.Equal(0, end, 2);

        var flat = Placed(new CTweenBezier3View { Points = [Vector3.Zero, new(1, 0, 0), new(2, 0, 0)] });
        flat.m_OnPoints3Changed.Add(value => points = new Vector2[value.Length]);
        flat.UpdatePoints();
        Assert.Equal(30, points.Length);
        Assert.Equal(Vector3.Zero, flat[3]);
    }

    [Fact]
    public void A_plugin_view_plays_by_itself_after_its_delay()
    {
        var view = Placed(new CTweenMoveLocalView { Offset = new(0, 20), Delay = 0.5f, m_PlayFromStart = true });
        world.Run(0.75f, 0.25f);
        Assert.Equal(0, view.Transform.LocalPosition.Y);
        world.Step(0.25f);
        Assert.InRange(view.Transform.LocalPosition.Y, 5, 7.5f);
        view.Play();
        world.Run(2, 0.25f);
        Assert.InRange(view.Transform.LocalPosition.Y, 20, 30);
    }

    [Fact]
    public void A_destroyed_plugin_view_ends_its_tween_and_makes_no_new_one()
    {
        var image = Placed(new Image());
        var view = Placed(new CTweenImageFadeView { m_Target = image });
        view.Play();
        world.Step(0.25f);
        view.SceneObject.DestroyNow();
        Assert.Equal(0, image.Color.A);

        var idle = Placed(new CTweenImageFadeView { m_Target = image, m_FadeValue = 1 });
        idle.SceneObject.DestroyNow();
        Assert.Equal(0, image.Color.A);
    }

    [Fact]
    public void A_shake_throws_the_object_to_both_sides_and_brings_it_back()
    {
        var view = Placed(new CTweenShakeView { m_ShakeCount = 2, m_Strength = new(4, 0, 0), Time = 0.25f });
        view.Transform.Position = new(10, 0, 0);
        var places = new List<float>();
        view.Play();
        for (var i = 0; i < 5; i++)
        {
            world.Step(0.25f);
            places.Add(view.Transform.Position.X);
        }
        Assert.Equal([10, 6, 14, 10, 10], places);
    }
}
