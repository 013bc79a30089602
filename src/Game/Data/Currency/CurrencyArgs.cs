using System;

/// <summary>Why something was earned, for analytics.</summary>
public struct CurrencyEarnArgs
{
    public string Scene;
    public string ReachType;
    public string ReachValue;
    public string Reason;

    /// <summary>The group of the player's test.</summary>
    public string AAB;

    public int Amount;

    public override readonly string ToString() =>
        $"CurrencyEarnArgs: scene:[{Scene}]; type:[{ReachType}]; value:[{ReachValue}]; reason:[{Reason}]; aab:[{AAB}];";
}

/// <summary>Why something was spent, for analytics.</summary>
public struct CurrencySpendArgs
{
    public DateTime Time;
    public string Scene;
    public string Target;
    public int Amount;
    public string Message;

    /// <summary>What to say when the balance is too low.</summary>
    public string InvalidTrade;

    /// <summary>The group of the player's test.</summary>
    public string AAB;

    public override readonly string ToString() =>
        $"CurrencySpendArgs: scene:[{Scene}]; target:[{Target}]; amount:[{Amount}]; message:[{Message}]; invalid trade:[{InvalidTrade}];aab:[{AAB}]";
}

/// <summary>Which boosters were earned, and why.</summary>
public struct BoosterEarnArgs
{
    public string Scene;
    public string ReachType;
    public string ReachValue;
    public int Amount;
    public string BoosterType;
    public string Reason;

    /// <summary>The group of the player's test.</summary>
    public string AAB;

    public int BoosterIndex;

    public override readonly string ToString() =>
        $"BoosterEarnArgs: scene:[{Scene}]; type:[{ReachType}]; value:[{ReachValue}]; count:[{Amount}]; type:[{BoosterType}]; reason:[{Reason}]; aab:[{AAB}];";
}
