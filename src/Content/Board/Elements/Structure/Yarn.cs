using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"yarn 3": a basket that spills ivy when it bursts. It counts as one for the goal of ivy.</summary>
sealed class Yarn : Kind<BasketWithYarnImagineModule>
{
    static Sprite[] Pictures => [Basket1, Basket2, Basket3];

    public override string[] Words => ["yarn"];

    public override int Layers => 3;

    public override AttributeType[] Needs => [AttributeType.Ivy];

    protected override AttributeData Record() => Settings.Blocker("Basket with yarn").WornBy(Splash | Bang | Roller);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<BasketWithYarnRealAttribute>();
        view.m_Basket = view.SceneObject.Part("Basket", Basket3);
        view.m_durabilitySprites = Pictures;
        var flash = view.SceneObject.Part("Flash", BasketFlash);
        flash.Color = Color.White.WithAlpha(0);
        view.m_StateSprites = [flash, flash];
        view.m_DustParticles = Bursts.Debris(BitReed, 5, "#F3DDB5");
        view.m_IvyParticles = Ivy.Threads(12);
        return module.Add(new BasketWithYarnModule
        {
            attribute_prefabs = [view],
            sounds = [Audio.Sound(module, Sounds.PaperFold, pitch: 0.7f), Audio.Sound(module, Sounds.LeavesRustle)],
        });
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Pictures[element.durability - 1]];

    protected override int Moves => 60;

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . b . c .
        . . . . . . .
        . . . . . . .

        a = yarn; b = yarn 2; c = yarn 3
        goal: ivy
        """;
}
