using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"primer": rides on a gem, and sets off the whole match. "primer: weight 1 chance 0.3" lets more come.</summary>
sealed class Primer : Kind<PrimerImagineModule>
{
    static Sprite[] Pictures => [PrimerRed, PrimerGreen, PrimerBlue, PrimerYellow, PrimerOrange, PrimerMagenta, PrimerGarden];

    public override string[] Words => ["primer"];

    protected override AttributeData Record() =>
        new AttributeData { title = "Primer", order = Height.Rider, floating_attribute = true }.Answers(Collapsed | Bang | Roller, ReactionType.Destroy);

    protected override Module MakeModule(SceneObject module)
    {
        var fire = Color.Parse("#FFD060");
        var tap = Bursts.Effect("Tap", 0.5f, Bursts.Sparks(5, 3, 0.35f, Color.White, fire)).Get<Particles>();
        var burst = Bursts.Effect("Burst", 0.6f).With("Fire", Bursts.Fire(4, area: 0.4f, speed: 2, seconds: 0.35f, size: 1.1f))
            .With("Sparks", Bursts.Sparks(8, 6, 0.45f, Color.White, fire)).Get<Particles>();
        return module.Add(new PrimerModule
        {
            attribute_prefabs = [.. Pictures.Select(View)],
            sounds = [Audio.Sound(module, Sounds.ClockTick, 0.5f, pitch: 1.5f), Audio.Sound(module, Sounds.Petard, 0.6f, pitch: 1.3f)],
        });

        PrimerRealAttribute View(Sprite picture)
        {
            var view = Templates.View<PrimerRealAttribute>();
            view.m_Primer = view.SceneObject.Part("Primer", picture);
            view.tapParticles = tap;
            view.destroyParticles = burst;
            return view;
        }
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Pictures[element.subtype]];

    public override void Strew(BoardSketch board)
    {
        for (var i = 0; i < 5; i++)
            board.Put("primer", board.FindRoom(1, 1));
        board.Say("primer: weight 1 chance 0.8");
    }

    public override string Level => """
        . . . . . . .
        . . P . P . .
        . P . . . P .
        . . P P P . .
        . P . . . P .
        . . . . . . .

        P = primer
        primer: weight 1 chance 0.4
        goal: blue 20
        """;
}
