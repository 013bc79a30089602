using Engine;
using GameCore;

namespace Rewards;

// Rewards that only levels and events know what to do with: given to the player, they change nothing.

/// <summary>Shows its count in a level.</summary>
public interface IHasRewardView
{
    BoosterRewardUIView GetView();
}

public abstract class LevelReward : Reward
{
    public override void EarnTheReward(CurrencyEarnArgs args) { }
}

public class TurnsReward : LevelReward, IHasAttributeReward, IHasRewardView
{
    public Attribute[] m_Attributes = [];
    public BoosterRewardUIView m_ViewPrefab;

    public Attribute[] GetAttributes() => m_Attributes;
    public BoosterRewardUIView GetView() => m_ViewPrefab;
}

public class SingleDynamiteReward : LevelReward, IHasAttributeReward
{
    public Attribute[] m_Attributes = [];

    public Attribute[] GetAttributes() => m_Attributes;
}

public class TowerOfChampionsFloorUpReward : LevelReward;

/// <summary>A power-up, of whichever strength.</summary>
public class ComplexBoosterReward : Reward
{
    public BangType m_BangType;
    public Sprite m_PetardIcon;
    public Sprite m_BombIcon;
    public Sprite m_RocketIcon;
    public Sprite m_NukeIcon;

    public override Sprite Icon => m_BangType switch
    {
        BangType.Petard => m_PetardIcon,
        BangType.Bomb => m_BombIcon,
        BangType.Rocket => m_RocketIcon,
        BangType.Nuke => m_NukeIcon,
        _ => null,
    } ?? m_Icon;

    public override void EarnTheReward(CurrencyEarnArgs args) => EngineLog.Warning("Can't earn complex booster reward!");
}
