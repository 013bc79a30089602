/*
 * Builds a scene in which pointer gestures on open ground set off sounds and sparks, with a panel
 * of sound buttons and volume switches below. Build stacks an unlit backdrop, self-running lights,
 * the playground and the interface, in that order. The playground is made first because AddPanel
 * then hands it the caption it writes to. From there control is event-driven: Playground
 * subscribes to two input routines when it starts, and their handlers play a sound, change the
 * caption or spawn a pooled burst at the pointer.
 */
using System.Numerics;
using Engine;
using GlobalExtentions;
using MatchAudio;
using Meta.Pool;

namespace Content;

/// <summary>A playground for the pointer: every gesture sounds and sparkles. Its effects come from pools, its sounds can be muted.</summary>
static class TouchDemonstration
{
    /// <summary>
    /// Row order is button order, and each row adds 100 to x: -450, -350, -250, -150. A fifth row
    /// would land at -50, where the "Sounds" label already spans -55 to 85.
    /// </summary>
    static readonly (string Name, Sprite Picture, SoundClip Sound)[] effects =
    [
        ("Rocket", Art.Board.Power3Rocket, Sounds.Rocket), ("Bomb", Art.Board.Power2Bomb, Sounds.Bomb),
        ("Chest", Art.Ui.Chest, Sounds.ChestOpen), ("Coin", Art.Ui.IconCoin, Sounds.Coin),
    ];

    public static SceneObject Build()
    {
        var scene = new SceneObject("Touch");
        scene.Add<Camera>();
        AddEvening(scene);
        AddFireflies(scene);
        AddPanel(scene, AddPlayground(scene));
        return scene;
    }

    static void AddEvening(SceneObject scene)
    {
        // Order -1 puts the backdrop behind the rest, and CatchesPointer = false keeps this
        // full-view canvas from taking gestures meant for the playground.
        var canvas = scene.AddChild("Evening", new Rectangle(1280, 720));
        canvas.Add(new Canvas { CoversView = true, Order = -1, CatchesPointer = false });
        foreach (var picture in new[] { Art.Rooms.Veranda.WallA, Art.Rooms.Veranda.FloorA })
            canvas.FullBox(picture.Name).Add(new Image(picture) { Color = Color.Parse("#6A6FA8") });
    }

    /// <summary>Lights that come and go by themselves.</summary>
    static void AddFireflies(SceneObject scene)
    {
        // The object is a template for the pool, so it is not added to the scene itself. Its
        // colour keys start and end at alpha 0, which lets a light fade in and out instead of
        // popping.
        var light = new SceneObject("Light");
        var glow = light.Add(new Particles
        {
            Bursts = [new(0, 4)], Area = new(9, 4), Speed = 0.2f, Life = 0.9f, Size = (0.5f, 1.2f), Sprites = [Art.Goals.FireflyGlow],
            ColorOverLife = new(new GradientKey(0, Color.White.WithAlpha(0)), new GradientKey(0.3f, Color.White.WithAlpha(0.9f)), new GradientKey(1, Color.White.WithAlpha(0))),
        });
        scene.AddChild("Fireflies").Add(new PoolTest { m_Pool = { m_Template = light.Add(new PoolObjectTemplate { m_Particles = glow }), m_Preload = 10 } });
    }

    static Playground AddPlayground(SceneObject scene)
    {
        var ground = scene.AddChild("Playground");
        return ground.Add(new Playground
        {
            Matches = Audio.Matches(ground),
            Long = Audio.Sound(ground, Sounds.PowerupCreated),
            Swipe = Audio.Sound(ground, Sounds.Swap),
        });
    }

    static void AddPanel(SceneObject scene, Playground ground)
    {
        var canvas = scene.AddChild("Interface", new Rectangle(1280, 720));
        canvas.Add(new Canvas { CoversView = true, Layer = "UI" });
        // The caption lies over the play area, so it must not catch the pointer, or gestures that
        // begin on it would count as touching the interface.
        ground.Told = canvas.Box("Told", 1000, 60, y: -60).Hang(0.5f, 1).Add(new Text("Tap, hold, drag, swipe, or turn the wheel", 34)
        {
            Color = Kit.Cream,
            Style = FontStyle.Bold,
            CatchesPointer = false,
        });

        var panel = canvas.Box("Panel", 1090, 170, y: 100).Hang(0.5f, 0);
        panel.Add(new Image(Art.Ui.Panel));
        foreach (var (i, (name, picture, sound)) in effects.Index())
        {
            var button = panel.RoundButton(Art.Ui.ButtonBlue, picture, 84, -450 + i * 100);
            button.OnClick.Bind(Audio.Sound(button.SceneObject, sound).PlayOneShot);
            button.Name = name;
        }

        var track = Audio.Music(Tunes.Home, MusicType.MetaFon);
        scene.AddChild(track);
        // The controller is looked up once and captured by the fade button below; the track object
        // must carry one.
        var music = track.Get<MusicController>()!;
        AddSwitch(panel, "Sounds", 15, isOn => AudioManager.Sound.Unmuted = isOn);
        AddSwitch(panel, "Music", 170, isOn => AudioManager.Music.Unmuted = isOn);
        // One button fades both ways, deciding at the moment of the click: to 0 while the track
        // plays, otherwise up to the shared music volume times the track's own, for example 0.8 *
        // 0.5 = 0.4.
        panel.WordButton("Fade music", 210, 76, 385).OnClick.Add(() => music.FadeVolume(music.IsPlaying() ? 0 : AudioManager.Music.GetVolume() * music.LocalVolume, 1));
    }

