using Game.Events;
using GameCore;
using Meta.Rooms;
using Meta.Story;
using Velmora.WelcomeBack;
using static Game.Data.PlayerData;

namespace Content.Journeys;

// What there is to meet between the porch and the tower. An event counts once the player has got something out of it.
public sealed partial class Journey
{
    static readonly (string Name, Func<Journey, bool> IsReached)[] milestones =
    [
        ("a letter's gift", it => it.ledger.Reasons.Contains("mail")),
        ("an interlude", it => it.IsOpen(Texts.UiGeneral.Interlude.Title)),
        ("the kitten's full bowl", it => it.IsOpen(Texts.UiEvents.Kitten.Full)),
        ("a win streak's bonus", it => it.World.Find<WinStreakGameView>() != null),
        ("a contest's entry", it => it.ledger.Reasons.Contains("registration_complete")),
        ("a contest's result", it => it.Window is LeaguePromotionUIController || it.Window?.Get<LeagueReductionUIController>() != null),
        ("a collection of the bird", it => it.ledger.Reasons.Contains("claim_collection")),
        ("a piece of the holiday room", _ => PiecesIn(RoomType.Holiday) > 0),
        ("a piece of the special room", _ => PiecesIn(RoomType.Special) > 0),
        ("the welcome back", it => it.Window?.Get<WelcomeBackRewardViewer>() != null),
        ("the story's ending", it => Pieces == StoryPieces && Progress.GetCurrentRoomType() == RoomType.Story && it.World.Find<DialogView>() != null),
        ("the tower's second floor", _ => TowerFloor.IsPlayed && TowerFloor.Number > 1),
    ];

    readonly List<string> met = [];

    /// <summary>The milestones, in the order in which they were reached.</summary>
    public IReadOnlyList<string> Met => met;

    bool IsOpen(Game.Delivery.LocalizedString title) => Window is { } window && NameOf(window).EndsWith($" {title.Key}");

    void NoteMilestones()
    {
        if (game.Scene >= 0)
            met.AddRange([.. from milestone in milestones where !met.Contains(milestone.Name) && milestone.IsReached(this) select milestone.Name]);
    }

    void DemandEverything()
    {
        // The monkey may stay away for all of the holidays, and leaves few weeks and days long enough for a special piece or a whole bowl.
        string[] excused = HasMonkey ? ["a piece of the holiday room", "a piece of the special room", "the kitten's full bowl"] : [];
        if (milestones.Select(milestone => milestone.Name).Except(met).Except(excused).ToList() is [_, ..] missed)
            throw game.Fault($"the whole game was played without {string.Join(", ", missed)}");
    }
}
