using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;
using RorirIzido.Extentions.Animations;
using Plugin = OvellPlugins.Tweens.Extentions.CTweenExtentions;

namespace Game.Tests.Tweening;

/// <summary>Tweens of what engine objects have.</summary>
public class ExtensionTests
{
    readonly World world = new();
    readonly SceneObject thing;
    readonly Rectangle rect = new();
    readonly Image image;
    readonly CanvasGroup group;

    public ExtensionTests()
    {
        world.Step(0.25f);
        thing = world.ActiveScene.Add(new SceneObject("thing", rect));
        image = thing.Add<Image>();
        group = thing.Add<CanvasGroup>();
    }

    [Fact]
    public void Each_property_goes_from_where_it_is_to_its_goal()
    {
        Check("scale", rect.DoScale(3, 1), () => rect.LocalScale.X, 2, 3);
        Check("even scale", rect.DoScale(1, 5, 1), () => rect.LocalScale.Y, 3, 5);
        Check("scale by axes", rect.DOScale(new Vector3(1, 3, 1), 1), () => rect.LocalScale.Y, 4, 3);
        Check("rotation", rect.DORotate(new Vector3(0, 0, 90), 1), () => rect.WorldAngles.Z, 45, 90);
        Check("rotation about z", rect.DORotateZ(350, 10, 1), () => rect.WorldAngles.Z, 180, 10);
        Check("anchored place", rect.DOAnchoredMove(new Vector2(4, 0), 1), () => rect.AnchoredPosition.X, 2, 4);
        Check("local place", rect.DOLocalMove(new Vector3(8, 0, 0), 1), () => rect.LocalPosition.X, 6, 8);
        Check("place", rect.DOMove(new Vector3(0, 2, 0), 1), () => rect.Position.Y, 1, 2);
        Check("rise", rect.DOLocalMoveY(2, 1), () => rect.LocalPosition.Y, 3, 4);
        Check("group alpha", group.DoFade(0, 1), () => group.Alpha, 0.5f, 0);
        Check("group alpha from", group.DOFade(0, 1, 1), () => group.Alpha, 0.5f, 1);
        Check("image alpha", image.DOFade(0, 1), () => image.Color.A, 0.5f, 0);
        Check("shader colour", image.DOFade(0, 1, "tint"), () => image.Parameters.TryGet("tint", out Vector4 tint) ? tint.W : -1, 0.5f, 0);
        Check("colour", image.DOColor(Color.Black, 1), () => image.Color.G, 0.5f, 0);
        Check("filling", image.DOFillVertical(0f, 1f, 1f), () => image.FillAmount, 0.5f, 1);

        void Check(string what, CTween tween, Func<float> read, float middle, float end)
        {
            tween.Play();
            world.Run(0.5f, 0.25f);
            Assert.True(MathF.Abs(read() - middle) < 0.001f, $"{what} is {read()} half way, not {middle}");
            world.Run(0.5f, 0.25f);
            Assert.True(MathF.Abs(read() - end) < 0.001f, $"{what} is {read()} at the end, not {end}");
        }
    }

    [Fact]
    public void A_fade_ends_in_the_colour_that_it_was_made_for()
    {
        image.Color = new Color(1, 0, 0);
        var fade = image.DOFade(0, 1);
        image.Color = new Color(0, 0, 1);
        fade.Play();
        Assert.Equal(new Color(0, 0, 1), image.Color);
        world.Run(1, 0.25f);
        Assert.Equal(new Color(1, 0, 0, 0), image.Color);
    }

    [Fact]
    public void A_filling_is_set_up_at_once_and_missing_for_a_missing_image()
    {
        image.DOFillHorizontal(0, 1, 1, 1);
        Assert.Equal((ImageType.Filled, FillMethod.Horizontal, 1), (image.Type, image.FillMethod, image.FillOrigin));
        image.DestroyNow();
        Assert.Null(image.DOFillVertical(1, 1));
    }

    [Fact]
    public void Tweens_of_a_destroyed_object_end_and_are_heard()
    {
        var clip = new Clip("clip", 1, ClipTrack.Of((Transform t) => t.LocalScale.X, Curve.Line(0, 1)));
        var player = thing.Add<ClipPlayer>();
        CTween[] tweens =
        [
            rect.DOMove(Vector3.One, 1), image.DOFade(0, 1), image.DOFillVertical(0, 1), group.DoFade(0, 1), group.DOFade(0, 1, 1),
            player.DOClip(clip), thing.DoClip(clip),
        ];
        var ended = 0;
        foreach (var tween in tweens)
            tween.AddListenerOnComplete(() => ended++).Play();
        var lasting = rect.DoScale(2, 1);
        lasting.Play();
        var plugin = Plugin.DoScale(rect, 2, 1);
        plugin.Play();

        world.Step(0.25f);
        thing.DestroyNow();
        world.Step(0.25f);
        Assert.Equal(tweens.Length, ended);
        Assert.True(plugin.IsCompleted);
        Assert.True(lasting.IsTweening);
        world.Run(1, 0.25f);
        Assert.Equal(0, world.Routines.Count);
    }

    class Listener : Component
    {
        public readonly List<string> Heard = [];

        [Operation]
        public void Ring(string text) => Heard.Add(text);
    }

    [Fact]
    public void A_clip_plays_with_its_events_one_a_frame_and_backwards_without()
    {
        var listener = thing.Add<Listener>();
        var player = thing.Add<ClipPlayer>();
        player.Clip = new Clip("swell", 1, ClipTrack.Of((Transform t) => t.LocalScale.X, Curve.Line(0, 4)))
        {
            Events = [new(0, "Ring") { Text = "a" }, new(0.30f, "Ring") { Text = "b" }, new(0.31f, "Ring") { Text = "c" }],
        };
        player.DOClip().Play();
        Assert.Equal(["a"], listener.Heard);
        world.Run(0.5f, 0.25f);
        Assert.Equal(["a", "b"], listener.Heard);
        Assert.Equal(2, rect.LocalScale.X);
        world.Step(0.25f);
        Assert.Equal(["a", "b", "c"], listener.Heard);
        world.Run(1, 0.25f);

        player.DOClipInvert(player.Clip, 2).Play();
        Assert.Equal(4, rect.LocalScale.X);
        world.Run(1, 0.25f);
        Assert.Equal(2, rect.LocalScale.X);
        Assert.Equal(3, listener.Heard.Count);
    }
}
