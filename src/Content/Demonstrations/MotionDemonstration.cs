using System.Numerics;
using Content.Board;
using Engine;

namespace Content;

/// <summary>Everything of the engine that moves by itself, side by side: tweens, clips, skeletons, particles, lines, trails and meshes.</summary>
sealed class MotionDemonstration
{
    const int Columns = 6;
    static readonly Vector2 cell = new(2.12f, 2.35f);

    readonly SceneObject scene = new("Motion");
    int cells;

    MotionDemonstration()
    {
        scene.Add(new Camera { Background = Color.Parse("#456475") });
        Tweens();
        Shakes();
        Clips();
        States();
        Bird();
        Jar();
        Face();
        Confetti();
        Sparks();
        Fountain();
        Lightning();
        Rope();
        Comet();
        Ball();
        Coin();
        Spiral();
        Interface();
    }

    public static SceneObject Build() => new MotionDemonstration().scene;

    SceneObject Next(string name)
    {
        var (row, column) = Math.DivRem(cells++, Columns);
        var place = scene.AddChild(name);
        place.Transform.LocalPosition = new(new Vector2(column - (Columns - 1) / 2f, 1 - row) * cell, 0);
        return place;
    }

    static SceneObject Picture(SceneObject parent, Sprite sprite, float x = 0, float y = 0, float scale = 1)
    {
        var shown = parent.AddChild(sprite.Name);
        shown.Add<SpriteRenderer>().Sprite = sprite;
        shown.Transform.LocalPosition = new(x, y, 0);
        shown.Transform.LocalScale = new(scale);
        return shown;
    }

    // ---- tweens

    void Tweens()
    {
        var place = Next("tweens");
        var falling = Picture(place, Art.Board.GemRed, -0.62f, 0.6f, 0.4f);
        var turning = Picture(place, Art.Board.GemGreen, 0, 0, 0.4f);
        var fading = Picture(place, Art.Board.GemBlue, 0.62f, 0, 0.4f);
        new Sequence()
            .Append(falling.Transform.MoveLocalYTo(-0.6f, 0.8f).Eased(Ease.OutBounce))
            .AppendInterval(0.2f)
            .Append(falling.Transform.MoveLocalYTo(0.6f, 0.4f).Eased(Ease.OutBack))
            .Looped();
        turning.Transform.RotateBy(new(0, 0, -360), 2).Eased(Ease.Linear).Looped();
        turning.Transform.ScaleTo(0.6f, 0.5f).Eased(Ease.InOutSine).Looped(kind: LoopKind.ThereAndBack);
        fading.Get<SpriteRenderer>()!.FadeTo(0.2f, 1).Looped(kind: LoopKind.ThereAndBack);
    }

    void Shakes()
    {
        var place = Next("shakes");
        var (shaken, punched) = (Picture(place, Art.Board.Power2Bomb, -0.5f, 0, 0.6f), Picture(place, Art.Ui.IconBell, 0.6f, 0, 0.5f));
        new Sequence().Append(shaken.Transform.ShakePosition(0.7f, new(0.15f, 0.15f, 0), 20)).AppendInterval(0.3f).Looped();
        new Sequence().Append(punched.Transform.PunchRotation(0.8f, new(0, 0, 30), 8)).AppendInterval(0.2f).Looped();
    }

    // ---- clips

    void Clips()
    {
        var place = Next("clips");
        var box = Picture(place, Art.Goals.BoomboxBody, 0, -0.1f, 0.6f);
        Picture(box, Art.Goals.BoomboxLid).Name = "lid";
        var open = new Clip("open", 1.6f,
            ClipTrack.Of((Transform t) => t.LocalPosition.Y, Curve.Through((0, 0), (0.4f, 0.7f), (1, 0.7f), (1.3f, 0), (1.6f, 0)), "lid"),
            ClipTrack.Of((Transform t) => t.LocalAngles.Z, Curve.Through((0, 0), (0.4f, -20), (1, -15), (1.3f, 0), (1.6f, 0)), "lid"),
            ClipTrack.Of((Transform t) => t.LocalScale.Y, Curve.Through((0, 0.6f), (0.1f, 0.54f), (0.3f, 0.64f), (0.5f, 0.6f), (1.6f, 0.6f))));
        var player = box.Add(new ClipPlayer { States = [new ClipState { Clip = open, Loops = true }] });
        player.Play("open");
    }

