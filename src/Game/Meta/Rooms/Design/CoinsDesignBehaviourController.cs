/*
 * Sells a furniture design for gold, at a price that grows with the player's progress through the
 * story. The controller puts the piece's name and the design's price into CoinsDesignArgs, which
 * serve both the view, to show the cost, and DesignSetConditions, to take the gold. The view also
 * writes the text for a player who hasn't enough, as it holds the localized masks for it.
 */
using System;
using System.Globalization;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using GameCore;
using GlobalExtentions.String;
using Meta.Hud;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Rooms;

public record struct CoinsDesignArgs(string ProductName, int Price) : IDesignArgs;

/// <summary>A design costs half of its piece in the first room of the story, and nearly all in the last.</summary>
public class CoinsDesignBehaviourController : DesignBehaviourControllerGeneric<CoinsDesignArgs>
{
    public const float A = 0.5f, K = 1;

    public CoinsDesignBehaviourView m_CoinsDesignBehaviourView;

    public override DesignChangeType ChangeType => DesignChangeType.Gold;
    public override IDesignBehaviourView View => m_CoinsDesignBehaviourView;

    public static int CalculateDesignPrice(ProductBase product)
    {
        // Floats keep the division below from cutting to whole numbers, and the floor of 1 keeps
        // it from being 0 / 0 when there are no rooms.
        float room = Progress.GetCurrentRoomIndex(RoomType.Story), rooms = Math.Max(Progress.GetRoomsCount(RoomType.Story), 1);
        // With 10 rooms and a piece of 1000, room 0 gives 0.5 and a price of 500; room 9 gives 9 /
        // 19 + 0.5, about 0.974, and a price of 974. Halves round to the even number, so a piece
        // of 5 costs 2 in room 0.
        return (int)MathF.Round((K * room / (room + rooms) + A) * product.Price);
    }

    protected override CoinsDesignArgs CreateSpecificDesignArgs(Guid furnitureId, BundleContainerInfo bundleContainerInfo)
    {
        if (bundleContainerInfo.TryGetFurnitureProduct(furnitureId, out var product))
            return new(product.GetLocalizedProductName(), CalculateDesignPrice(product));
        EngineLog.Error($"Can't get furniture with id {furnitureId} from {bundleContainerInfo.KeyAnalytics}!");
        return default;
    }

    protected override void DesignSetConditions(CoinsDesignArgs designArgs, Action<bool, int> onSuccess)
    {
        var gold = Wallet.GetCurrency<Currency.Gold>();
        // Made before the purchase is tried, while the count of gold is still what the player had,
        // and handed to Spend for the case that it refuses.
        var refusal = m_CoinsDesignBehaviourView.GetInvalidTradeText(designArgs.Price, gold, Profile.GetCurrentLevel());
        // The payment and whatever onSuccess records run inside one action, so that gold and
        // design are saved together.
        DataBase.SaveTogether(() =>
        {
            var isPaid = gold.Spend(designArgs.Price, new() { Message = designArgs.ProductName, InvalidTrade = refusal });
            if (isPaid)
                DataManager<CurrencyDataManager>.Save();
            // The price is passed on after a refusal too, so callers must go by the first value.
            onSuccess(isPaid, designArgs.Price);
        });
    }
}

public class CoinsDesignBehaviourView : DesignBehaviourView<CoinsDesignArgs>
{
    public Text m_PriceText;
    public Image m_CoinIcon;
    public Clip m_BoughtClip, m_UnboughtClip;
    public ClipPlayer m_Animation;
    public LocalizedString m_FreeLabel;

    /// <summary>Of a price beside its coin.</summary>
    public Vector2 anchorMin, anchorMax;

    public int m_MinTextSize = 68;
    public int m_MaxTextSize = 78;
    public LocalizedString m_NotEnoughGoldLocMask;

    /// <summary>The same for a player who has no level left.</summary>
    public LocalizedString m_VacationLocMask;

    public string GetInvalidTradeText(int price, Currency currency, int level_index) =>
        GenerateText(price, currency, LevelManager.Data.IsNextLevelOffered() ? m_NotEnoughGoldLocMask : m_VacationLocMask, level_index);

    public static string GenerateText(int price, Currency currency, string mask, int level_index)
    {
        var name = currency.CurrencyLocalizedName().Color("60B160");
        // The amount is what is missing: a price of 500 with 420 gold gives 80.
        return NotEnoughCurrencyController.Shortfall(mask, price - currency.Count, "", level_index, name);
    }

    protected override CTween SetAvailableStateTween(CoinsDesignArgs designArgs, float tweenTime) => m_Animation.DOClip(m_BoughtClip);

    protected override CTween SetUnavailableStateTween(CoinsDesignArgs designArgs, float tweenTime)
    {
        // A price of 0 hides the coin, centres the text over the full height and shows the free
        // label in the smaller size; a higher one stands beside the coin at its own anchors.
        var costs = m_CoinIcon.SceneObject.Active = designArgs.Price > 0;
        m_PriceText.Rectangle.SetAnchors(costs ? anchorMin : new(0.5f, 0), costs ? anchorMax : new(0.5f, 1));
        m_PriceText.Content = costs ? designArgs.Price.ToString(CultureInfo.InvariantCulture) : (string)m_FreeLabel;
        m_PriceText.FontSize = costs ? m_MaxTextSize : m_MinTextSize;
        return m_Animation.DOClip(m_UnboughtClip);
    }
}
