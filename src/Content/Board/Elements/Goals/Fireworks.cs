using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using static Art.Goals;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>"fireworks red": matched like a gem, it sends three lamps at other cells, at goals first. "fireworks: weight 0.5" lets more come.</summary>
sealed class Fireworks : Kind<FireworksImagineModule>
{
    const string Idle = "idle", Active = "active", Launch = "launch", Body = "body", Pot = "pot";

    public static Sprite[] Pictures => [FireworksRed, FireworksGreen, FireworksBlue, FireworksYellow, FireworksOrange, FireworksMagenta];

    static Sprite[] Pots => [FireworksRedPot, FireworksGreenPot, FireworksBluePot, FireworksYellowPot, FireworksOrangePot, FireworksMagentaPot];

    public override string[] Words => ["fireworks"];

    protected override AttributeData Record() => Settings.ColoredPiece("Fireworks");

    protected override Module MakeModule(SceneObject module) => module.Add(new FireworksModule
    {
        attribute_prefabs = [View()],
        activateSound = Audio.Sound(module, Sounds.BoosterTorpedo, 0.6f, pitch: 1.5f),
        hitSound = Audio.Sound(module, Sounds.Petard, 0.4f, pitch: 1.2f),
    });

    static FireworksRealAttribute View()
    {
        var view = Templates.View<FireworksRealAttribute>();
        view.m_Animation = view.SceneObject.AddChild("Figure").Add(new Skeleton
        {
            Data = Figure(), StartSkin = Phrase.ColorWords[0], StartAnimation = Idle, Layer = GameDefines.AttributesLayer, Order = 2,
        });
        view.IdleAnim = Idle;
        view.ActiveAnim = Active;
        view.LaunchAnim = Launch;
        view.skinNames = Phrase.ColorWords[..Pictures.Length];
        view.m_Pictures = Pictures;
        view.lampColors = [FireworksLampRed, FireworksLampGreen, FireworksLampBlue, FireworksLampYellow, FireworksLampOrange, FireworksLampMagenta];
        view.explodeParticles = Bursts.Effect("Fuse", 0.6f)
            .With("Light", Bursts.Flash(Art.Effects.Glow, 3.2f, 0.5f, Color.Parse("#FFE2A0")))
            .With("Sparks", Bursts.Sparks(10, 5, 0.5f, Color.White, Color.Parse("#FFC42E"))).Get<Particles>();
        var bang = Projectiles.Bang();
        view.lamps =
        [
            Lamp(28, 53, scale: 0.62f, angle: 30, order: 1),
            Lamp(100, 53, scale: 0.62f, angle: -30, order: 1),
            Lamp(64, 45, scale: 0.66f, angle: 0, order: 3),
        ];
        return view;

        Projectile Lamp(float x, float y, float scale, float angle, int order)
        {
            var lamp = view.SceneObject.AddChild("Lamp");
            lamp.Transform.LocalPosition = Templates.At(FireworksRed, x, y);
            lamp.Transform.LocalScale = new(scale);
            lamp.Transform.LocalAngles = new(0, 0, angle);
            lamp.Active = false;
            return lamp.Flying(FireworksLampRed, "#FFE2A0", bang, order);
        }
    }

    static SkeletonData Figure()
    {
        var figure = Templates.Figure("Fireworks").Bone(Body, 64, 118).Slot(Body, Body);
        foreach (var (skin, whole, pot) in Phrase.ColorWords.Zip(Pictures, Pots))
            figure.Part(skin, Body, whole, Body).Part(skin, Body, pot, Pot);
        return figure
            .Animation(Idle, 3, move => move.ScaleY(Body, (0, 1), (1.5f, 1.035f), (3, 1)).Turn(Body, (0, 0), (0.75f, 1.5f), (2.25f, -1.5f), (3, 0)))
            .Animation(Active, 0.5f, move => move.ScaleY(Body, (0, 1), (0.25f, 1.08f), (0.5f, 1)).Turn(Body, (0, 0), (0.12f, 5), (0.38f, -5), (0.5f, 0)))
            .Animation(Launch, 1, move => move.Show(Body, (0, Pot)))
            .Build();
    }

    public override Attribute[] Read(Phrase words, Spot spot) => [words.Dye(new(Type))];

    public override bool Shows(RealAttribute view, Attribute element) => ((FireworksRealAttribute)view).m_Animation.Skin == Phrase.ColorWords[element.subtype];

    public override void Strew(BoardSketch board)
    {
        board.Scatter(3, () => board.AnyOf("fireworks", $"fireworks {board.AnyColor}"));
        board.Say("fireworks: weight 0.4");
    }

    public override string Level => """
        . . . . . . .
        . . . . . . .
        . F . G . F .
        . . . . . . .
        . . . . . . .
        c . c . c . c

        F = fireworks; G = fireworks red; c = cube 2
        fireworks: weight 0.5
        goal: cube
        """;
}
