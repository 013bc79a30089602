using Engine;

namespace GameCore;

/// <summary>Settings of a thunder that no level calls up.</summary>
public sealed class ThunderDefines : Record
{
    public int ThunderTreshold = 100;
    public float AnimationTime = 1;
    public int petard_price = 5;
    public int bomb_price = 10;
    public int dynamite_price = 15;
    public int nuke_price = 20;
    public AttributeType[] interracts_with_thunder;
}
