using Engine;
using Game.Delivery;

namespace Game.Events;

/// <summary>An event that tells a player who is about to give up what is at stake.</summary>
public interface IGameEventWarning
{
    bool Enabled { get; }

    /// <summary>Lower ones come first.</summary>
    int Order { get; }
}

public interface IGameEventCurrencyWarning : IGameEventWarning
{
    /// <summary>How much would be lost.</summary>
    int GetCount();

    LocalizedString WarningText { get; }

    Sprite CurrencySprite { get; }
}

public interface IGameEventRewardWarning : IGameEventWarning
{
    /// <summary>A copy of it shows what would be lost.</summary>
    SceneObject RewardObject { get; }

    LocalizedString WarningText { get; }
}
