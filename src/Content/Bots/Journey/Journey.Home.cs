using System.Numerics;
using Engine;
using Game.App;
using GameCore;
using Meta.Hud;
using Meta.Rooms;
using static Game.Data.PlayerData;

namespace Content.Journeys;

// At home the player buys what the coins are enough for, looks into what the HUD offers, takes a break, and plays the next level.
public sealed partial class Journey
{
    const string ApplyDesign = "Designs/Apply";

    /// <summary>Seconds for which nothing must have come up before the player does something of their own.</summary>
    const float Calm = 0.7f;

    const int MostErrands = 40;

    /// <summary>How often a player who has arrived comes back for what is still owed.</summary>
    const int MostReminders = 3;

    /// <summary>After this level the player stays away for weeks: the season changes, and with it the events.</summary>
    const int LevelOfLongBreak = 100;

    readonly HashSet<string> opened = [];
    double calmSince;
    RoomType wantedKind;
    bool hasArrived, hasTriedTab, wasLongAway;

    /// <summary>What the player has begun at home since the last level.</summary>
    int errands;

    int reminders;

    int levelsToldOf, gamesToBreak = 4;

    static int StoryPieces => Rooms.House.Rooms.Where(room => room.Kind == RoomType.Story).Sum(room => room.Pieces.Length);

    void ActAtHome()
    {
        var shops = World.Find<FurnitureShopsManager>()!;
        if (Furnish(shops) || !World.Find<ManagersController>()!.IsEmpty)
            calmSince = seconds;
        if (seconds - calmSince < Calm)
            return;
        var controls = game.Buttons();
        var play = World.Find<StartLevelController>()!.OpenButton;
        if (!controls.Contains(play))
            return;
        LeaveWindows();
        TellOfLevel();
        if (hasArrived)
        {
            isHomeCalm = true;
            return;
        }
        if (++errands > MostErrands * (HasMonkey ? 5 : 1))
            throw game.Fault("no way leads from the home into a level");
        calmSince = seconds;
        if (BuyPiece(shops) || ChangeRoom(shops) || Arrive() || OpenSomething(controls.FindAll(control => control != play)) || TakeBreak())
            return;
        Tap(play);
    }

    void TellOfLevel()
    {
        if (levelsToldOf == LevelsWon)
            return;
        levelsToldOf = LevelsWon;
        Tell($"level {LevelsWon}: {games} games, {Pieces} pieces, {ledger}, {game.Clock.UtcNow:d MMM HH:mm}");
    }

    bool Arrive()
    {
        if (LevelsWon < goal || !(LevelManager.Data.CanGetNextLevel() || towerGames >= TowerGames || game.Service is null))
            return false;
        hasArrived = ledger.FindDebt() is null;
        if (!hasArrived && ++reminders > MostReminders)
            throw game.Fault($"the player never got {ledger.FindDebt()}");
        if (!hasArrived)
            GoAway(TimeSpan.FromHours(1), closes: true);
        return true;
    }

    // ---- furniture

    static bool CanAfford(ProductBase product) => !product.ProductIsBought && Wallet.GetCurrencyCount(product.CurrencyType) >= product.Price;

    /// <summary>False when the coins are enough for none. A button that stays out of reach is a fault, so it is waited for.</summary>
    bool BuyPiece(FurnitureShopsManager shops)
    {
        if (!shops.Room.GetAllowedShops(shops.RoomContainer, out var places) || AnyOf([.. places.Where(place => CanAfford(place.GetProduct()))]) is not { } wanted)
            return false;
        if (!Tap(World.FindObject($"{wanted.Name} (BuyButton)")?.Get<BuyFurniturButton>()))
            Note($"can't reach {wanted.Name}");
        return true;
    }

    /// <summary>Goes on with a pad or the designs. False when neither is open.</summary>
    bool Furnish(FurnitureShopsManager shops)
    {
        if (World.Find<FurnitureInfoPad>() is { } pad && shops.m_DragPlace.SceneObject.Active)
        {
            Note("drags the piece to its place");
            Wait(0.3f);
            game.Drag(PixelAt(pad.m_DraggableRect), PixelAt(shops.m_DragPlace.Transform));
            Wait(0.5f);
            return true;
        }
        if (!game.CanTap(ApplyDesign))
            return false;
        if (!Tap(OneIn(2) ? AnyOf(World.FindAll<FurnitureEditButton>()) : null))
            Tap(game.Buttons().Find(control => control.Name == "Apply"));
        return true;
    }

