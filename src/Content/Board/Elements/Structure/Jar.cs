using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;

namespace Content.Board;

/// <summary>"jar": falls and is swapped like a gem; at its first hit it breaks, and leaves goo.</summary>
sealed class Jar : Kind<GooJarImagineModule>
{
    public override string[] Words => ["jar"];

    public override AttributeType[] Needs => [AttributeType.Goo];

    protected override AttributeData Record() => Settings.Piece("Goo jar").Answers(Splash | Bang | Roller, ReactionType.Destroy).Icon(GooJar);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<GooJarRealAttribute>();
        view.m_Jar = view.SceneObject.AddChild("Body").Part("Jar", GooJar);
        view.burstParticles = Goo.Drops(3);
        view.destroyParticles = Goo.Drops(8).SceneObject.With("Shards", Bursts.Bits(BitIce, 6, 0.4f, Color.White)).Get<Particles>();
        return module.Add(new GooJarModule
        {
            attribute_prefabs = [view],
            activateSound = Audio.Sound(module, Sounds.GlassCrack),
            touchSound = Audio.Sound(module, Sounds.GooSquelch, 0.4f, pitch: 1.3f),
            WinConditionSnd = Audio.Collected(module),
        });
    }

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . . . J . . .
        . J . . . J .
        . . . J . . .

        J = jar
        goal: jar
        """;
}
