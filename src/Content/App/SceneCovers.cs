using System.Numerics;
using Engine;
using Game.App;
using Game.Ui;
using OvellPlugins.Tweens;
using OvellPlugins.Tweens.Views;

namespace Content;

/// <summary>What is seen while scenes change: the table at which the house is planned, with its things sliding onto it.</summary>
static class SceneCovers
{
    const string PlanPath = "Screens/CoverPlan", LogoPath = "Screens/CoverLogo";

    public static void AddTo(StartUpScene start)
    {
        var canvas = start.AddLastingCanvas("Covers", StartUpScene.CoverOrder);
        canvas.Add(new SwitchSceneWizard { viewTransform = canvas.Transform, m_DefaultSceneLoader = new DefaultSceneLoader { m_Loaders = [Stage.Loader(PlanPath), Stage.Loader(LogoPath)] } });
    }

    [Asset(PlanPath)]
    public static SceneObject Plan() => Table(
        (Art.Table.Blueprint, -10, 20, 0.88f, 0), (Art.Table.ThingKeys, -540, 248, 0.85f, 0), (Art.Table.ThingRuler, -220, 306, 1, 5),
        (Art.Table.ThingCup, 550, 256, 0.85f, 0), (Art.Table.ThingBrush, -548, 10, 0.95f, -78), (Art.Table.ThingScissors, 556, -100, 0.85f, -70),
        (Art.Table.ThingSwatches, -512, -236, 0.9f, 0), (Art.Table.ThingTape, -290, -296, 0.75f, 0), (Art.Table.ThingPencil, 370, -286, 0.9f, 12));

    [Asset(LogoPath)]
    public static SceneObject Logo() => Table(
        (Art.Title.Logo, 0, 30, 0.72f, 0), (Art.Table.ThingSwatches, 490, 210, 1.05f, -14), (Art.Table.ThingCup, -490, 220, 1, 0),
        (Art.Table.ThingKeys, -470, -170, 1.05f, 10), (Art.Table.ThingPencil, -120, -250, 1, -8), (Art.Table.ThingBrush, 200, -240, 1, 14),
        (Art.Table.ThingTape, 490, -130, 0.85f, 0));

    /// <summary>The first thing lies there already; the others come from outside. Turns are degrees to the left.</summary>
    static SceneObject Table(params (Sprite Picture, float X, float Y, float Scale, float Turn)[] things)
    {
        var root = new SceneObject("Cover", Rectangle.Filling());
        root.Add(new SwitchScenePanel { m_IsActive = true, m_OpenDuration = 0.35f });
        var table = root.Box("Table", 0, 0).Wide(Art.Table.DrawingTable);
        foreach (var (i, (picture, x, y, scale, turn)) in things.Index())
        {
            var width = picture.Size.X * scale;
            var thing = i == 0 ? table.Picture(picture, width, x, y).SceneObject : table.Arriving(picture, width, x, y);
            thing.Transform.LocalAngles = new(0, 0, turn);
        }
        return root;
    }

    /// <summary>A picture that slides to its place from further out.</summary>
    public static SceneObject Arriving(this SceneObject cover, Sprite picture, float width, float x, float y)
    {
        var way = -Vector2.Normalize(new(x, y)) * 520;
        var thing = cover.Picture(picture, width, x - way.X, y - way.Y).SceneObject;
        thing.Add(new CTweenMoveLocalView { Offset = way, m_RandomYValue = 0, Ease = CTweenEase.EaseOutCubic });
        return thing;
    }
}
