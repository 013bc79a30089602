using Engine;

namespace GameCore;

/// <summary>Holds two lines for the goals, and tells where the white one lies.</summary>
public sealed class AllGoalsEffecter : Component
{
    public Rectangle m_WhiteLine;
    public Rectangle m_GreenLine;

    protected override void OnCreated()
    {
        EngineLog.Info($"{m_WhiteLine.OffsetMax}");
        EngineLog.Info($"{m_WhiteLine.OffsetMin}");
    }
}
