using System;
using System.Collections.Generic;
using DataManagement;
using Engine;

namespace Game.Shop;

// What scenes ask of sales, the fund and the pass. Without a store nobody gives them a presenter, so none of them is ever due.

/// <summary>An offer that may step in front of the player when a scene begins.</summary>
public interface IOfferHandler
{
    bool NeedPreviewOffer();
    void ViewModule(Action onComplete);
}

public abstract class BaseOfferPresenter
{
    /// <summary>Calls back when its window has closed.</summary>
    public abstract void Open(Action onComplete);
}

public abstract class ConversionOfferPresenter : BaseOfferPresenter
{
    public abstract bool IsInitialized { get; }
    public abstract bool IsPreviewed { get; }
}

public abstract class RegularOfferPresenter : BaseOfferPresenter
{
    public abstract bool NeedView { get; }
}

public sealed class ConversionOfferManager : Component
{
    public ConversionOfferPresenter presenter { get; set; }
}

public sealed class RegularOfferManager : Component
{
    public RegularOfferPresenter presenter { get; set; }
    public bool NeedView => presenter is { NeedView: true };
}

public sealed class RegularOfferHandler(RegularOfferManager regularOfferManager) : IOfferHandler
{
    bool wasShown;

    public bool NeedPreviewOffer() => !wasShown && regularOfferManager is { NeedView: true };

    public void ViewModule(Action onComplete)
    {
        wasShown = true;
        regularOfferManager.presenter.Open(onComplete);
    }
}

/// <summary>A piggy bank that levels fill with crystals.</summary>
public interface IFundPresenter
{
    bool IsInitialized { get; }
    FundModel Model { get; }

    /// <summary>Whether the fund is to be had.</summary>
    bool CheckEventStatement();

    void AddCrystals(int amount, Action onComplete);
    void OpenPreview(Action onComplete);
}

public sealed record FundModel(FundOfferInfo OfferInfo);

public sealed record FundOfferInfo(int LevelCrystalsCount, int CurrencyLevelCoefficient = 35);

/// <summary>The fund at home.</summary>
public sealed class FundSetupWizard : Component
{
    public int m_ShowPreviewIntervalInHours = 48;

    public IFundPresenter Presenter { get; set; }

    public bool IsShow() => Purchaser.IsInitilized && Presenter is { IsInitialized: true }
        && (TimeHelper.Now - DataManager<PurchasingDataManager>.Data.m_WindowDateShowFund).TotalHours > m_ShowPreviewIntervalInHours;

    public void MarkShowTime()
    {
        DataManager<PurchasingDataManager>.Data.m_WindowDateShowFund = TimeHelper.Now;
        DataManager<PurchasingDataManager>.Save();
    }
}

/// <summary>The fund in a level.</summary>
public sealed class GameFundSetupWizard : Component
{
    public IFundPresenter Presenter { get; set; }
}

/// <summary>Doubles the coins of a holiday in a level.</summary>
public abstract class X2HolidayOfferGamePresenter
{
    public abstract bool OfferIsActive();
}

public sealed class X2HolidayOfferGameWizard : Component
{
    public X2HolidayOfferGamePresenter Presenter { get; set; }
}

public interface IDiamondRunPresenter
{
    DiamondRunView View { get; }
    DiamondRunUnlockView UnlockView { get; }

    bool TryOpen(Action onComplete, bool updateScroll);
    void Close();
}

public abstract class DiamondRunView : Component
{
    /// <param name="position">Along the track, from 0 to 1.</param>
    public abstract void SetScrollPosition(float position);

    public abstract void UpdateInterface();
}

public abstract class DiamondRunUnlockView : Component
{
    public abstract bool TryOpen(Action onComplete);
}

/// <summary>The pass.</summary>
public sealed class DiamondRunManager : Component
{
    public IDiamondRunPresenter presenter { get; set; }
}

/// <summary>The offer for new players, as the remote settings give it.</summary>
public sealed class NoviceOfferInfo(params NoviceOfferIteration[] iterations)
{
    public bool is_offer_active;
    public List<NoviceOfferIteration> iterations = [.. iterations];

    public NoviceOfferInfo(NoviceOfferInfo other) : this([.. other.iterations]) { }
}

public sealed class NoviceOfferIteration(TimeSpan duration, int gameLevel)
{
    /// <summary>In seconds.</summary>
    public int duration = (int)duration.TotalSeconds;
    public int game_level = gameLevel;
}
