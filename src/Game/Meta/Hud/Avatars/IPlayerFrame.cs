using Engine;
using GameCore;

namespace Meta.Hud;

/// <summary>What lies around an avatar, and the shape that it is cut to.</summary>
public interface IPlayerFrame
{
    string FrameId { get; }
    BaseFrameData FrameData { get; }
    Sprite FrameImage { get; }
    Sprite MaskImage { get; }

    /// <summary>Whether this player may choose it.</summary>
    bool UnlockConditions();
}

public interface IPlayerFrameUI
{
    string FrameId { get; }
    BaseFrameData FrameData { get; }

    void SetFrame(IPlayerFrame frame);
}

public abstract class DefaultFrame(BaseFrameData data, Sprite frame, Sprite mask, string id) : IPlayerFrame
{
    public Sprite m_FrameIcon = frame;
    public Sprite m_MaskImage = mask;
    public string m_FrameId = id;

    public string FrameId => m_FrameId;
    public BaseFrameData FrameData { get; private set; } = data;
    public Sprite FrameImage => m_FrameIcon;
    public Sprite MaskImage => m_MaskImage;

    public void SetData(BaseFrameData data) => FrameData = data;

    public abstract bool UnlockConditions();
}

[Stored]
public class SimpleFrame(BaseFrameData data, Sprite frame, Sprite mask, string id) : DefaultFrame(data, frame, mask, id)
{
    public SimpleFrame() : this(null, null, null, "") { }

    public override bool UnlockConditions() => true;
}

public class TemporalFrame(BaseFrameData data, Sprite frame, Sprite mask, string id) : DefaultFrame(data, frame, mask, id)
{
    public override bool UnlockConditions() => FrameData.Available;
}