    void States()
    {
        var duck = Picture(Next("states"), Art.Goals.Duck, scale: 0.9f);
        var animator = duck.Add(new Animator
        {
            States =
            [
                new()
                {
                    Name = "Floats",
                    Loops = true,
                    Clip = new("float", 2, ClipTrack.Of((Transform t) => t.LocalAngles.Z, Curve.Through((0, 0), (0.5f, 5), (1.5f, -5), (2, 0)))),
                },
                new()
                {
                    Name = "Dives",
                    Next = "Floats",
                    Clip = new("dive", 0.8f, ClipTrack.Of((Transform t) => t.LocalAngles.Z, Curve.Through((0, 0), (0.3f, 60), (0.5f, 60), (0.8f, 0)))),
                },
            ],
            Changes = [new("Dive", "Floats", "Dives")],
        });
        new Sequence().AppendInterval(1.5f).AppendCallback(() => animator.SetTrigger("Dive")).Looped();
    }

    // ---- skeletons

    void Bird()
    {
        var place = Next("bird");
        var data = Made.By(Canary.Make);
        var sitting = Figure(place, data, -0.55f, 0, 0.75f);
        sitting.StartSkin = "yellow";
        sitting.Initialize(again: true);
        sitting.Play("sit");
        sitting.Queue("hop");
        sitting.Queue("sit", loops: true);
        var flying = Figure(place, data, 0.55f, 0.2f, 0.75f);
        flying.Skin = "blue";
        flying.Play("fly", loops: true);
    }

    void Jar()
    {
        var jar = Figure(Next("jar"), Made.By(Lantern.Make), 0, 0, 0.7f);
        jar.Play("glow", loops: true);
        jar.Play("open", loops: true, track: 1);
    }

    void Face()
    {
        var tamsin = Figure(Next("face"), Made.By(Characters.Tamsin), 0, 0, 0.36f);
        tamsin.Play("breathe", loops: true);
        string[] moods = ["calm", "happy", "surprised", "thinking", "sad", "angry"];
        var mood = 0;
        void Change()
        {
            foreach (var slot in (string[])["mouth", "eyes", "brows"])
                tamsin.Show(slot, moods[mood % moods.Length]);
            mood++;
        }
        new Sequence().AppendCallback(Change).AppendInterval(0.7f).Looped();
    }

    static Skeleton Figure(SceneObject place, SkeletonData data, float x, float y, float scale)
    {
        var shown = place.AddChild(data.Name);
        shown.Transform.LocalPosition = new(x, y, 0);
        shown.Transform.LocalScale = new(scale);
        return shown.Add(new Skeleton { Data = data });
    }

    // ---- the same on a canvas

    void Interface()
    {
        var canvas = Next("interface");
        canvas.Transform.LocalScale = new(0.01f);
        canvas.Add<Canvas>();
        var group = canvas.AddChild(new SceneObject("group", new Rectangle(190, 210)));
        group.Add<CanvasGroup>().FadeTo(0.3f, 1).Eased(Ease.InOutSine).Looped(kind: LoopKind.ThereAndBack);
        group.AddChild(new SceneObject("panel", Rectangle.Filling())).Add(new Image(Art.Ui.Panel) { Type = ImageType.Sliced });
        var bird = Figure(group, Made.By(Canary.Make), 0, 20, 70);
        bird.Skin = "orange";
        bird.Play("fly", loops: true);
        var stars = group.AddChild("stars");
        stars.Add(new Particles
        {
            Loops = true, Rate = 12, Speed = (40, 80), Life = 1, Size = (20, 36), Gravity = 60, Sprites = [Art.Ui.IconStar], Spin = (-90, 90),
            SizeOverLife = Curve.Through((0, 0), (0.2f, 1), (1, 0)), StaysInWorld = false,
        }).Play();
    }

    // ---- particles

    static void Emit(SceneObject place, Particles particles, float y = 0)
    {
        var source = place.AddChild("particles");
        source.Transform.LocalPosition = new(0, y, 0);
        source.Add(particles).Play();
    }

    void Confetti() => Emit(Next("confetti"), new Particles
    {
        Loops = true, Duration = 1.5f, Bursts = [new(0, 45)], Spread = 70, Speed = (3, 6), Life = (0.9f, 1.4f), Gravity = 4,
        SpeedOverLife = Curve.Through((0, 1), (0.5f, 0.15f), (1, 0)), Size = (0.08f, 0.16f), Angle = (0, 360), Spin = (-500, 500),
        StartColors = new(Color.Parse("#FF5A5F"), Color.Parse("#FFD23F"), Color.Parse("#3BCEAC"), Color.Parse("#5B8DEF"), Color.Parse("#F04FC6")),
        ColorOverLife = Bursts.FadingFrom(0.7f),
    }, -0.9f);

