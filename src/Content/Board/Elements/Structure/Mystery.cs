using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// "mystery red": is matched like a gem, and becomes something else. Without a colour it gets one by chance.
/// "mystery: stone 5 petard ice" says what; a petard is a bomb one time in three. Else it may become any of the eleven kinds that its rules know.
/// </summary>
sealed class Mystery : Kind<MysteryBoxImagineModule>
{
    static Sprite[] Bodies => [MysteryBoxRed, MysteryBoxGreen, MysteryBoxBlue, MysteryBoxYellow, MysteryBoxOrange, MysteryBoxMagenta];
    static Sprite[] Lids => [MysteryBoxLidRed, MysteryBoxLidGreen, MysteryBoxLidBlue, MysteryBoxLidYellow, MysteryBoxLidOrange, MysteryBoxLidMagenta];
    static Sprite[] Locks =>
        [MysteryBoxLockRed, MysteryBoxLockGreen, MysteryBoxLockBlue, MysteryBoxLockYellow, MysteryBoxLockOrange, MysteryBoxLockMagenta];

    public override string[] Words => ["mystery"];

    // It stays until its rules open it, so no power-up takes its cell.
    protected override AttributeData Record() =>
        Settings.Piece("Mystery box").Answers(Collapsed | Bang | Roller, ReactionType.Special)
            .With(box => box.isColorable = true)
            .With(box => box.presentation_image = [.. Bodies]);

    protected override Module MakeModule(SceneObject module)
    {
        var sparks = Bursts.Effect("Opening", 0.9f, Bursts.Sparks(14, 5, 0.8f, Color.White, Color.Parse("#FFD860"))).Get<Particles>();
        return module.Add(new MysteryBoxModule
        {
            attribute_prefabs = [.. Enumerable.Range(0, Bodies.Length).Select(View)],
            sounds = [Audio.Sound(module, Sounds.ChainRattle, 0.4f, pitch: 1.4f), Audio.Sound(module, Sounds.ChestOpen)],
        });

        MysteryBoxRealAttribute View(int color)
        {
            var view = Templates.View<MysteryBoxRealAttribute>();
            var box = view.SceneObject;
            view.shine = box.Part("Shine", MysteryBoxShine, scale: 1.5f);
            view.shine.Color = Color.White.WithAlpha(0.5f);
            view.openTopRenderer = box.Part("Open lid", MysteryBoxLidOpen);
            box.Part("Body", Bodies[color]);
            var inside = box.Part("Inside", MysteryBoxInside);
            view.m_Lid = box.Part("Lid", Lids[color]);
            view.caskets = [box.Part("Lock", Locks[color]), inside];
            view.particles = sparks;
            view.shine.Enabled = view.openTopRenderer.Enabled = inside.Enabled = false;
            return view;
        }
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [words.Dye(new(Type))];

    public override void Finish(ImagineModule rules, LevelDraft level)
    {
        var box = (MysteryBoxImagineModule)rules;
        if (box.generation_rule.curves[0].weigths.Sum() > 0)
            return;
        var known = box.attributes.Where(type => All.Any(kind => kind.Type == type)).ToList();
        box.generation_rule.curves[0].weigths = [.. box.attributes.Select(type => known.Contains(type) ? 1f : 0)];
        known.ForEach(type => level.Use(type));
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Bodies[element.subtype], Lids[element.subtype], Locks[element.subtype]];

    public override void Strew(BoardSketch board) => board.Scatter(8, () => "mystery");

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . M . M . M .
        . . M . M . .
        . M . M . M .

        M = mystery
        goal: green 25
        """;
}
