using System.Numerics;
using Content.Board;
using Engine;
using Meta.Hud;
using Rewards;

namespace Content.Rewards;

/// <summary>What windows show rewards with, and what flies to the counters.</summary>
static class RewardViews
{
    /// <summary>For whoever lets rewards fly.</summary>
    public static FlyCurrency Flight() => new()
    {
        m_FlyObject = Made.By(FlyingItem).Get<FlyObject>(),
        m_SpeedFlyTime = 1.05f,
        m_FlyTime = 0.6f,
        m_ArrivalSound = Sounds.Coin,
        m_IconSounds = new() { [Art.Ui.IconCrystal.Name] = Sounds.Crystal, [Art.Ui.IconHeartInfinite.Name] = Sounds.Life },
    };

    /// <summary>Makes the widgets of one row, which it adds to the parent.</summary>
    public static RewardViewFactory WidgetRow(this SceneObject parent, float y = 0, float spacing = 0)
    {
        var row = parent.Line(600, 200, y: y, spacing: spacing);
        return new() { m_Parent = row.Transform, m_Sample = Made.By(Widget).Get<RewardGroup>() };
    }

    [Asset("Rewards/FlyingItem")]
    public static SceneObject FlyingItem()
    {
        var item = new SceneObject("Flying item");
        item.Add(new SortingGroup { Layer = "UI", Order = Stage.FlightOrder });
        var trail = item.AddChild("Trail").Add(Streak(0.5f));
        item.Add(new FlyObject { m_Trail = trail, iconObject = item.AddChild("Icon").Add(new SpriteRenderer { Sprite = Art.Ui.IconCoin }) });
        return item;
    }

    /// <summary>A little smaller than its counter's icon is in a level. Plates behind each other give it its thickness when it turns.</summary>
    [Asset("Rewards/Coin")]
    public static SceneObject Coin()
    {
        const int plates = 5;
        var plate = Mesh.Quad(new(0.9f));
        var all = Enumerable.Range(0, plates);
        var mesh = new Mesh
        {
            Points = [.. all.SelectMany(i => plate.Points.Select(point => point with { Z = 0.025f * (plates / 2 - i) }))],
            PicturePoints = [.. all.SelectMany(_ => plate.PicturePoints)],
            Indices = [.. all.SelectMany(i => plate.Indices.Select(index => (ushort)(index + i * plate.Points.Length)))],
        };
        var coin = new SceneObject("Coin");
        coin.AddChild("Trail").Add(Streak(1.1f));
        coin.AddChild("Body").Add(new MeshRenderer { Mesh = mesh, Sprite = Art.Ui.IconCoin });
        return coin;
    }

    [Asset("Rewards/Widget")]
    public static SceneObject Widget()
    {
        const float iconY = 26;
        var widget = new SceneObject("Reward", new Rectangle(190, 200));
        var glow = widget.Shine(300, y: iconY).SceneObject.Add<CanvasGroup>();
        var icon = widget.Icon(Art.Ui.IconCoin, 140, y: iconY);
        var count = widget.Title("700", 56, 186, 68, y: -66, rim: Kit.Ink);
        count.Settings = count.Settings with { TabularDigits = true };

        var tag = widget.Picture(Art.Ui.Badge, 70, 62, 76).Hidden().SceneObject;
        tag.Title("x2", 34, 56, 50, y: 2);
        var swell = Curve.Through((0, 0), (0.25f, 1.35f), (0.5f, 1));
        var advert = widget.Button(null, Role.Other, 150, 62, y: -128).Hidden();
        advert.SceneObject.Icon(Art.Ui.IconVideo, 42, -34, 3);
        advert.Caption().Rectangle.Width = 68;
        advert.Caption().Rectangle.AnchoredPosition = new(22, 3);

        widget.Add(new RewardGroup
        {
            m_Icon = icon,
            m_Text = count,
            m_Glow = glow,
            m_ShowParticles = widget.Sparkles(y: iconY),
            m_ShowSound = Sounds.Reward,
            m_SpritesReward = new() { [TypeReward.Gold] = Art.Ui.IconCoin, [TypeReward.Cristal] = Art.Ui.IconCrystal, [TypeReward.Bolt] = Art.Ui.IconBolt },
            m_KeyInterfaceGold = HudKeys.Gold,
            m_KeyInterfaceCristal = HudKeys.Cristal,
            m_KeyInterfaceBolt = HudKeys.Bolt,
            m_KeyInterfaceHolidayCoin = HudKeys.Holiday,
            m_2XTagAnim = tag.Add<ClipPlayer>(),
            m_X2TagShowClip = new("Show", 0.5f, Kit.Scaling(swell)),
            m_RewardAdsButton = advert,
            m_RewardAdsModifierText = advert.Caption(),
        });
        return widget;
    }

