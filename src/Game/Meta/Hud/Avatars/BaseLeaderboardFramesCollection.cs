using System.Collections.Generic;
using System.Linq;
using Engine;
using GameCore;

namespace Meta.Hud;

public record struct FrameSpriteData(string Key, Sprite FrameImage, Sprite MaskImage)
{
    public string Key = Key;
    public Sprite FrameImage = FrameImage;
    public Sprite MaskImage = MaskImage;
}

/// <summary>Frames that everyone may wear.</summary>
public class BaseLeaderboardFramesCollection : Record
{
    public List<FrameSpriteData> m_FrameInfos = [];

    public virtual List<IPlayerFrame> GetFrames(bool onlyAvailable) =>
        [.. m_FrameInfos.Select(info => new SimpleFrame(new BaseFrameData(info.Key), info.FrameImage, info.MaskImage, info.Key))];
}

/// <summary>Frames that are won in the tower, each for some time.</summary>
public class TowerOfChampionsFrameCollection : BaseLeaderboardFramesCollection
{
    public override List<IPlayerFrame> GetFrames(bool onlyAvailable)
    {
        if (!onlyAvailable)
            return base.GetFrames(false);
        var frames = new List<IPlayerFrame>();
        foreach (var info in m_FrameInfos)
            if (TryGetAvailableFrameData(info.Key, out var data))
                frames.Add(new TemporalFrame(data, info.FrameImage, info.MaskImage, info.Key));
        return frames;
    }

    public static bool TryGetAvailableFrameData(string key, out TemporalFrameData data)
    {
        data = Profile.AvailableFrameDatas?.GetValueOrDefault(key) as TemporalFrameData;
        return data is { Available: true };
    }
}
