using System.Security.Cryptography;
using System.Text;
using Content.Story;
using Engine;
using Game.Delivery;
using Meta.Rooms;
using Meta.Story;
using Rewards;

namespace Content.Rooms;

/// <summary>What a piece is made of, which decides how it changes its design.</summary>
enum Body
{
    /// <summary>A picture that is set down with a bounce.</summary>
    Picture,

    /// <summary>A mesh that is papered length by length.</summary>
    Wall,

    /// <summary>A mesh that is laid row by row.</summary>
    Floor,

    /// <summary>A mesh that changes at once.</summary>
    Plate,

    /// <summary>A figure that springs up while the old one fades.</summary>
    Figure,

    /// <summary>A figure that comes when the old one has gone.</summary>
    LateFigure,

    /// <summary>A figure that keeps moving a little.</summary>
    Swaying,
}

/// <summary>How a piece sounds when it is set down.</summary>
enum Stuff { Wood, Soft, Delicate }

/// <param name="Name">Of its pictures in the room's folder, and of its line in the table "furniture".</param>
/// <param name="Price">In the room's currency.</param>
/// <param name="Body">What it is made of.</param>
/// <param name="Sound">How it sounds.</param>
/// <param name="Button">In pixels of a screen of 1280 × 720, from the upper left; the middle of its picture if none is said.</param>
/// <param name="Waits">Two pieces are offered at a time. This one waits for the one right before it, as the story needs them in order.</param>
sealed record Piece(string Name, int Price, Body Body = Body.Picture, Stuff Sound = Stuff.Wood, (float X, float Y)? Button = null, bool Waits = false)
{
    /// <summary>Follows from the names of room and piece, unless it is said.</summary>
    public string? Id { get; init; }
}

/// <summary>What the player gets on having bought that many pieces.</summary>
sealed record Gift(int Pieces, params (string Key, int Count)[] Rewards);

/// <param name="Name">Of its folder of pictures; the keys of its texts begin with it.</param>
/// <param name="Kind">Decides its collection and its currency.</param>
/// <param name="Id">Saves know the room by it.</param>
/// <param name="Owner">Whose portrait its card shows.</param>
sealed record RoomPlan(string Name, RoomType Kind, string Id, string Owner)
{
    public const string InfoTable = "roomInfo", ObjectName = "Room", PreviewName = "preview", PortraitName = "portrait", BlueprintName = "room_loader_screen";

    /// <summary>Seconds in which the player looks at a new piece before anybody speaks of it.</summary>
    const float FirstLook = 0.7f;

    public static readonly string[] Designs = ["a", "b", "c"];

    /// <summary>Names it in analytics.</summary>
    public string Key { get; init; } = Name;

    /// <summary>In the order in which they are offered.</summary>
    public required Piece[] Pieces { get; init; }

    /// <summary>The names of the pieces, and the cat, in the order in which they are drawn.</summary>
    public required string BackToFront { get; init; }

    /// <summary>The last one is for the finished room.</summary>
    public required Gift[] Gifts { get; init; }

    /// <summary>Where its feet are on the floor, in pixels like a piece's button. Dialogs leave free what lies between x 570 and 685, above y 500.</summary>
    public required (float X, float Y) Cat { get; init; }

    /// <summary>Its bundle, and its folder of pictures.</summary>
    public string Folder => $"rooms/{Name}";

    public string PreviewBundle => $"{Folder}-preview";
    public string PreviewPicture => $"rooms/previews/{Name}/room";
    public string OwnerBundle => $"rooms/owner-{Owner}";

    Type Currency => Kind switch { RoomType.Special => typeof(Currency.Bolt), RoomType.Holiday => typeof(Currency.HolidayCoin), _ => typeof(Currency.Gold) };

    /// <summary>What the room's file in assets/story has for "start", "end" or "after sofa".</summary>
    public DialogAsset? DialogAt(string moment)
    {
        var dialog = Script.Find(Name, moment);
        // All but the first one follow a purchase.
        dialog?.m_Pause = moment == "start" ? 0 : FirstLook;
        return dialog;
    }

    public string IdOf(Piece piece) => piece.Id ?? $"{new Guid(SHA256.HashData(Encoding.UTF8.GetBytes($"{Name}/{piece.Name}")).AsSpan(0, 16))}";
    public FurnitureProductBase ProductOf(Piece piece) => new(piece.Price, false, Currency, $"{Name}/{piece.Name}");

    /// <summary>"rooms/kitchen/table-a"; the look "old" is what stands there before.</summary>
    public string PictureOf(Piece piece, string look) => $"{Folder}/{piece.Name}-{look}";

    /// <summary>What would be too small to be known has a picture of its own.</summary>
    public string IconOf(Piece piece, string design) =>
        $"{PictureOf(piece, design)}-icon" is var sample && IsDrawn(sample) ? sample : PictureOf(piece, design);

    public BundleContainerInfo Describe()
    {
        if (Gifts[^1].Pieces != Pieces.Length)
            throw new ContentException($"the room {Name} has {Pieces.Length} pieces, but its last gift comes with piece {Gifts[^1].Pieces}");
        if (Pieces.SelectMany(piece => Designs.Select(design => PictureOf(piece, design))).FirstOrDefault(picture => !IsDrawn(picture)) is { } missing)
            throw new ContentException($"the room {Name} needs the picture {missing}");
        var info = new BundleContainerInfo
        {
            m_ID = Guid.TryParse(Id, out _) ? Id : throw new ContentException($"the room {Name} needs a GUID, not \"{Id}\""),
            m_AnalyticsKey = Key, m_RoomType = Kind, m_LoadingType = BundleLoadingType.Streaming,
            m_RoomName = Text("name"), m_Text = Text("text"), m_ShortText = Text("short"), m_RoomNotification = Text("reminder"),
            m_RoomBundleName = Folder, m_RoomObjectName = ObjectName, m_RoomByteSize = BundleBuild.SizeOf(Folder),
            m_PreviewBundleName = PreviewBundle, m_Preview = PreviewName, m_RoomInfoAssetName = InfoTable, m_PreviewByteSize = BundleBuild.SizeOf(PreviewBundle),
            m_HeroPreviewBundleName = OwnerBundle, m_ApartmentOwnerPreview = PortraitName, m_HeroPreviewByteSize = BundleBuild.SizeOf(OwnerBundle),
        };
        foreach (var piece in Pieces)
            info.m_RoomFurniturePriceInfo.Add(IdOf(piece), ProductOf(piece));
        foreach (var gift in Gifts)
        {
            var rewards = gift.Rewards.Select(reward => new SerializableReward(reward.Key, reward.Count));
            info.m_RewardsCollections.roomRewards.Add(new() { lvl = gift.Pieces, m_stageReward = [.. rewards] });
        }
        return info;
    }

    /// <summary>The room's own lines of a table of texts.</summary>
    public TextAsset LinesOf(string table) => new(table, string.Join('\n', Script.Completed(Path.Combine(Folders.Texts, table + ".csv")).Split('\n')
        .Where((line, number) => number == 0 || line.StartsWith(Name + '/'))));

    static bool IsDrawn(string picture) => File.Exists(Path.Combine(Folders.Pictures, picture + ".svg"));

    LocalizedString Text(string what) => new(InfoTable, $"{Name}/{what}");
}
