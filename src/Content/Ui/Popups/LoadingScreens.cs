using Content.Rooms;
using Engine;
using Game.Ui;

namespace Content.Popups;

static class LoadingScreens
{
    const float PlanWidth = 860, PlanHeight = PlanWidth * 576 / 1024;

    /// <summary>Shows the plan's white lines as far as "_Fade" says, from the left in a ragged front; before that they are paper.</summary>
    const string DrawingShader = """
        uniform shader _MainTex;
        uniform float4 _Region;
        uniform float _Fade;
        half4 main(float2 texel) {
            half4 color = _MainTex.eval(texel);
            float2 place = (texel - _Region.xy) / _Region.zw;
            float turn = 0.1 + 0.6 * place.x + 0.15 * place.y + 0.06 * sin(place.y * 23);
            half undrawn = half(smoothstep(_Fade - 0.04, _Fade, turn)) * smoothstep(0.27, 0.36, color.r);
            return half4(mix(color.rgb, half3(0.19, 0.44, 0.78) * color.a, undrawn), color.a);
        }
        """;

    /// <summary>Closes in from the corners to the middle.</summary>
    const string CircleShader = """
        uniform float4 _Region;
        uniform float _Fade;
        uniform float _Aspect;
        half4 main(float2 texel) {
            float2 shape = float2(_Aspect, 1);
            float far = length(((texel - _Region.xy) / _Region.zw - 0.5) * shape) / length(shape / 2);
            float open = 1.01 - 1.02 * _Fade;
            return half4(half(smoothstep(open - 0.004, open + 0.004, far)));
        }
        """;

    [Asset("Screens/TableThings")]
    public static TableThingsCollection Things() => new()
    {
        m_Sprites =
        [
            Art.Table.ThingBrush, Art.Table.ThingCup, Art.Table.ThingKeys, Art.Table.ThingPencil,
            Art.Table.ThingRuler, Art.Table.ThingScissors, Art.Table.ThingSwatches, Art.Table.ThingTape,
        ],
    };

    [Asset("Screens/RoomLoading")]
    public static SceneObject RoomLoading()
    {
        var screen = new SceneObject("Room loading", Rectangle.Filling());
        screen.Add<CanvasGroup>();
        screen.Box("Table", 0, 0).Wide(Art.Table.DrawingTable);
        var sheet = screen.Box("Sheet", PlanWidth, PlanHeight);
        var paper = sheet.Box("Paper", PlanWidth, PlanHeight).Add(new Image { Color = Color.Clear });
        var unrolled = sheet.FullBox("Unrolled");
        var plan = unrolled.Picture(Art.Table.Blueprint, PlanWidth, PlanWidth / 2);
        plan.SceneObject.Hang(0, 0.5f);
        plan.Material = new(new Shader("Blueprint", DrawingShader));

        var table = screen.Box("Things", 1780, 1020);
        table.Transform.LocalScale = new(0.72f);
        screen.Add(new SwitchScenePopup
        {
            m_BaseRect = sheet.Rectangle, m_FillImage = paper, m_BluePrint = plan, m_FillMask = unrolled.Add<Mask>(),
            m_ScreenLoaderNameInBundles = RoomPlan.BlueprintName, m_ScreenLoaderNameInResources = Art.Table.Blueprint.Name,
            m_RollRect = sheet.Picture(Art.Table.PaperRoll, 80).Rectangle,
            m_TableThingsViewer = table.Add(new TableThingsViewer
            {
                m_TableThings = [.. Enumerable.Range(0, 8).Select(_ => Thing(table))], m_AssetsCollectionReference = new("Screens/TableThings"),
                m_Interval = 0.08f, m_FromFallToMovementProbability = 0.35f,
            }),
        });
        return screen;
    }

    [Asset("Screens/CircleFade")]
    public static SceneObject CircleFade()
    {
        var screen = new SceneObject("Circle fade", Rectangle.Filling());
        var circle = screen.Add(new RawImage
        {
            Texture = new("Circle", 2, 2), Material = new(new Shader("Circle", CircleShader)),
            Color = Kit.Dusk.WithAlpha(1),
            Enabled = false,
        });
        screen.Add(new RarozUzod.ScreenCircleFade { m_Image = circle, m_Text = screen.Title("", TypeSize.Header, 900, 120, rim: Kit.Ink) });
        return screen;
    }

    static TableThing Thing(SceneObject table)
    {
        const float width = 192;
        var thing = table.Box("Thing", 0, 0);
        return thing.Add(new TableThing
        {
            m_Shadow = thing.Picture(Art.Table.ThingCup, width), m_ShadowOffset = new(5, -7),
            m_Thing = thing.Picture(Art.Table.ThingCup, width), m_MaxScale = 0.9f,
            m_CenterDisplacementPower = 0.5f,
        });
    }
}