    Vector2 PixelAt(Transform place) => World.Camera.WorldToScreen(place.Position);

    // ---- rooms

    /// <summary>Leaves a room that has nothing to buy for the story's, and looks into an event's when there are coins for it.</summary>
    bool ChangeRoom(FurnitureShopsManager shops)
    {
        var kind = Progress.GetCurrentRoomType();
        if (kind != RoomType.Story || !shops.HasUnboughtFurniture() && Pieces < StoryPieces)
            wantedKind = RoomType.Story;
        else if (Wallet.GetCurrencyCount<Currency.Bolt>() > 0 && OneIn(5))
            wantedKind = RoomType.Special;
        else if (Wallet.GetCurrencyCount<Currency.HolidayCoin>() > 0 && OneIn(5))
            wantedKind = RoomType.Holiday;
        else
            return false;
        return Tap(World.Find<MetaSceneController>()!.m_RoomSelectionButton.m_GoToRoomSelectionButton);
    }

    void ChooseRoom()
    {
        if (World.Find<RoomSelectionManagersController>() is not { } choice || World.Find<RoomSelectionSceneController>() is not { } scene || !game.CanTap(scene.m_BackButton.SceneObject))
            return;
        var row = choice.m_RoomCollectionInfoDicitionary[wantedKind];
        hasTriedTab = !hasTriedTab;
        if (hasTriedTab)
            Tap(row.m_Toggle);
        else if (!row.RoomSelector.SceneObject.FindAll<BaseRoomPreviewPanel>().Any(card => card.SceneObject.Find<RoomInfoProgressBar>() != null && Tap(card.Button)) && !Tap(choice.m_MoveToActiveButton.m_Button))
            Tap(scene.m_BackButton);
        Wait(1);
        calmSince = seconds;
    }

    // ---- between levels

    /// <summary>Whatever is new or wears a red dot, and now and then something else.</summary>
    bool OpenSomething(List<Selectable> controls)
    {
        static string KeyOf(Selectable control) => $"{control.SceneObject.Parent?.Name}/{control.Name}";
        static bool HasDot(Selectable control) => control.SceneObject.FindAll<Image>().Any(image => image.Sprite?.Name == Art.Ui.Badge.Name);
        return Tap(controls.Find(control => opened.Add(KeyOf(control))) ?? (errands <= 4 ? controls.Find(HasDot) : null) ?? (Skill is null && OneIn(3) ? AnyOf(controls) : null));
    }

    /// <summary>Hours pass, and sometimes days: mostly with the game closed.</summary>
    bool TakeBreak()
    {
        if (Skill is not null)
            return EndSitting();
        var waitsForTower = LevelsWon >= goal && errands > 10;
        var goesAway = LevelsWon >= LevelOfLongBreak && !wasLongAway;
        if (gamesToBreak > 0 && Wallet.GetCurrency<Currency.Live>().CanSpend() && !waitsForTower && !goesAway)
            return false;
        wasLongAway |= goesAway;
        gamesToBreak = chance.Next(3, 9);
        GoAway(
            goesAway ? TimeSpan.FromDays(21) : TimeSpan.FromMinutes(OneIn(12) ? chance.Next(2 * 1440, 9 * 1440) : chance.Next(30, 1200)),
            closes: (goesAway || !OneIn(3)) && !KeepsGameOpen);
        errands = waitsForTower ? errands : 0;
        return true;
    }

    void GoAway(TimeSpan time, bool closes)
    {
        Note($"takes a break of {time} with the game {(closes ? "closed" : "open")}");
        ledger.BeginAnew();
        if (closes)
            game.Quit();
        else
            SetAway(true);
        game.Clock.UtcNow += time;
        if (closes)
            Launch();
        else
            SetAway(false);
        Wait(1);
    }

    void SetAway(bool isAway)
    {
        World.SetFocus(!isAway);
        World.SetPaused(isAway);
    }
}
