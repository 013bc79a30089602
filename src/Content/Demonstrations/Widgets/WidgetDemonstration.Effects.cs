/*
 * Fills a page with cards of moving and shaded effects: lines, particles, tweens, sprite frames
 * and two small shaders. Effects gives each method a card, on which it builds the pictures and
 * attaches the component that animates them. Components that run by themselves are only
 * configured, while tweens and set-up calls that need a live card are passed to WhenShown. The two
 * shader texts are used only by Materials; otherwise the cards are independent of each other.
 */
using Content.Board;
using Engine;
using Game.Ui;
using RorirIzido;

namespace Content;

static partial class WidgetDemonstration
{
    /// <summary>
    /// Colours are premultiplied, so the emission is scaled by alpha and the sum is capped at
    /// alpha. With alpha 0.5, red 0.3 and emission 0.4 the result is 0.3 + 0.2 = 0.5, just at the
    /// cap; clear texels stay clear.
    /// </summary>
    const string GlowingShader = """
        uniform shader _MainTex;
        uniform half4 _EmissionColor;
        half4 main(float2 texel) { half4 color = _MainTex.eval(texel); return half4(min(color.rgb + _EmissionColor.rgb * color.a, half3(color.a)), color.a); }
        """;

    /// <summary>
    /// Draws a diagonal band of light that fades out 0.2 away from its middle. The centre is
    /// stretched from 0..1 to -0.2..1.2, so at both ends of the sweep the band lies outside the
    /// picture. _Fade scales colour and alpha together, as premultiplied colours require.
    /// </summary>
    const string GlareShader = """
        uniform shader _MainTex;
        uniform float4 _Region;
        uniform float _UIGlareCenter;
        uniform float _Fade;
        half4 main(float2 texel) {
            half4 color = _MainTex.eval(texel);
            float2 place = (texel - _Region.xy) / _Region.zw;
            half glare = half(smoothstep(0.2, 0, abs((place.x + place.y) / 2 - (_UIGlareCenter * 1.4 - 0.2))));
            return half4(mix(color.rgb, half3(color.a), glare * 0.8), color.a) * half(1 - _Fade);
        }
        """;

    static void Effects(Page page, Stage stage)
    {
        Garland(page.Card("Garland", isDark: true));
        Ropes(page.Card("Ropes"));
        Waves(page.Card("Particles on waves", isDark: true));
        Flames(page.Card("Flames of five noises", isDark: true));
        Movers(page.Card("Swing and wander"));
        Rotators(page.Card("Vortex, clock, shine"));
        Faces(page.Card("Cross-fade, frames, blinks"));
        Loops(page.Card("Scale, shake, press"));
        Materials(page.Card("Highlight, glare, fade"));
        Ring(page.Card("Letters on a ring"));
        Dots(page.Card("Loading dots"));
        Painting(page.Card("Painting"));
    }

    static void Garland(SceneObject room)
    {
        const int lamps = 9;
        // Bulbs and lights sit in separate boxes: the lights draw over the bulbs, and the
        // animation is attached to the box that holds lights only.
        var (bulbs, lights) = (room.FullBox("Bulbs"), room.FullBox("Lights"));
        for (var i = 0; i < lamps; i++)
        {
            // x runs from -112 to 112 in steps of 28. The x * x / 330 term makes the string sag:
            // the middle lamp is at height 8, the outer ones at about 46.
            var x = (i - lamps / 2) * 28;
            bulbs.Picture(Art.Ui.FrameMask, 24, x, 8 + x * x / 330f).Color = Color.Parse("#7A6A80");
            lights.Picture(Art.Effects.Glow, 62, x, 8 + x * x / 330f);
        }
        Color[] colors = [.. ((string[])["#FF4040", "#FF9020", "#FFE040", "#40FF60", "#40F0FF", "#4070FF", "#C050FF"]).Select(Color.Parse)];
        // The first colour is repeated at the end so that the gradient closes on itself and can
        // cycle without a jump.
        var garland = lights.Add(new GarlandAnimation { m_Gradient = new([.. colors, colors[0]]), m_Switch = room.WordButton("Switch", 120, 46, y: -44) });
        // The enum's number is used as an index into the seven colours, so its values must stay
        // within 0 to 6.
        foreach (var name in Enum.GetValues<AdditiveColor>())
            garland.m_AdditiveColors[name] = colors[(int)name];
    }

