using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;
using GameCore;

namespace Meta.Hud;

public class SpritesDictionary : Dictionary<string, Sprite>;

/// <summary>All avatars and frames of the game. Of two with the same id, the first counts.</summary>
public class DefaultLeaderboardAvatarsCollection : Record
{
    const float SecondsBetweenTries = 5;

    public SpritesDictionary m_MainCharacterAvatars = [];
    public SpritesDictionary m_RoomCharacterAvatars = [];
    public SpritesDictionary m_SpecialAvatars = [];
    public List<BaseLeaderboardFramesCollection> m_FramesCollections = [];
    public Sprite m_DefaultAvatar;
    public SimpleFrame m_DefaultFrame = new();

    Dictionary<string, IPlayerAvatar> playerAvatars;
    Dictionary<string, IPlayerFrame> playerFrames;

    /// <summary>Asks for the collection of a bundle until it comes, or the one who waits for it is gone.</summary>
    public static void Load(string bundle, string name, Component waiting, Action<DefaultLeaderboardAvatarsCollection> loaded) =>
        AssetBundleManager.LoadAsset<DefaultLeaderboardAvatarsCollection>(bundle, name, (collection, _) =>
        {
            if (waiting == null)
                return;
            if (collection != null)
                loaded(collection);
            else
                Tween.After(SecondsBetweenTries, () => Load(bundle, name, waiting, loaded)).Of(waiting);
        });

    public IPlayerAvatar GetDefaultAvatar() => new PlayerAvatar("default_avatar", m_DefaultAvatar);

    public int Count() => m_MainCharacterAvatars.Count + m_RoomCharacterAvatars.Count + m_SpecialAvatars.Count;

    public int Count(AvatarType type) => type switch
    {
        AvatarType.MainCharacter => m_MainCharacterAvatars.Count,
        AvatarType.DefaultRoom => m_RoomCharacterAvatars.Count,
        AvatarType.Special => m_SpecialAvatars.Count,
        _ => 0,
    };

    /// <summary>In the order in which they are offered.</summary>
    public Dictionary<string, IPlayerAvatar> GetAllAvatars()
    {
        if (playerAvatars is { Count: > 0 })
            return playerAvatars;
        playerAvatars = [];
        foreach (var (id, icon) in m_MainCharacterAvatars)
            playerAvatars.TryAdd(id, new MainCharactersAvatar(icon, id));
        foreach (var (id, icon) in m_RoomCharacterAvatars)
            playerAvatars.TryAdd(id, new RoomDefaultAvatar(icon, id));
        foreach (var (id, icon) in m_SpecialAvatars)
            playerAvatars.TryAdd(id, new SpecialAvatar(icon, id));
        return playerAvatars;
    }

    public IPlayerAvatar FirstOrDefault() => GetAllAvatars().Values.FirstOrDefault();

    public bool TryGetPlayerAvatar(string avatarId, out IPlayerAvatar avatar) => GetAllAvatars().TryGetValue(avatarId ?? "", out avatar);

    public Dictionary<string, IPlayerFrame> GetAllAvailableFrames(bool refreshAvailable, bool onlyAvailable) =>
        playerFrames is { Count: > 0 } && !refreshAvailable ? playerFrames : playerFrames = GetFrames(onlyAvailable);

    public Dictionary<string, IPlayerFrame> GetFrames(bool onlyAvailable)
    {
        m_DefaultFrame.SetData(new BaseFrameData(m_DefaultFrame.FrameId));
        var frames = new Dictionary<string, IPlayerFrame> { [m_DefaultFrame.FrameId] = m_DefaultFrame };
        foreach (var frame in m_FramesCollections.SelectMany(collection => collection.GetFrames(onlyAvailable)))
            frames.TryAdd(frame.FrameId, frame);
        return frames;
    }

    /// <summary>The default frame stands in for an unknown one, and with <paramref name="onlyAvailable"/> for one that this player doesn't own now.</summary>
    public bool TryGetPlayerFrame(string frameId, out IPlayerFrame frame, bool onlyAvailable)
    {
        var frames = onlyAvailable ? GetAllAvailableFrames(true, true) : GetFrames(false);
        frame = frames.GetValueOrDefault(frameId ?? "", m_DefaultFrame);
        return frame.FrameId != "";
    }
}
