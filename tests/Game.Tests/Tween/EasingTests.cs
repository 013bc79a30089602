using Engine;
using RorirIzido;

namespace Game.Tests.Tweening;

public class EasingTests
{
    [Theory]
    [InlineData(CTweenEase.Linear, 0.25f, 0.25f)]
    [InlineData(CTweenEase.EaseInQuad, 0.5f, 0.25f)]
    [InlineData(CTweenEase.EaseOutQuad, 0.5f, 0.75f)]
    [InlineData(CTweenEase.EaseInOutQuad, 0.75f, 0.875f)]
    [InlineData(CTweenEase.EaseOutCubic, 0.5f, 0.875f)]
    [InlineData(CTweenEase.EaseInOutCubic, 0.75f, 0.9375f)]
    [InlineData(CTweenEase.EaseInQuart, 0.5f, 0.0625f)]
    [InlineData(CTweenEase.EaseOutQuint, 0.5f, 0.96875f)]
    [InlineData(CTweenEase.EaseInSine, 0.5f, 0.29289323f)]
    [InlineData(CTweenEase.EaseOutSine, 0.5f, 0.70710677f)]
    [InlineData(CTweenEase.EaseInOutSine, 0.25f, 0.14644662f)]
    [InlineData(CTweenEase.EaseInExpo, 0, 0.0009765625f)]
    [InlineData(CTweenEase.EaseOutExpo, 1, 0.9990234375f)]
    [InlineData(CTweenEase.EaseInOutExpo, 1, 0.99951171875f)]
    [InlineData(CTweenEase.EaseInOutCirc, 0.25f, 0.0669873f)]
    [InlineData(CTweenEase.EaseOutBounce, 0.25f, 0.47265625f)]
    [InlineData(CTweenEase.EaseOutBounce, 0.5f, 0.765625f)]
    [InlineData(CTweenEase.EaseOutBounce, 0.75f, 0.97265625f)]
    [InlineData(CTweenEase.EaseOutBounce, 1, 1)]
    [InlineData(CTweenEase.EaseInBounce, 0.25f, 0.02734375f)]
    [InlineData(CTweenEase.EaseInOutBounce, 0.75f, 0.8828125f)]
    [InlineData(CTweenEase.EaseInBack, 0.5f, -0.0876975f)]
    [InlineData(CTweenEase.EaseOutBack, 0.5f, 1.0876975f)]
    [InlineData(CTweenEase.EaseOutBack, 0.5f, 1.300395f, 2)]
    [InlineData(CTweenEase.EaseInOutBack, 0.25f, -0.0996818f)]
    [InlineData(CTweenEase.EaseInOutBack, 0.75f, 1.2618637f, 2)]
    [InlineData(CTweenEase.EaseOutElastic, 0, 0)]
    [InlineData(CTweenEase.EaseOutElastic, -1, 0)]
    [InlineData(CTweenEase.EaseOutElastic, 0.25f, 0.9116116f)]
    [InlineData(CTweenEase.EaseOutElastic, 0.1f, 1.3125f, 2)]
    [InlineData(CTweenEase.EaseOutElastic, 1, 1)]
    [InlineData(CTweenEase.EaseInOutElastic, 0.45f, -0.125f)]
    [InlineData(CTweenEase.EaseInOutElastic, 0.45f, -0.1875f, 2)]
    [InlineData(CTweenEase.EaseInOutElastic, 0.75f, 0.98828125f, 2)]
    [InlineData(CTweenEase.EaseInCircOutElastic, 0.25f, 0.0669873f)]
    [InlineData(CTweenEase.EaseInCircOutElastic, 0.75f, 1.0078125f)]
    public void Each_ease_has_its_shape(CTweenEase ease, float progress, float expected, float overshoot = 1) =>
        Assert.Equal(expected, CTween<float>.GetEasedMethod(ease, overshoot)(progress), 5);

    [Fact]
    public void Every_ease_leads_from_start_to_goal()
    {
        foreach (var ease in Enum.GetValues<CTweenEase>())
        {
            var method = CTween<float>.GetEasedMethod(ease, 1);
            Assert.Equal(0, method(0), 2);
            Assert.Equal(1, method(1), 2);
        }
        Assert.Null(CTween<float>.GetEasedMethod((CTweenEase)31));
    }

    [Fact]
    public void The_same_ease_again_changes_nothing_but_a_new_overshoot_does()
    {
        new World();
        float value = 0;
        var tween = CTween.DoValue(1, v => value = v).SetEase(CTweenEase.EaseOutBack, 2);
        tween.SetEase(CTweenEase.EaseOutBack, 5).SampleAt(0.5f);
        Assert.Equal(1.300395f, value, 5);
        tween.SetOvershoot(1).SampleAt(0.5f);
        Assert.Equal(1.0876975f, value, 5);
    }
}