    static void Ropes(SceneObject room)
    {
        static Line Cord(SceneObject on) => on.Add(new Line { Width = 0.06f, Color = Kit.Ink });
        var upper = room.Units(-110, 50);
        var plain = upper.Add(new BezierRopeQuadraticVector { Line = Cord(upper), Point1 = new(1.1f, -0.8f, 0), Point2 = new(2.2f, 0, 0) });
        // Called once the line and points are in place; this rope is static and is not redrawn
        // afterwards.
        plain.ResetLineQuality();

        var lower = room.Units(0, -20);
        var rope = lower.Add(new TransformBezierRope { m_Line = Cord(lower), m_Offset = 0, Direction1 = new(0.9f, 1), Angle1 = 180 });
        // The end points are assigned after Reset, so that nothing it puts into them survives.
        rope.Reset();
        (rope.m_Point0, rope.m_Point2) = (new(-1.1f, 0, 0), new(1.1f, 0, 0));
        rope.Anchor1 = room.Icon(Art.Ui.IconKey, 40, 112, -20).Transform;
        // Moves the middle point between 0.4 and -0.9, back and forth without end. Setting the
        // point does not redraw anything by itself, hence the RedrawLine on every step.
        room.WhenShown(() => CTween.Do(0.4f, -0.9f, 2, (float sag) =>
        {
            rope.m_Point1 = new(0, sag, 0);
            rope.RedrawLine();
        }).SetEase(CTweenEase.EaseInOutSine).SetLoopType(CTweenLoop.PingPong).Play());
    }

    static void Waves(SceneObject room)
    {
        // At 40 particles a second living 1.6 seconds, about 64 are alive at once. They stay
        // relative to their emitter, not the world.
        static Particles Stream(SceneObject at, float speed) => at.Add(new Particles
        {
            Loops = true, PlaysWhenEnabled = true, StaysInWorld = false,
            Rate = 40, Life = 1.6f, Speed = speed, Spread = 0, Size = 0.16f,
            Sprites = [Art.Effects.Star], StartColor = Kit.Sunshine, ColorOverLife = Bursts.Fading,
        });
        Stream(room.Units(-90, -60), 0.75f).SceneObject.Add(new SinCosParticles { normalize = true, waveCount = 4, waveAmplitude = 3 });
        // This stream has speed 0, so its travel comes from the component and not from the
        // particles.
        Stream(room.Units(-30), 0).SceneObject.Add(new SinCosParticles0
        {
            axis = SinCosParticles0.Dircetion.Rightward,
            _cilesCount = 2,
            _waveAmplitude = 2,
            speedMultiplyer = 0.95f,
        });
    }

    static void Flames(SceneObject room)
    {
        foreach (var noise in Enum.GetValues<NoiseType>())
        {
            // Subtracting 2 centres five noises, numbered 0 to 4, at x = -100 to 100. A sixth
            // would fall at 150.
            var flame = room.Units(((int)noise - 2) * 50, -66);
            var line = flame.Add(new Line
            {
                Width = 0.3f, Widths = Curve.Through((0, 0.4f), (0.25f, 1), (1, 0)),
                Colors = new(Color.Parse("#FFF3B0"), Color.Parse("#FF9D2B"), Color.Parse("#F7434B")),
            });
            flame.Add(new LinePerlingMovement
            {
                m_Line = line,
                m_FireHight = 1.2f,
                m_PowerMult = 0.16f,
                m_Quality = 16,
                noiseType = noise,
                octaves = 2,
                m_Offset = new(0.02f),
                m_Speed = -0.5f,
            });
        }
    }

