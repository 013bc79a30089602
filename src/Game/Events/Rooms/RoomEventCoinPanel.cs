using Engine;
using Game.Delivery;
using Game.Ui;
using Meta.Hud;
using Meta.Rooms;

namespace Game.Events;

/// <summary>The counter of an event's coins, which is there while they can be spent.</summary>
public abstract class RoomEventCoinPanel<T> : CurrencyViewPanel<T> where T : Currency
{
    public NotEnoughCurrencyController m_NotEnoughCurrencyController;
    public LocalizedString m_NotEnoughCurrency;

    /// <summary>In a level, where coins only come in: whenever some do, it shows them.</summary>
    public bool m_OnlyEarns;

    RoomEventConfigInfo _config;

    protected abstract RoomType RoomType { get; }

    [Operation] public void SetEventConfig(RoomEventConfigInfo configInfo) => _config = configInfo;

    public override void Initialize()
    {
        base.Initialize();
        SceneObject.Parent.Get<InterfaceElement>()?.IsDisabled = !m_OnlyEarns && !RoomEvents.IsPlayable(RoomType, _config?.RoomIsAvailable() == true);
    }

    protected override void OnButtonClick() { }

    protected override void OnInvalidTrade(int trySpend, string message) =>
        m_NotEnoughCurrencyController.IfAlive()?.DisplayNotEnoughCurrency<T>(string.IsNullOrEmpty(message) ? m_NotEnoughCurrency : message);
}
