using GameCore;

namespace Rewards;

/// <summary>The boosters: three to choose before a level, three to use in it.</summary>
public enum BoosterType { B1 = 0, B2 = 1, B3 = 2, Hummer = 3, Rocket = 4, Glove = 5 }

/// <summary>Puts elements on the board of a level.</summary>
public interface IHasAttributeReward
{
    Attribute[] GetAttributes();
}

public abstract class BoosterReward : Reward
{
    public abstract int BoosterIndex { get; }

    public override string GetInterfaceKey() => "interface.play_button";
    public override string GetCountLabel() => CountText;

    public override void EarnTheReward(CurrencyEarnArgs args) =>
        Profile.Boosters.AddBooster(Args(args, m_Count, BoosterIndex, $"{(BoosterType)BoosterIndex}"));

    internal static BoosterEarnArgs Args(CurrencyEarnArgs args, int amount, int index, string type) => new()
    {
        Scene = args.Scene, ReachType = args.ReachType, ReachValue = args.ReachValue, Reason = args.Reason, AAB = args.AAB,
        Amount = amount, BoosterIndex = index, BoosterType = type,
    };
}

/// <summary>A booster that is also known by what it puts on the board.</summary>
public abstract class AttributeBoosterReward : BoosterReward, IHasAttributeReward
{
    public Attribute[] m_Attributes = [];

    public Attribute[] GetAttributes() => m_Attributes;
}

public class Booster0Reward : AttributeBoosterReward { public override int BoosterIndex => 0; }
public class Booster1Reward : AttributeBoosterReward { public override int BoosterIndex => 1; }
public class Booster2Reward : AttributeBoosterReward { public override int BoosterIndex => 2; }
public class Booster3Reward : AttributeBoosterReward { public override int BoosterIndex => 3; }
public class Booster4Reward : BoosterReward { public override int BoosterIndex => 4; }
public class Booster5Reward : BoosterReward { public override int BoosterIndex => 5; }

/// <summary>A booster that costs nothing for some seconds.</summary>
public abstract class UnlimitedBoosterReward : Reward
{
    public abstract int BoosterIndex { get; }

    public override string GetInterfaceKey() => "interface.play_button";
    public override string GetCountLabel() => TimeHelper.ConvertToDateLocalizeShort(m_Count);

    public override void EarnTheReward(CurrencyEarnArgs args) =>
        Profile.Boosters.AddUnlimitedBooster(BoosterReward.Args(args, m_Count, BoosterIndex, RewardName));
}

public class UnlimitedBooster0Reward : UnlimitedBoosterReward { public override int BoosterIndex => 0; }
public class UnlimitedBooster1Reward : UnlimitedBoosterReward { public override int BoosterIndex => 1; }
public class UnlimitedBooster2Reward : UnlimitedBoosterReward { public override int BoosterIndex => 2; }
