using System;
using System.Collections.Generic;

namespace GameCore;

/// <summary>The way that the content of one cell takes within a fall step.</summary>
public sealed class TransactionGroup
{
    /// <summary>The kinds of ways, for <see cref="groupType"/>: falls and belts, a butterfly, what it changes places with, a bird that hops.</summary>
    public const int Ordinary = 0, ButterflyClimb = 1, ButterflyPush = 2, BirdHop = 3;

    /// <summary>Each starts where the one before it ended.</summary>
    public List<Transaction> transactions = [];

    /// <summary>Copies of what travels; null marks a mere reservation.</summary>
    public Attribute[] moved_attributes;

    /// <summary>The greatest <see cref="Distance"/> possible within one step.</summary>
    public int groupSpeed = 1;

    /// <summary>The content stops in this step.</summary>
    public bool isDroppingBreaks;

    /// <summary>It stops with a landing.</summary>
    public bool isDroppingEnds;

    /// <summary>The view takes the groups of a step from the highest to the lowest.</summary>
    public int transactionOrder;

    /// <summary>By it a kind's view finds its own groups in a collapse.</summary>
    public int groupType = Ordinary;

    public TransactionGroup(int attributeFallSpeed) => groupSpeed = attributeFallSpeed;

    public TransactionGroup(Attribute[] moved_attributes) : this(1) => this.moved_attributes = moved_attributes;

    public Point StartPoint => transactions[0].start;
    public Point EndPoint => transactions[^1].end;
    public Point OutsideStartPoint => transactions[0].end;
    public bool StartsFromOutside => transactions[0].IsOutside;

    public int Distance
    {
        get
        {
            var distance = 0;
            foreach (var transaction in transactions)
                distance += transaction.distance;
            return distance;
        }
    }

    /// <summary>Whether the content can go on in this step.</summary>
    public bool HasToSpeedUp => Distance < groupSpeed;

    /// <summary>Copies the way, its speed and what travels, and nothing else.</summary>
    public TransactionGroup Copy()
    {
        var copy = new TransactionGroup(Array.ConvertAll(moved_attributes, attribute => attribute.Copy())) { groupSpeed = groupSpeed };
        copy.transactions.AddRange(transactions.ConvertAll(transaction => transaction.Copy()));
        return copy;
    }

    public void Absorb(TransactionGroup other) => transactions.AddRange(other.transactions);

    /// <summary>Joins pairs of moves down one column. What was just joined is not joined again.</summary>
    public void MergeTransactions()
    {
        for (var i = 0; i < transactions.Count - 1; i++)
        {
            var (first, second) = (transactions[i], transactions[i + 1]);
            if (first.tag != second.tag || first.end != second.start || first.start.y != second.end.y)
                continue;
            first.end = second.end;
            first.distance += second.distance;
            transactions.RemoveAt(i + 1);
        }
    }
}
