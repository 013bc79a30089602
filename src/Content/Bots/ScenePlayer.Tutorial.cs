using Engine;
using GameCore;

namespace Content.Levels;

public sealed partial class ScenePlayer
{
    /// <summary>Does what the level's tutorial asks, until the board is the player's own.</summary>
    /// <exception cref="InvalidOperationException">It doesn't end.</exception>
    public void FollowTutorial()
    {
        const float longest = 300;
        for (var end = World.Time.Now + longest; !(Table.isTutorialShowed && (TakesMoves || IsOver)); Step())
        {
            if (World.Time.Now > end)
                throw new InvalidOperationException($"The tutorial of seed {World.Random.Seed} doesn't get past {Table.TutorialManager.Shown?.m_Text.Key}.");
            FollowStep();
        }
    }

    /// <summary>Tries once what the step on the screen asks, if there is one and the board is at rest.</summary>
    public void FollowStep()
    {
        if (Table.TutorialManager.Shown is not { } step || !TakesMoves || Logic.IsBusyAnywhere())
            return;
        switch (step)
        {
            case { Action: TutorialData.ActionType.Swap, Mover: { } mover, Partner: { } partner }:
                Drag(mover, partner - mover);
                break;
            case { Action: TutorialData.ActionType.Bang, Mover: { } powerup }:
                pointer.DoubleClick(PixelOf(powerup));
                break;
            case { IsFreeMove: true } when Table.SpecialAction == SpecialActionType.None:
                BeginBest();
                break;
            case { IsFreeMove: true }:
                // A booster needs no possible move, and a board isn't shuffled before its tutorial is over.
                var gems = Logic.listed_table.FindAll(cell => cell.attribute_group is { Movable: true, HasOpenColor: true });
                var (left, right) = (from one in gems
                                     from other in gems
                                     where one.coordinates + Point.Right == other.coordinates && one.attribute_group.color != other.attribute_group.color
                                     select (one, other)).First();
                Tap(left.coordinates);
                if (Table.SpecialAction == SpecialActionType.Swap)
                    Tap(right.coordinates);
                break;
            default:
                var target = step.FindEventTrigger ? Table.TutorialManager.Arrow.Transform : Table.TutorialManager.MessageBox.m_ContinueButton.Transform;
                pointer.Click(World.Camera.WorldToScreen(target.Position));
                break;
        }
    }
}
