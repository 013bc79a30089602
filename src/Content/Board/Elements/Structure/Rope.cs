using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Blockers;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"rope right 2": a wall on one side of the cell, which breaks after so many hits on either side of it.</summary>
sealed class Rope : Kind<RopeImagineModule>
{
    static Sprite[] Markers => [RopeMarker1, RopeMarker2, RopeMarker3];

    public override string[] Words => ["rope"];

    public override int Layers => 3;

    // Its rules say which touches wear it.
    protected override AttributeData Record() => new AttributeData { title = "Rope", order = Height.Border }.Answers(Settings.AnyHit, ReactionType.Special);

    protected override Module MakeModule(SceneObject module)
    {
        var view = Templates.View<RopeRealAttribute>();
        view.m_Rope = view.SceneObject.Part("Rope", RopeSide, order: 0);
        view.Horizontal = RopeSide;
        view.Vertical = RopeTop;
        view.m_DurabilitySprites =
            [.. Markers.Select(marker => view.m_Rope.SceneObject.Part(marker.Name[(marker.Name.IndexOf('/') + 1)..], marker, order: 1).SceneObject)];
        view.pins = [view.SceneObject.Part("First pin", RopePin), view.SceneObject.Part("Second pin", RopePin)];
        view.m_DecreaseParticles = Bursts.Effect("Beads", 0.9f, Bursts.Bits(Art.Effects.Bead, 4, 0.3f, Color.Parse("#3CD6C8"))).Get<Particles>();
        view.m_DestroyParticles = Bursts.Debris(BitRope, 8, "#F3DDB5");
        return module.Add(new RopeModule
        {
            attribute_prefabs = [view],
            blockSounds = [Audio.Sound(module, Sounds.RopeSnap, 0.4f, pitch: 0.75f)],
            decreaseSounds = [Audio.Sound(module, Sounds.RopeSnap), Audio.Sound(module, Sounds.RopeSnap, pitch: 1.12f)],
        });
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [new(Type, words.Layers(Layers)) { SpecialDirection = words.Side() }];

    public override bool Shows(RealAttribute view, Attribute element) =>
        Array.FindIndex(((RopeRealAttribute)view).m_DurabilitySprites, marker => marker.Active) == element.durability - 1;

    public override void Strew(BoardSketch board) => board.Scatter(6, () => $"rope {board.AnyOf(Phrase.SideWords)} {board.Random.Range(1, 4)}");

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . . a b c . .
        . R . . . L .
        . S . . . . .
        . . . . . . .

        a = rope down; b = rope down 2; c = rope down 3; R = rope right 2; S = rope right 3; L = rope left
        goal: blue 25
        """;
}
