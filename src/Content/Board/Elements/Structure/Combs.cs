using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;

namespace Content.Board;

/// <summary>"honeycombs": stay for ever, and let goo ooze out.</summary>
sealed class Combs : Kind<HoneycombsImagineModule>
{
    public override string[] Words => ["honeycombs"];

    public override AttributeType[] Needs => [AttributeType.Goo];

    protected override AttributeData Record() => Settings.Blocker("Honeycombs");

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<HoneycombsRealAttribute>();
        view.m_Combs = view.SceneObject.Part("Combs", Honeycombs);
        view.burstParticles = Goo.Drops(4);
        return module.Add(new HoneycombsModule { attribute_prefabs = [view], touchSound = Audio.Sound(module, Sounds.GooSquelch, 0.4f, pitch: 1.3f) });
    }

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . H . . . H .

        H = honeycombs
        goal: green 30
        """;
}
