using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>Lies over everything while a show has the screen, which a click can only hurry.</summary>
public sealed class ShowBlocker : Component
{
    /// <summary>Seconds for which the end of a prize's show is seen that a click has brought, whatever is clicked.</summary>
    public const float RestOfPrize = 0.45f;

    /// <summary>How many times as fast a hastened show runs.</summary>
    const int Haste = 8;

    /// <summary>The player has clicked for what comes next.</summary>
    public bool IsHurried { get; private set; }

    public void Block(bool blocks) => (SceneObject.Active, IsHurried) = (blocks, false);

    /// <summary>The second half of a double click must not skip what the first has only just brought.</summary>
    [Operation] public void Hurry() => IsHurried |= !World.Interaction.IsDoubleClick;

    /// <summary>Plays a show that a click brings to its end.</summary>
    /// <param name="show">What is to be seen.</param>
    /// <param name="rest">Seconds for which its end is seen then, whatever is clicked.</param>
    public CTween UntilClick(CTween show, float rest = 0)
    {
        var queue = CTween.Queue(CTween.WaitWhile(() => !IsHurried && show.MoveNext()));
        return queue.AppendCallback(() =>
        {
            show.Destroy(true);
            if (IsHurried)
                queue.AppendInterval(rest);
            IsHurried = false;
        });
    }

    /// <summary>Plays a show that a click makes run on much faster, with all that follows until the screen is given back.</summary>
    public CTween Hastened(CTween show) => CTween.WaitWhile(() =>
    {
        for (var step = 1; step < Haste && IsHurried; step++)
            show.MoveNext();
        return show.MoveNext();
    });

    // A window that covers the show would cut it short: it is at its end when it comes back.
    protected override void OnDisabled() => IsHurried = true;
}
