using System.Numerics;
using Engine;

namespace Tests;

/// <summary>Copies that come and go all the time.</summary>
public class BorrowedCopyTests
{
    const float Rest = 10.1f;

    readonly World world = new();
    readonly SceneObject template = new("spark");

    public BorrowedCopyTests()
    {
        template.Transform.LocalScale = new(2);
        template.Add(new SpriteRenderer { Color = Color.White, Order = 3 });
        template.AddChild("tail").Active = false;
    }

    [Fact]
    public void AreMissingWhenTheyWentAndComeBackLikeNew()
    {
        var copy = template.Borrow();
        var picture = copy.Get<SpriteRenderer>()!;
        (copy.Transform.LocalScale, picture.Color, picture.Order, copy.Child("tail")!.Active) = (Vector3.Zero, Color.Clear, 9, true);
        picture.Parameters.Set("_Light", 1);
        var fade = picture.FadeTo(1, 60);
        copy.Destroy();
        world.Step(0.1f);
        Assert.True(copy == null && picture == null);
        Assert.DoesNotContain(copy, world.ActiveScene.Roots);

        // Who still refers to it has time to let go.
        Assert.NotSame(copy, template.Borrow());
        world.Run(Rest);
        var parent = world.Create("parent");
        Assert.Same(copy, template.Borrow(new Vector3(1, 2, 0), Quaternion.Identity, parent));
        Assert.True(copy != null && picture != null && picture.IsActive && !fade.IsActive);
        Assert.Same(parent, copy.Parent);
        Assert.Equal((new Vector3(1, 2, 0), new Vector3(2)), (copy.Transform.Position, copy.Transform.LocalScale));
        Assert.Equal((Color.White, 3, false), (picture.Color, picture.Order, copy.Child("tail")!.Active));
        Assert.False(picture.Parameters.TryGet("_Light", out Vector4 _));
    }

    [Fact]
    public void AreLeftAloneWhenAPartIsMissing()
    {
        var copy = template.Borrow();
        copy.Child("tail")!.SetParent(null);
        copy.Destroy();
        world.Run(Rest);
        Assert.NotSame(copy, template.Borrow());
    }

    class Listener : Component
    {
        public static int Destroyed;
        protected internal override void OnDestroyed() => Destroyed++;
    }

    [Fact]
    public void HearOfTheirEndOnceWhetherTheSceneEndsOrTheyCameApart()
    {
        Listener.Destroyed = 0;
        template.Add<Listener>();
        var (whole, broken) = (template.Borrow(), template.Borrow());
        broken.Child("tail")!.SetParent(null);
        broken.Destroy();
        whole.Destroy();
        world.Run(Rest);
        Assert.Equal(0, Listener.Destroyed);

        Assert.NotSame(broken, template.Borrow());
        Assert.Equal(1, Listener.Destroyed);
        world.Enter("next");
        Assert.Equal(3, Listener.Destroyed);
        Assert.True(whole == null && broken == null);
    }

    [Fact]
    public void MakeNoGarbage()
    {
        void Play()
        {
            for (var i = 0; i < 20; i++)
            {
                template.Borrow().Destroy(0.1f);
                world.Run(1);
            }
        }
        Play();
        Play();
        Assert.Equal(0, Garbage.Of(Play));
    }
}