    static void Movers(SceneObject room)
    {
        room.Icon(Art.Ui.BirdSing, 80, -90).SceneObject.Add<Fluctuator>();
        room.Icon(Art.Ui.ItemLeaf, 64, 10).SceneObject.Add(new Fluctuator { m_Axis = Axis.Horizontal, m_Frequency = 0.6f });
        // It wanders along the world's axis, wherever its parent is.
        var wanderer = room.Box("Wanderer", 0, 0).Add<PerlinNoiseMovement>();
        var berry = room.Icon(Art.Ui.ItemBerry, 56, 96);
        // The condition always returns true, so the wait never ends and serves as a repeated
        // update. The wanderer's X becomes the berry's height: 0.5 gives 0 and 0.75 gives 30.
        room.WhenShown(() => CTween.WaitWhile(() =>
        {
            berry.Rectangle.AnchoredPosition = new(96, (wanderer.Transform.Position.X - 0.5f) * 120);
            return true;
        }).Play());
    }

    static void Rotators(SceneObject room)
    {
        var ring = room.Picture(Art.Ui.Frame2, 84, -92);
        ring.Type = ImageType.Filled;
        ring.FillMethod = FillMethod.Radial360;
        ring.FillClockwise = true;
        // A zero-size pivot at the ring's centre. The star hangs 35 above it, so turning the pivot
        // carries the star around the ring.
        var glow = room.Box("Glow", 0, 0, -92);
        glow.Picture(Art.Effects.Star, 32, y: 35).Color = Kit.Sunshine;
        glow.Add(new VortexGlow { target = ring });
        room.WhenShown(() => CTween.DoValue(3, part => ring.FillAmount = part).SetLoopType(CTweenLoop.Clamp).Play());

        room.Picture(Art.Ui.ButtonEvent, 84);
        var hand = room.Box("Hand", 0, 0, y: 2);
        // The hand is 30 long and shifted up by 12, so it reaches from -3 to 27 and turns near its
        // lower end, as a clock hand does.
        hand.Plate(Art.Ui.ScrollThumb, 8, 30, y: 12, borders: 0.3f);
        hand.Add(new ClockRotator { m_RotationValue = -30 });
        var rays = room.Picture(Art.Effects.Rays, 120, 92);
        rays.Color = Color.Parse("#F59A1E");
        rays.SceneObject.Add(new Shining { m_Speed = 20 });
    }

    static void Faces(SceneObject room)
    {
        var gift = room.Box("Cross-fade", 70, 70, -102);
        var changer = gift.Add(new ImageSpriteSmoothChanger { m_Back = gift.Icon(Art.Ui.Chest, 70), m_Front = gift.Icon(Art.Ui.Chest, 70) });
        // The next picture is chosen at the click from what the front image shows then, so the
        // chest alternates between closed and open.
        gift.Pressable().OnClick.Add(() => changer.Change(changer.m_Front.Sprite == Art.Ui.Chest ? Art.Ui.ChestOpen : Art.Ui.Chest, 0.4f).Play());

        var frames = room.Units(-34, scale: 54).Add<SpriteRenderer>();
        // The second streak picture is repeated after the third, so the frames run up and back.
        // One round takes 4 * 0.15 = 0.6 seconds.
        room.WhenShown(() => SRAnimator.Create(frames, new() { sprite_sheet = [Art.Ui.Streak1, Art.Ui.Streak2, Art.Ui.Streak3, Art.Ui.Streak2], delay = 0.15f }, true));
        var bird = room.Units(30, scale: 54);
        bird.Add<SpriteRenderer>();
        bird.Add(new BlinkAnimation { m_Sprites = [Art.Ui.BirdSit, Art.Ui.BirdSing, Art.Ui.BirdSit], time = 0.3f });
        var lantern = room.Units(100, scale: 36);
        lantern.Add(new Skeleton { Data = Made.By(Lantern.Make), Loops = false });
        // The name has to match an animation in the lantern's skeleton data.
        lantern.Add(new RandomBlink { animationName = "open" });
    }

