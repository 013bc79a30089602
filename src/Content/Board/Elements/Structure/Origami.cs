using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using static GameCore.InteractionType;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"origami 4": a sheet that so many hits turn into a bird, which then flies to the goal.</summary>
sealed class Origami : Kind<OrigamiImagineModule>
{
    static Sprite[] Frames => [Origami1, Origami2, Origami3, Origami4, Origami5, Origami6, Origami7, Origami8, Origami9, Origami10];

    public override string[] Words => ["origami"];

    public override int Layers => 4;

    protected override AttributeData Record() => Settings.Blocker("Origami").WornBy(Splash | Bang | Roller).Icon(Origami10);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<OrigamiRealAttribute>();
        view.m_Cloud = view.SceneObject.Part("Cloud", OrigamiCloud);
        view.m_CloudScaleValue = 1.7f;
        view.m_CloudScaleTime = 0.4f;
        view.m_CloudColor = Color.Parse("#E6FAF6");
        view.m_Paper = view.SceneObject.Part("Paper", Origami1);
        view.m_FrameTime = 0.08f;
        view.m_Dictionary = new() { [2] = Frames[0..4], [1] = Frames[3..7], [0] = Frames[6..10] };
        view.m_Blocker = view.SceneObject.Plays<AnimatedBlocker>(Templates.Rattle("Paper"), Templates.Squash("Paper"));
        return module.Add(new OrigamiModule
        {
            attribute_prefabs = [view],
            sounds = [Audio.Sound(module, Sounds.PaperFold), Audio.Sound(module, Sounds.PaperFold, pitch: 1.25f),
                Audio.Collected(module)],
        });
    }

    protected override IEnumerable<Sprite> PicturesOf(Attribute element) => [Frames[3 * (Layers - element.durability)]];

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . . . . . .
        . a . . . d .
        . . . . . . .
        . . b . c . .

        a = origami; b = origami 2; c = origami 3; d = origami 4
        goal: origami
        """;
}