    /// <summary>One gift of a finished room.</summary>
    [Asset("Rewards/Gift")]
    public static SceneObject Gift()
    {
        const float width = 170, countHeight = 60, imageY = 24;
        var gift = new SceneObject("Gift", new Rectangle(width, 190));
        gift.Shine(270, y: imageY);
        gift.Add(new GiftGroup
        {
            m_Group = gift.Add<CanvasGroup>(),
            m_Image = gift.Icon(Art.Ui.IconCrystal, 130, y: imageY),
            m_Text = gift.Box("Count", width, countHeight, y: -64).Title("25", 48, width, countHeight, rim: Kit.Ink),
            m_Sparkles = gift.Sparkles(y: imageY),
            m_HideSparkles = gift.Sparkles(y: imageY),
        });
        return gift;
    }

    /// <summary>Lets the object show rewards in a bubble above it while it is pressed.</summary>
    public static UIRewardBubble RewardBubble(this SceneObject holder, RewardCollection? rewards = null)
    {
        holder.Get<Graphic>()?.CatchesPointer = true;
        var made = holder.Add(new UIRewardBubble
        {
            m_RewardToShow = rewards,
            m_BubbleSkin = Art.Ui.Tooltip,
            m_BubbleTrileSprite = Art.Ui.TooltipTail,
            m_RewardBubbleChildren = Made.By(BubbleEntry).Get<UIRewardBubbleChildren>(),
        });
        made.Reset();
        var bubble = made.m_Panel.SceneObject.Hang(0.5f, 1);
        bubble.Rectangle.Pivot = new(0.5f, 0);
        bubble.Rectangle.AnchoredPosition = new(0, 26);
        bubble.Get<LayoutGroup>()!.Padding = new(26, 26, 16, 20);
        bubble.Children[0].Hang(0.5f, 0).Rectangle.AnchoredPosition = Vector2.Zero;
        return made;
    }

    [Asset("Rewards/BubbleEntry")]
    public static SceneObject BubbleEntry()
    {
        var entry = new SceneObject("Entry", new Rectangle(88, 92));
        var icon = entry.Icon(Art.Ui.IconCoin, 72, y: 10);
        entry.Add(new UIRewardBubbleChildren { m_Image = icon, m_TextHolder = entry.Title("", 26, 88, 34, y: -30, rim: Kit.Ink).Rectangle });
        return entry;
    }

    /// <summary>Stars that fly apart when they are played, on a canvas.</summary>
    public static Particles Sparkles(this SceneObject parent, float x = 0, float y = 0) => parent.Box("Sparkles", 0, 0, x, y).Add(new Particles
    {
        Duration = 0.1f, Bursts = [new(0, 18)], Life = (0.5f, 0.9f),
        Sprites = [Art.Effects.Star], StartColors = new(Kit.Sunshine, Color.White),
        Speed = (220, 520), SpeedOverLife = Bursts.Braking,
        Size = (22, 52), SizeOverLife = Bursts.Shrinking,
        Angle = (0, 360), Spin = (-200, 200),
        StaysInWorld = false,
    });

    static Trail Streak(float width) => new()
    {
        Width = width,
        Time = 0.14f,
        Widths = Curve.Line(1, 0.1f),
        Colors = new(Kit.Sunshine.WithAlpha(0.55f), Kit.Sunshine.WithAlpha(0)),
        Material = Material.Additive,
    };
}
