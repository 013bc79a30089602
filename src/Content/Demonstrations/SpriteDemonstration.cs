using System.Numerics;
using Engine;

namespace Content;

/// <summary>Sprites that move, in groups, behind a mask, tinted, stretched, shining and drawn by a shader.</summary>
static class SpriteDemonstration
{
    static readonly Sprite[] gems = [Art.Board.GemRed, Art.Board.GemYellow, Art.Board.GemGreen, Art.Board.GemBlue, Art.Board.GemMagenta, Art.Board.GemOrange];

    public static SceneObject Build()
    {
        var scene = new SceneObject("Sprites");
        scene.Add(new Camera { Background = Color.Parse("#456475") });
        scene.Add(new SeeAll());
        AddBoard(scene, new(-3, 0));
        AddCards(scene, new(3, 1.6f));
        AddPorthole(scene, new(1.5f, -1.7f));
        AddLights(scene, new(4.4f, -1.7f));
        return scene;
    }

    /// <summary>Gems swing on a board; a wave of light runs over them, drawn by a shader with a value for each gem.</summary>
    static void AddBoard(SceneObject scene, Vector2 at)
    {
        const int side = 4;
        var board = Place(scene, "Board", at);
        Show(board, "Panel", Art.Ui.Window, Vector2.Zero).Size = new(5.8f, 5.8f);
        var light = new Material(new Shader("Light", """
            uniform shader _MainTex;
            uniform float _Time;
            uniform float _Delay;
            half4 main(float2 texel) {
                half4 color = _MainTex.eval(texel);
                half light = half(pow(max(0, sin(_Time * 3 - _Delay)), 6)) * 0.6;
                return half4(mix(color.rgb, half3(color.a), light), color.a);
            }
            """));
        for (var i = 0; i < side * side; i++)
        {
            var (column, row) = (i % side, i / side);
            var place = new Vector2(column - 1.5f, row - 1.5f) * 1.28f;
            Show(board, "Cell", (column + row) % 2 == 0 ? Art.Board.BoardCell : Art.Board.BoardCellAlt, place, order: 1);
            var gem = Show(board, "Gem", gems[(column * 2 + row * 3) % gems.Length], place, order: 2);
            gem.Material = light;
            gem.Parameters.Set("_Delay", column + row);
            gem.SceneObject.Add(new Swing { Turn = 12, Size = 0.85f, Pace = 0.5f, Delay = i * 0.37f });
        }
    }

    /// <summary>Three cards circle each other. Their parts have far-apart orders, but each card stays whole.</summary>
    static void AddCards(SceneObject scene, Vector2 at)
    {
        var table = Place(scene, "Cards", at);
        for (var i = 0; i < 3; i++)
        {
            var card = Place(table, $"Card {i}", Vector2.Zero);
            card.Add(new SortingGroup { Order = i });
            card.Add(new Circle { Radius = new(1.1f, 0.35f), Delay = i / 3f });
            Show(card, "Plate", Art.Ui.Tooltip, Vector2.Zero).Size = new(1.9f, 2.2f);
            Show(card, "Gem", gems[i], new(0, 0.2f), order: 500);
            Show(card, "Check", Art.Ui.IconCheck, new(0.7f, -0.8f), order: 1000).Transform.LocalScale = new(0.5f, 0.5f, 1);
        }
    }

    /// <summary>A gem travels behind a round window.</summary>
    static void AddPorthole(SceneObject scene, Vector2 at)
    {
        var window = Place(scene, "Porthole", at);
        window.Transform.LocalScale = new(1.6f, 1.6f, 1);
        window.Add(new SpriteMask { Sprite = Art.Ui.FrameMask });
        Show(window, "Ground", Art.Board.BoardCell, Vector2.Zero).Transform.LocalScale = new(1.5f, 1.5f, 1);
        Show(window, "Traveller", Art.Board.Power3Rocket, Vector2.Zero, order: 1).SceneObject.Add(new Circle { Radius = new(1.2f, 0), Pace = 0.2f });
    }

    /// <summary>One white-ish picture in six tints, and light that adds up.</summary>
    static void AddLights(SceneObject scene, Vector2 at)
    {
        var lights = Place(scene, "Lights", at);
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            var tint = Color.Parse(((string[])["#FF6458", "#FFDA36", "#B2F05F", "#3CC4BC", "#5FB0FF", "#F04FC6"])[i]);
            var light = Show(lights, "Light", Art.Goals.FireflyGlow, new(cos * 0.55f, sin * 0.55f), order: 1);
            (light.Color, light.Material) = (tint, Material.Additive);
            light.SceneObject.Add(new Swing { Grow = 0.25f, Delay = i / 6f });
            Show(lights, "Tinted", Art.Ui.IconCross, new(cos * 1.25f, sin * 1.25f)).Color = tint;
        }
    }

    static SceneObject Place(SceneObject under, string name, Vector2 at)
    {
        var made = under.AddChild(name);
        made.Transform.LocalPosition = new(at, 0);
        return made;
    }

    static SpriteRenderer Show(SceneObject under, string name, Sprite sprite, Vector2 at, int order = 0) =>
        Place(under, name, at).Add(new SpriteRenderer { Sprite = sprite, Order = order });

    /// <summary>In a narrow window the camera sees more above and below, so that nothing is cut at the sides.</summary>
    sealed class SeeAll : Component
    {
        protected override void OnFrame() => World.Camera.Size = MathF.Max(3.6f, 6.4f / World.Camera.Aspect);
    }

    /// <summary>Turns and grows to and fro.</summary>
    sealed class Swing : Component
    {
        public float Turn, Grow, Delay;
        public float Size = 1, Pace = 1;

        protected override void OnFrame()
        {
            var swing = MathF.Sin((float)(World.Time.Now * Pace + Delay) * MathF.Tau);
            Transform.LocalAngles = new(0, 0, swing * Turn);
            Transform.LocalScale = new(Size + swing * Grow, Size + swing * Grow, 1);
        }
    }

    /// <summary>Runs on an ellipse about its first place.</summary>
    sealed class Circle : Component
    {
        public Vector2 Radius;
        public float Delay;
        public float Pace = 0.15f;

        Vector3 middle;

        protected override void OnCreated() => middle = Transform.LocalPosition;

        protected override void OnFrame()
        {
            var (sin, cos) = MathF.SinCos((float)(World.Time.Now * Pace + Delay) * MathF.Tau);
            Transform.LocalPosition = middle + new Vector3(cos * Radius.X, sin * Radius.Y, 0);
        }
    }
}
