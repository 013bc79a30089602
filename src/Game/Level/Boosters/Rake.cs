/*
 * Builds the sweep as one sequence: up through the column, then, moved and turned while unseen,
 * rightwards through the row.
 */
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Sweeps a cell's column, then its row.</summary>
public sealed class Rake : BoosterBehavior
{
    /// <summary>Units to each side of the cell.</summary>
    const float Reach = 5;

    /// <summary>Unseen between its uses.</summary>
    public SpriteRenderer m_RakeRenderer;

    public Sequence RakeTween(Vector3 startPos)
    {
        var rake = m_RakeRenderer.Transform;
        // Happens at the call, before the sequence runs.
        Place(new Vector3(startPos.X, startPos.Y - Reach, 0), angle: 0);
        // A cell at (2, 3) is swept from y -2 to 8, then from x -3 to 7. The last fade starts in a
        // callback, so the sequence does not wait for it.
        return new Sequence()
            .Append(m_RakeRenderer.FadeTo(1, 0.25f))
            .Append(rake.MoveYTo(startPos.Y + Reach, 0.4f).Eased(Ease.OutExpo))
            .Append(m_RakeRenderer.FadeTo(0, 0.05f))
            .AppendCallback(() => Place(new Vector3(startPos.X - Reach, startPos.Y, 0), angle: -90))
            .Append(m_RakeRenderer.FadeTo(1, 0.05f))
            .Append(rake.MoveXTo(startPos.X + Reach, 0.4f).Eased(Ease.OutExpo))
            .AppendCallback(() => m_RakeRenderer.FadeTo(0, 0.25f));

        void Place(Vector3 position, float angle) => (rake.Position, rake.LocalAngles) = (position, new Vector3(0, 0, angle));
    }
}
