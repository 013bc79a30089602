using System.Linq;
using Engine;

namespace GameCore;

/// <summary>The booster in the player's hand meets a cell. It is shown first, and then its turn begins.</summary>
partial class RealTable
{
    /// <summary>A booster is on its way, and its turn has not begun yet.</summary>
    public bool IsStrikeComing { get; private set; }

    static Image IconOf(int button) => LevelUIPanel.Instance.ability_buttons[button].icon;

    void UseBooster(RealCell cell)
    {
        // What still moves on a cell is not what the rules have there.
        if (!IsFree(cell) || BoosterInUseAndAnimated)
            return;
        var point = cell.coordinates;
        switch (special_action)
        {
            case SpecialActionType.Hammer when CanTake(point, special_action):
                Strike(new(point, InteractionType.Bang, CollapseStarter.Hammer, StarterType.Hammer), VacuumCleaner(cell), m_VacuumCleaner.ComebackInterval);
                break;
            case SpecialActionType.Torpedo when CanTake(point, special_action):
                Strike(new(point, InteractionType.Bang, CollapseStarter.Torpedo, StarterType.Torpedo),
                    m_Torpedo.TorpedoTween(cell.Transform.Position, IconOf(1), listed_table), 0);
                break;
            case SpecialActionType.Rake when CanTake(point, special_action):
                Strike(new(point, InteractionType.Bang, CollapseStarter.Rake, StarterType.Default),
                    m_Rake.RakeTween(cell.Transform.Position), m_VacuumCleaner.ComebackInterval);
                break;
            case SpecialActionType.Swap:
                UseGlove(cell);
                break;
        }
    }

    /// <summary>Whether the booster would do anything on the cell. The glove may still find no neighbour to swap it with.</summary>
    public bool CanTake(Point point, SpecialActionType booster) => booster switch
    {
        SpecialActionType.Swap => imagine[point].attribute_group.DragBlocker == null,
        SpecialActionType.Hammer => imagine.PermissibleClick(point, InteractionType.Bang, SpecialActionType.None),
        _ => imagine.PermissibleClick(point, InteractionType.Bang, booster),
    };

    /// <summary>A gem that no goal asks for is sucked in; all else is pounded.</summary>
    public Sequence VacuumCleaner(RealCell cell)
    {
        SetTipActive(false);
        var stack = imagine[cell.coordinates].attribute_group;
        return cell.PeekMovableAttribute() is GemRealAttribute { Type: AttributeType.PureColor } gem && stack.Movable
            && !LevelCondition.GetWinConditionSubtype(AttributeType.PureColor).Contains((int)stack.color)
                ? m_VacuumCleaner.VacuumInjectTween(gem, IconOf(0))
                : m_VacuumCleaner.VacuumAttackTween(cell, IconOf(0));
    }

    /// <summary>Holds the board and the player's hand until the booster has done its work.</summary>
    void Strike(CollapseStarter starter, Sequence booster, float comeback)
    {
        SetTipActive(false);
        BlockTable(booster.Duration);
        SetCollidersEnabled(false);
        BoosterInUseAndAnimated = IsStrikeComing = true;
        booster.WhenCompleted(() =>
        {
            IsStrikeComing = false;
            OnTurnStart?.Invoke([starter]);
            SetCollidersEnabled(true);
            Tween.After(comeback, () => BoosterInUseAndAnimated = false).Of(this);
        });
    }

    public void SetCollidersEnabled(bool enabled)
    {
        foreach (var cell in listed_table)
            cell.getCollider.Enabled = enabled;
    }

    /// <summary>The first tap selects a cell, the second says with which neighbour its content changes places.</summary>
    void UseGlove(RealCell cell)
    {
        if (selectedCell.IfAlive() is not { } first)
        {
            if (CanTake(cell.coordinates, SpecialActionType.Swap))
                SelectCell(cell);
            return;
        }
        if (first == cell && World.Interaction.IsDoubleClick)
            return;
        DeselectCell();
        var areNeighbours = imagine[first.coordinates].IsNeighbour(imagine[cell.coordinates]);
        if (!areNeighbours || !IsFree(first) || !imagine.PermissibleSwap(first.coordinates, cell.coordinates))
            return;
        OnTurnStart?.Invoke([Swapped(first), Swapped(cell)]);

        static CollapseStarter Swapped(RealCell cell) => new(cell.coordinates, InteractionType.Move, CollapseStarter.Swap, StarterType.Default);
    }

    /// <summary>The rules have swapped already: the glove only shows it.</summary>
    Sequence SwapByGlove(RealCell first, RealCell second)
    {
        var swap = m_SwapGlove.SwapSlotGems(first, second, IconOf(2), CorrectSwipe);
        BoosterInUseAndAnimated = true;
        return swap.WhenEnded(() => BoosterInUseAndAnimated = false);
    }
}
