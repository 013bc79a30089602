using System.Collections.Generic;
using Engine;
using Game.Delivery;
using GameCore;
using Rewards;

namespace Game.Events;

/// <summary>A room's event in a level: it puts coins on the board, and what is collected of them is paid with a win.</summary>
public abstract class RoomGameEventController : GameEventController, IGameEventCurrencyWarning
{
    public LocalizedString m_WarningText;

    ImagineTable board;
    Reward reward;
    int eventCurrency;

    public override RewardCollection Rewards { get; set; }
    public override bool EventIsActive => reward != null;

    public LocalizedString WarningText => m_WarningText;
    public Sprite CurrencySprite => reward.IfAlive()?.Icon;
    bool IGameEventWarning.Enabled => eventCurrency > 0;
    public int Order => 0;

    public int GetCount() => eventCurrency;

    public override void Initialize(ImagineTable table, List<Module> modules)
    {
        using var config = new RoomEventConfigHandler();
        if (!IsPlayable(config.RoomIsAvailable()))
            return;
        var (count, drop) = Supply;
        var module = (EventAttributeModule)AttributeManager.Data.GetData(AttributeType.EventAttribute).module.Init(Transform, "");
        table.AddExtraAttributes(module.Rules, count);
        modules.Add(module);
        module.SetEventController(this, count, drop);
        board = table;
        reward = NewReward();
        Rewards = new() { m_Rewards = [reward] };
    }

    public override void EarnEventCurrency(int value) => eventCurrency += value;
    public override void AppendEventProgress(int progress) { }

    /// <summary>What still lies on the board is won, too: so nobody loses coins who skips the show.</summary>
    public override RewardCollection GetCollection()
    {
        reward.Count = eventCurrency + board.CellsWithAttribute(AttributeType.EventAttribute);
        return reward.Count > 0 ? Rewards : new();
    }

    /// <summary>How many coins lie on the board, and the chance that a missing one does not come with a new gem.</summary>
    protected abstract (int Count, float Drop) Supply { get; }

    protected abstract bool IsPlayable(bool isGateOpen);
    protected abstract Reward NewReward();
}
