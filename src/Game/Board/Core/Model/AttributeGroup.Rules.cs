using System;
using System.Collections.Generic;

namespace GameCore;

/// <summary>What the stack as a whole lets happen.</summary>
partial class AttributeGroup
{
    /// <summary>Whether nothing takes up the cell's slot.</summary>
    public bool IsEmpty => (Traits & StackTraits.Filled) == 0;

    /// <summary>Whether the player can drag the content, and a shuffle move it.</summary>
    public bool Movable => (Traits & StackTraits.Movable) != 0;

    /// <summary>Whether the content stays where it is and holds up what is above.</summary>
    public bool BlockFall => (Traits & StackTraits.BlocksFall) != 0;

    /// <summary>Whether nothing keeps the content out of a chain.</summary>
    public bool AppendsChain => (Traits & StackTraits.AppendsChain) != 0;

    StackTraits Traits => Judge(out _);

    /// <summary>All that the match search asks of a stack, in one walk.</summary>
    /// <param name="openColor">The colour with which the cell can stand in a chain, or −1.</param>
    internal StackTraits Judge(out sbyte openColor)
    {
        openColor = -1;
        AttributeFlags all = 0, aboveSunflower = 0, plants = 0, staying = 0;
        var weakSunflower = false;
        foreach (var attribute in attributes)
        {
            var flags = attribute.Params.Flags;
            weakSunflower |= attribute.type == AttributeType.Sunflower && attribute.durability < 2;
            if (!weakSunflower)
                aboveSunflower |= flags;
            if (attribute.type is AttributeType.Sunflower or AttributeType.Bushes)
                plants |= flags;
            else
                all |= flags;
            if ((flags & (AttributeFlags.Floats | AttributeFlags.BlocksDrag)) != AttributeFlags.Floats)
                staying |= flags;
            if (openColor < 0 && (flags & AttributeFlags.Colorable) != 0)
                openColor = (sbyte)attribute.subtype;
        }

        // A weak sunflower opens the cell: neither it, nor its bushes, nor what lies below it is in the way.
        if (!weakSunflower)
            all |= plants;
        StackTraits traits = 0;
        if ((all & AttributeFlags.FitsSlot) != 0)
            traits |= StackTraits.Filled;
        if ((aboveSunflower & AttributeFlags.BlocksDrop) != 0)
            traits |= StackTraits.BlocksFall;
        if ((aboveSunflower & AttributeFlags.BlocksDrag) == 0 && (weakSunflower || (all & AttributeFlags.Floats) != 0))
            traits |= StackTraits.Movable;
        if ((aboveSunflower & AttributeFlags.BlocksCollapse) == 0)
            traits |= StackTraits.AppendsChain;
        else
            openColor = -1;
        if (!weakSunflower && ((staying & AttributeFlags.Colorable) | (all & AttributeFlags.BlocksCollapse)) == 0)
            traits |= StackTraits.ColorMoves;
        return traits;
    }

    /// <summary>The same answers for the falls, apart for what stays and for what can move off.</summary>
    internal void Divide(out Content still, out Content moving)
    {
        still = moving = 0;
        Content plants = 0;
        var weakSunflower = false;
        foreach (var attribute in attributes)
        {
            var flags = attribute.Params.Flags;
            var isPlant = attribute.type is AttributeType.Sunflower or AttributeType.Bushes;
            weakSunflower |= attribute.type == AttributeType.Sunflower && attribute.durability < 2;

            Content content = 0;
            if ((flags & AttributeFlags.BlocksDrop) != 0 && !weakSunflower)
                content = Content.Blocks;
            if ((flags & AttributeFlags.FitsSlot) != 0)
            {
                if (isPlant)
                    plants = Content.Fills;
                else
                    content |= Content.Fills;
            }
            if (attribute.type == AttributeType.Teleport)
                content |= Content.Teleport;
            if ((flags & AttributeFlags.Floats) != 0)
                moving |= content;
            else
                still |= content;
        }
        if (!weakSunflower)
            still |= plants;
    }

    internal void ListFloating(List<Attribute> floating)
    {
        foreach (var attribute in attributes)
            if (attribute.Params.floating_attribute)
                floating.Add(attribute);
    }

    /// <summary>The element that refuses a drag, or null.</summary>
    public Attribute DragBlocker
    {
        get
        {
            if (TryGetAttribute(AttributeType.Canary, out var canary))
                return canary;

            Attribute lowest = null;
            foreach (var attribute in attributes)
            {
                if (attribute.type == AttributeType.Sunflower && attribute.durability == 1)
                    return null;
                if (attribute.Params.block_player_drag && (lowest == null || Order(attribute) < Order(lowest)))
                    lowest = attribute;
            }
            return lowest;
        }
    }

    /// <summary>Whether an element of the kind is reached from the top before one that hides what is below it.</summary>
    public bool HasOpenAttribute(AttributeType type, Func<Attribute, bool> request = null)
    {
        foreach (var attribute in attributes)
        {
            if (attribute.type != type)
            {
                if (attribute.Params.hides_child_behaviours)
                    return false;
            }
            else if (request == null || request(attribute))
                return true;
        }
        return false;
    }

    /// <summary>The same for any element that has a colour.</summary>
    public bool HasOpenColorAttribute(Func<Attribute, bool> request = null)
    {
        foreach (var attribute in attributes)
        {
            if (!attribute.Params.isColorable)
            {
                if (attribute.Params.hides_child_behaviours)
                    return false;
            }
            else if (request == null || request(attribute))
                return true;
        }
        return false;
    }

    /// <summary>Whether something that can't be dragged lies above the element of the kind, or lies there without one.</summary>
    public bool HasBlockedAttribute(AttributeType type, Func<Attribute, bool> request = null)
    {
        foreach (var attribute in attributes)
        {
            if (attribute.type != type)
            {
                if (attribute.Params.block_player_drag)
                    return true;
            }
            else if (request == null || request(attribute))
                return false;
        }
        return false;
    }
}

/// <summary>What a stack as a whole lets happen.</summary>
[Flags]
enum StackTraits : byte
{
    Filled = 1,
    Movable = 2,
    BlocksFall = 4,
    AppendsChain = 8,

    /// <summary>A swap of gems carries off all that decides the colour in a chain.</summary>
    ColorMoves = 16,
}
