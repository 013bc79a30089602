using Engine;
using OvellPlugins.Tweens;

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

    [Fact]
    public void Its_tweens_run_side_by_side_in_a_group_of_the_games_engine()
    {
        var world = new World();
        world.Step(0.25f);
        var heard = new List<string>();
        CTween[] pair = [CTween.DelayCall(0.5f, () => heard.Add("short")), CTween.DelayCall(1, () => heard.Add("long"))];
        var group = RorirIzido.CTween.Group(pair);
        Assert.Equal(1, group.Duration());
        group.Play();
        world.Run(0.5f, 0.25f);
        Assert.Equal(["short"], heard);
        group.Destroy(true);
        Assert.Equal(["short", "long"], heard);
    }
}