    static void Loops(SceneObject room)
    {
        // This view and the bell's carry their own play-on-start and loop flags, so neither needs
        // a WhenShown call.
        room.Icon(Art.Ui.IconHeart, 72, -92).SceneObject.Add(new LoopedScaleView
        {
            m_EndScaleValue = new(1.2f),
            m_Time = 0.2f,
            m_TweenLoopCount = 4,
            m_LoopType = LoopKind.ThereAndBack,
            m_EndDelay = 0.6f,
            m_IsSequenceLoop = true,
            m_IsPlayOnStart = true,
        });
        room.Icon(Art.Ui.IconBell, 76).SceneObject.Add(new ShakeRotationView
        {
            m_ShakeStrength = new(0, 0, 20),
            m_EndDelay = 0.6f,
            m_IsSequenceLoop = true,
            m_IsPlayOnStart = true,
        });
        var pressed = room.Icon(Art.Ui.ButtonPlay, 80, 92);
        pressed.CatchesPointer = true;
        pressed.SceneObject.Add(new PressScaleElement { m_PressScaleValue = new(0.8f) });
    }

    static void Materials(SceneObject room)
    {
        // The glowing shader is wrapped in a new material for each use, so the blue and red gems
        // can be lit separately. The glare material is one object shared by the yellow and green
        // gems, and a value written to it reaches both.
        var (glowing, glare) = (new Shader("Glowing", GlowingShader), new Material(new Shader("Glare", GlareShader)));
        SpriteRenderer Gem(Sprite gem, float x, Material? material) => room.Units(x, 30, 42).Add(new SpriteRenderer { Sprite = gem, Material = material });
        var swapper = room.Add(new MaterialSwapper { highlight_material = new(glowing), sr_to_control = Gem(Art.Board.GemBlue, -102, null), target = 0.4f });
        room.Add(new BlendColor { sr = Gem(Art.Board.GemRed, -34, new(glowing)), target = 0.4f });
        Gem(Art.Board.GemYellow, 34, glare);
        var fading = Gem(Art.Board.GemGreen, 102, glare).SceneObject.Add(new RarozUzod.TestGemFade { TweenTime = 2 });
        var sweeper = room.Add<RarozUzod.InterfaceController>();
        // The swapper is initialised when the card appears, ahead of any press of "Play" that
        // starts its highlight.
        room.WhenShown(swapper.Init);
        room.Does("Play", () =>
        {
            swapper.StartHighlightSpriteRenderer();
            sweeper.Glare().Play();
            fading.TestTween();
        }, y: -42);
    }

    static void Ring(SceneObject room)
    {
        // The centre lies 110 below the middle of the card, so with a radius of 140 the top of the
        // ring, where the text is centred, comes out at y = 30.
        var ring = room.Box("Ring", 0, 0, y: -110).Add(new RingLableCreator
        {
            Text = "Ovell House",
            LetterSample = room.Title("", 36, 60, 50).Hidden(),
            Radius = 140,
            StartAngle = 90,
            CharSpacing = 2,
            WordSpacing = 6,
        });
        room.WhenShown(() =>
        {
            // Makes one letter per character, the space included: 11 for "Ovell House".
            ring.Letters = [.. ring.Text.Select(ring.SpawNewLetter)];
            foreach (var letter in ring.Letters)
            {
                // Best fit is turned off and overflow allowed so that each letter keeps its
                // natural size. The true widths must be set before the layout call below, which
                // spaces the letters around the ring.
                letter.Settings = letter.Settings with { BestFit = false, HorizontalOverflow = HorizontalOverflow.Overflow };
                letter.Rectangle.Width = letter.PreferredWidth;
            }
            ring.RoundRecalculateTextPosition(TextAlignment.Center, ring.Radius);
        });
    }

    static void Dots(SceneObject room)
    {
        room.Add(new LoadingDotsObject { m_DotImpls = [.. Enumerable.Range(-2, 5).Select(i => room.Icon(Art.Ui.IconCoin, 40, i * 46, 30).SceneObject)] });
        room.Label("Loading", TypeSize.Heading, 150, 44, -35, -34, TextAnchor.MiddleRight);
        // The word is right-aligned and ends at x = 40; the dots are left-aligned and begin at 42.
        // Keeping them in two labels stops the word from shifting as the dots change.
        room.Add(new LoadingDotsText { m_UIText = room.Label("", TypeSize.Heading, 60, 44, 72, -34, TextAnchor.MiddleLeft) });
    }
}
