using Engine;
using QVPlugins.Tweens;

namespace Game.Tests.Tweening;

/// <summary>What the plug-ins' copy of the tween engine does otherwise.</summary>
public class PluginTweenTests
{
    [Fact]
    public void A_tween_that_never_began_completes_without_its_start_callbacks()
    {
        new World();
        var heard = new List<string>();
        var queue = CTween.Queue().AppendCallback(() => heard.Add("step"));
        queue.AddListenerOnStart(() => heard.Add("start")).AddListenerOnComplete(() => heard.Add("end"));
        queue.Destroy(true);
        Assert.Equal(["step", "end"], heard);
    }
}