    void Sparks() => Emit(Next("sparks"), new Particles
    {
        Loops = true, Duration = 1, Bursts = [new(0, 24)], Speed = (1.2f, 2.6f), Life = (0.4f, 0.8f), IsAdditive = true, Sprites = [Art.Blockers.BitSpark],
        SpeedOverLife = Curve.Through((0, 1), (1, 0)), Size = (0.2f, 0.5f), SizeOverLife = Curve.Through((0, 0.4f), (0.2f, 1), (1, 0)), Spin = (-180, 180),
        StartColors = new(Color.Parse("#FFF0A0"), Color.Parse("#FF9626")),
    });

    void Fountain() => Emit(Next("fountain"), new Particles
    {
        Loops = true, Rate = 60, Spread = 24, Speed = (3.2f, 3.8f), Life = 1.25f, Gravity = 6, Sprites = [Art.Blockers.BitDrop], Size = (0.12f, 0.22f),
        StartColor = Color.Parse("#8CEFE0"), ColorOverLife = Bursts.FadingFrom(0.8f),
    }, -1);

    void Spiral()
    {
        var place = Next("spiral");
        const int keys = 20;
        Curve Wave(float turn) => Curve.Through([.. Enumerable.Range(0, keys + 1).Select(i => ((float)i / keys, MathF.Cos(i * MathF.Tau * 2 / keys + turn)))]);
        Emit(place, new Particles
        {
            Loops = true, Rate = 40, Speed = 0, Life = 2, Size = 0.3f, IsAdditive = true, Sprites = [Art.Goals.MovesSpark],
            Drift = new() { X = new(2.5f, Wave(0)), Y = new(1), InWorld = true }, SizeOverLife = Curve.Through((0, 0), (0.2f, 1), (1, 0)),
        }, -1);
    }

    // ---- lines, trails, meshes

    void Lightning()
    {
        var bolt = Next("lightning").Add(new Line { Width = 0.09f, Colors = new(Color.Parse("#F0E0FF"), Color.Parse("#A874DA")) });
        void Strike()
        {
            bolt.Count = 10;
            for (var i = 0; i < 10; i++)
                bolt[i] = new(-0.9f + i * 0.2f, i is 0 or 9 ? 0 : scene.World!.Random.Range(-0.3f, 0.3f), 0);
        }
        new Sequence().AppendCallback(Strike).AppendInterval(0.1f).Looped();
    }

    void Rope()
    {
        var rope = Next("rope").Add(new Line
        {
            Count = 24, Width = 0.16f, Widths = Curve.Through((0, 0.4f), (0.5f, 1), (1, 0.4f)),
            Colors = new(Color.Parse("#FFD596"), Color.Parse("#B9743A"), Color.Parse("#FFD596")),
        });
        Tween.Value(-1f, 1f, 1.2f, sag =>
        {
            for (var i = 0; i < rope.Count; i++)
            {
                var t = i / (rope.Count - 1f);
                rope[i] = new(-0.9f + 1.8f * t, 4 * t * (1 - t) * sag, 0);
            }
        }).Eased(Ease.InOutSine).Looped(kind: LoopKind.ThereAndBack);
    }

    void Comet()
    {
        var star = Picture(Next("comet"), Art.Ui.IconStar, x: 0.8f, scale: 0.3f);
        star.Add(new Trail
        {
            Time = 0.6f,
            Width = 0.3f,
            Widths = Curve.Line(1, 0),
            Colors = new(Color.Parse("#FFDA36"), Color.Parse("#FF9626"), Color.Parse("#FF504000")),
            Order = -1,
        });
        Tween.Value(0f, MathF.Tau, 1.6f, angle => star.Transform.LocalPosition = new(MathF.Cos(angle) * 0.8f, MathF.Sin(2 * angle) * 0.7f, 0))
            .Eased(Ease.Linear).Looped();
    }

    void Ball()
    {
        var ball = Next("ball").AddChild("ball");
        ball.Add(new MeshRenderer { Mesh = Mesh.Ball(0.8f), Sprite = Art.Goals.BlanketFabric, HidesBack = true });
        ball.Transform.LocalAngles = new(20, 0, 15);
        ball.Transform.RotateBy(new(0, 360, 0), 3).Eased(Ease.Linear).Looped();
    }

    void Coin()
    {
        var coin = Next("coin").AddChild("coin");
        coin.Add(new MeshRenderer { Mesh = Mesh.Quad(new(1.4f, 1.4f)), Sprite = Art.Ui.IconCoin });
        coin.Transform.RotateBy(new(0, 360, 0), 1.5f).Eased(Ease.Linear).Looped();
    }
}
