using System.Collections.Generic;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Services;
using GameCore;
using MatchAudio;
using Meta.Hud;
using Meta.Story;
using Testing.Extentions;

namespace Meta.Rooms;

public class FurniturePurchaseArgs(BundleContainerInfo roomInfo, BaseRoom roomInst, FurnitureShopBase shop, int skin)
{
    public BundleContainerInfo RoomInfo => roomInfo;
    public BaseRoom RoomInst => roomInst;
    public FurnitureShopBase Shop => shop;
    public int Skin => skin;
}

// A purchase: the drop, the look into the wallet, the choice of a design, and only then payment and record, as one.
partial class FurnitureShopsManager
{
    public class StringSoundDictionary : Dictionary<string, SoundController>;

    /// <summary>How near to its place a piece has to be dropped, in units.</summary>
    const float DELTA = 0.8f;

    const int CommitSeconds = 15;

    /// <summary>By the name of the piece's icon.</summary>
    public StringSoundDictionary m_FurnitureSounds = [];

    public FurnitureEffects m_Effects;
    public Color m_HighlightColor;

    /// <summary>Says what is missing: {0} the amount, {1} the piece, {2} the next level, and "&lt;currency_name&gt;".</summary>
    public LocalizedString m_NotEnoughGoldLocMask;

    /// <summary>The same for a player who has no level left.</summary>
    public LocalizedString m_VacationLocMask;

    /// <summary>From the drop until the piece is paid for, or given back.</summary>
    [Operation] public bool PurchaseInProgress { get; set; }

    static int GameLevel => Profile.GameLevel;

    /// <summary>False, and the player is told, when the balance is too low.</summary>
    public bool TryToBuyFurnitureProduct(BundleContainerInfo container, BaseRoom room, FurnitureShopBase shop)
    {
        var product = shop.GetProduct();
        if (product.ProductIsBought || !Wallet.CheckProduct(product, RefusalOf(product)))
            return false;
        PurchaseInProgress = true;
        HandleFurniturePurchase(container, room, shop);
        return true;
    }

    public string GenerateText(ProductBase product, string mask, int levelIndex, Color color)
    {
        var balance = Wallet.GetCurrency(product.CurrencyType);
        var currency = RarozUzod.Extentions.RichText.Color(balance.CurrencyLocalizedName(), color);
        return NotEnoughCurrencyController.Shortfall(mask, product.Price - balance.Count, product.GetLocalizedProductName(), levelIndex, currency);
    }

    /// <summary>Takes the price and records the piece; then the story may have something to say.</summary>
    public void PurchaseConfirmation(FurniturePurchaseArgs args)
    {
        var (room, shop) = (args.RoomInfo, args.Shop);
        var isBought = DataBase.SaveTogether(() =>
        {
            if (!FinalizeFurniturePurchase(shop))
                return false;
            Progress.AddFurniture(room, shop, args.Skin);
            DataManager<FurnitureDataManager>.Save();
            DataManager<CurrencyDataManager>.Save();
            return true;
        });
        if (!isBought)
            return;
        m_Effects.IfAlive()?.Celebrate(shop);
        var count = Progress.GetCompletedTaskCount(room);
        Report(args, count);

        if (IsInFirstTutorial || count == room.FurnitureCount || !shop.GetAfterPurchaseDialog(out var dialog))
            CompleteManagerWork();
        else
        {
            SendPushManagerCall(_dialogManager);
            _dialogManager.RunDialog(dialog, CompleteManagerWork);
        }
        SendRemoveManagerCall(_furnitureCustomizationManager);
        SendRemoveManagerCall(this);
    }

    /// <summary>It does its own talking.</summary>
    static bool IsInFirstTutorial =>
        new ConditionsGroup(new LevelRequirementCondition(LogicOperator.GreaterThenOrEquals, 2), new RoomTutorialCondition(), new RoomTypeCondition(RoomType.Story)).IsValid();