    static void AddSwitch(SceneObject panel, string name, float x, Action<bool> turn)
    {
        panel.Label(name, 24, 140, 32, x, 34);
        panel.Switch(isOn: true, x, -16).OnValueChanged.Add(turn);
    }

    /// <summary>Turns what the pointer does on free ground into sounds and sparks, and says what it was.</summary>
    sealed class Playground : Component
    {
        public SymphonySounds Matches = null!;
        public SoundController Long = null!;
        public SoundController Swipe = null!;
        /// <summary>
        /// Set by AddPanel after this component is created. Handlers read it only when a gesture
        /// arrives, so it must be assigned before the first one.
        /// </summary>
        public Text Told = null!;

        Pool<Particles> pool = null!;

        protected override void OnStarted()
        {
            // The keys given here are the ones Show asks for; a new effect needs an entry here
            // before a handler names it.
            pool = new();
            pool.Add("tap", Burst(24, 2.6f, Art.Blockers.BitSpark));
            pool.Add("drag", Burst(3, 0.5f, Art.Blockers.BitDrop));
            pool.Add("hold", Burst(60, 4.5f, Art.Ui.IconStar));

            var clicks = new ClickSystem(null, autoReset: true, breakDelay: 0.5f, blockUIMatch: _ => true, minSwipeDistance: 60);
            clicks.OnDown += place =>
            {
                Matches.Play();
                Show("tap", place, "Down");
            };
            // Fires repeatedly while the pointer moves, which is why the drag burst has only 3
            // sparks against 24 for a tap and 60 for a hold.
            clicks.OnDragMoved += place => Show("drag", place, "Drag");
            clicks.OnSwipeDir += way =>
            {
                Swipe.PlayOneShot();
                Told.Content = $"Swipe {way}";
            };
            clicks.OnBreak += () =>
            {
                Long.PlayOneShot();
                // This event brings no position, so the place is read from the click system
                // itself.
                Show("hold", clicks.MousePosition, "Held for long");
            };
            clicks.OnClick += () => Told.Content = "Click";
            StartRoutine(clicks);

            var wheel = new MouseWheelSystem();
            // The two-part format always shows a sign: 1 gives "+1" and -1.5 gives "-1.5", with at
            // most one decimal.
            wheel.OnScroll += notches => Told.Content = $"Wheel {notches:+0.#;-0.#}";
            wheel.OnDoubleClick += () => Told.Content = "Double click";
            StartRoutine(wheel);
        }

        /// <summary>
        /// Gestures arrive in screen pixels while particles live in the world, so the point goes
        /// through the scene camera before the pooled burst is placed and played.
        /// </summary>
        void Show(string effect, Vector2 pixel, string told)
        {
            Told.Content = told;
            pool.TemporalSpawn(effect, 1, World.Camera.ScreenToWorld(pixel)).Play();
        }

        /// <summary>
        /// Makes one template. Sparks leave at anything from a third of the given speed up to all
        /// of it, so 4.5 gives 1.5 to 4.5, and they swell to full size at a fifth of their life
        /// before shrinking to nothing.
        /// </summary>
        static Particles Burst(int count, float speed, Sprite picture) => new SceneObject("Burst").Add(new Particles
        {
            Bursts = [new(0, count)], Speed = (speed / 3, speed), Life = (0.4f, 0.9f), Size = (0.15f, 0.4f), Spin = (-180, 180), Gravity = 2, Sprites = [picture],
            StartColors = new(Color.Parse("#FFF0A0"), Color.Parse("#FF9AD5"), Color.Parse("#9AE6FF")),
            SizeOverLife = Curve.Through((0, 0.4f), (0.2f, 1), (1, 0)), SpeedOverLife = Curve.Through((0, 1), (1, 0.2f)),
        });
    }
}
