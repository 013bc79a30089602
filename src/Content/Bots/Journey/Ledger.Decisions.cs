using Content.Rooms;

namespace Content.Journeys;

// What costs something or can't be taken back has to be meant.
sealed partial class Ledger
{
    bool hasGivenUp;

    /// <summary>That the player has given to the story's questions.</summary>
    int? answers;

    void WatchDecisions(bool isMeant)
    {
        var before = answers;
        answers = House.Rooms.Count(plan => RecordOf(plan)?.SelectedVariant(0) is not null);
        var decision = payments.Exists(payment => payment.Amount > 0) ? "paid" : hasGivenUp ? "given up the level" : answers > before ? "answered a question" : null;
        hasGivenUp = false;
        if (!isMeant && decision is not null)
            fault ??= $"a click too many has {decision}";
    }
}
