using System.Text.RegularExpressions;
using Engine;
using Meta.Rooms;

namespace Meta.Hud;

/// <summary>A picture that stands for a player.</summary>
public interface IPlayerAvatar
{
    string AvatarId { get; }
    Sprite AvatarIcon { get; }

    /// <summary>Whether this player may choose it.</summary>
    bool UnlockConditions();
}

public interface IPlayerAvatarUI
{
    string AvatarId { get; }

    void SetAvatar(IPlayerAvatar avatar);
}

public enum AvatarType { DefaultRoom = 0, MainCharacter = 1, Special = 2 }

/// <summary>Stands for players whose avatar is unknown.</summary>
public record PlayerAvatar(string AvatarId, Sprite AvatarIcon) : IPlayerAvatar
{
    public bool UnlockConditions() => true;
}

public abstract record DefaultAvatar(Sprite AvatarIcon, string AvatarId) : IPlayerAvatar
{
    public abstract bool UnlockConditions();
}

public record MainCharactersAvatar(Sprite AvatarIcon, string AvatarId) : DefaultAvatar(AvatarIcon, AvatarId)
{
    public override bool UnlockConditions() => true;
}

/// <summary>Comes with a finished room of the story, whose index its id begins with: "2_1".</summary>
public partial record RoomDefaultAvatar(Sprite AvatarIcon, string AvatarId) : DefaultAvatar(AvatarIcon, AvatarId)
{
    public override bool UnlockConditions()
    {
        var groups = RoomNumber().Match(AvatarId).Groups;
        return int.TryParse(groups[groups["r0"].Success ? "r0" : "r1"].Value, out var room)
            && Progress.RoomIsCompleted(RoomType.Story, room);
    }

    [GeneratedRegex(@"(?<r0>\d+).\d+|(?<r1>\d+)")]
    private static partial Regex RoomNumber();
}

/// <summary>Only others wear it.</summary>
public record SpecialAvatar(Sprite AvatarIcon, string AvatarId) : DefaultAvatar(AvatarIcon, AvatarId)
{
    public override bool UnlockConditions() => false;
}