    string RefusalOf(ProductBase product) =>
        GenerateText(product, LevelManager.Data.IsNextLevelOffered() ? m_NotEnoughGoldLocMask : m_VacationLocMask, GameLevel, m_HighlightColor);

    bool OnInfoPadDragEnds(Vector2 pointerPosition, Vector2 objectPosition)
    {
        bool IsAtPlace(Vector2 point) => Vector2.Distance(point, m_TargetFurnitureShop.m_ButtonPosition) < DELTA;
        var isBought = m_TargetFurnitureShop != null && (IsAtPlace(pointerPosition) || IsAtPlace(objectPosition))
            && TryToBuyFurnitureProduct(RoomContainer, Room, m_TargetFurnitureShop);
        if (isBought)
            EmulationMode = false;
        else
            m_InfoPad.ReturnDraggedItem();
        return isBought;
    }

    void HandleFurniturePurchase(BundleContainerInfo container, BaseRoom room, FurnitureShopBase shop)
    {
        var designs = Utils.GetToggle(Utils.AutoSkin) ? 0 : shop.GetSkinCount();
        if (designs > 0)
            shop.SetSkin(0);
        // A piece that is still in the air neither thuds nor raises dust.
        Tween.After(shop.LandingTime, () => Land(shop)).Of(this);
        if (designs == 0 || designs == 1 && container.RoomType != RoomType.Holiday)
        {
            // The purchase ends here and now, and its end must not be held up.
            EmulationMode = false;
            PurchaseConfirmation(new(container, room, shop, 0));
            return;
        }
        _furnitureCustomizationManager.SelectFurnitureElement(container, room, shop, isFirst: true);
        SendPushManagerCall(_furnitureCustomizationManager);
        SendRemoveManagerCall(this);
    }

    void Land(FurnitureShopBase shop)
    {
        m_FurnitureSounds.GetValueOrDefault(shop.Icon.IfAlive()?.Name ?? "").PlayIfAny();
        m_Effects.IfAlive()?.RaiseDust(shop);
    }

    /// <summary>False when the balance no longer suffices.</summary>
    bool FinalizeFurniturePurchase(FurnitureShopBase shop)
    {
        PurchaseInProgress = false;
        var product = shop.GetProduct();
        var reason = new CurrencySpendArgs
        {
            Time = TimeHelper.Now, Scene = "Meta", Target = product.GetProductKey(), Amount = product.Price, Message = product.GetLocalizedProductName(),
            InvalidTrade = RefusalOf(product), AAB = "",
        };
        if (!Wallet.BuyProduct(product, reason))
            return false;
        FurnitureShopUnsubscribe(shop);
        m_TargetFurnitureShop = null;
        return true;
    }

    void CompleteManagerWork()
    {
        UpdateRoomStoryInfoIfNeeded();
        SendPopManagerCall();
    }

    void Report(FurniturePurchaseArgs args, int count)
    {
        var (room, product) = (args.RoomInfo, args.Shop.GetProduct());
        _analyticsAdapter?.LogEvent(new("Task", new()
        {
            [Analytics.NormalizeParam("RoomKey: ")] = room.KeyAnalytics,
            ["RoomID: "] = Progress.IndexOf(room),
            ["FurnitureKey: "] = args.Shop.GetAnalyticsKey(),
            ["FurnitureID: "] = args.RoomInst.GetIndexOf(args.Shop),
            ["SkinID: "] = args.Skin,
            ["spend_sc_count"] = product.Price,
            ["purch_seq"] = count,
            ["room_type"] = room.RoomType,
            ["currency_name"] = product.CurrencyType.Name,
            ["current_level"] = GameLevel,
        }));
        if (room.RoomType != RoomType.Story)
            return;
        AnalyticsManager.SetUserProperty<ProductAnalyticsAdapter>("completed_tasks", $"{count}/{room.FurnitureCount}");
        if (Progress.GetTutorialIsViewed(RoomType.Story))
            DataBase.CommitChanges(CommitSeconds);
    }
}
