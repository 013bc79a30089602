using System;

namespace GameCore;

/// <summary>What the stack as a whole lets happen.</summary>
partial class AttributeGroup
{
    /// <summary>Whether nothing takes up the cell's slot.</summary>
    public bool IsEmpty
    {
        get
        {
            foreach (var attribute in attributes)
                if (attribute.Params.fit_slot && !GivesWayToSunflower(attribute))
                    return false;
            return true;
        }
    }

    /// <summary>Whether what lands there is seen and can be moved. Goo, for one, leaves the slot empty and hides it.</summary>
    public bool IsFree => IsEmpty && DragBlocker == null;

    /// <summary>Whether the player can drag the content, and a shuffle move it.</summary>
    public bool Movable
    {
        get
        {
            var floats = false;
            foreach (var attribute in attributes)
            {
                if (IsWeakSunflower(attribute))
                    return true;
                if (attribute.Params.block_player_drag)
                    return false;
                floats |= attribute.Params.floating_attribute;
            }
            return floats;
        }
    }

    /// <summary>Whether the content stays where it is and holds up what is above.</summary>
    public bool BlockFall
    {
        get
        {
            foreach (var attribute in attributes)
            {
                if (IsWeakSunflower(attribute))
                    return false;
                if (attribute.Params.block_drop)
                    return true;
            }
            return false;
        }
    }

    /// <summary>Whether nothing keeps the content out of a chain.</summary>
    public bool AppendsChain
    {
        get
        {
            foreach (var attribute in attributes)
            {
                if (IsWeakSunflower(attribute))
                    return true;
                if (attribute.Params.block_collapse)
                    return false;
            }
            return true;
        }
    }

    /// <summary>A sunflower in bloom opens its cell: neither it, nor its bushes, nor what lies below it is in the way.</summary>
    static bool IsWeakSunflower(Attribute attribute) => attribute is { type: AttributeType.Sunflower, durability: < 2 };

    bool GivesWayToSunflower(Attribute attribute) =>
        attribute.type is AttributeType.Sunflower or AttributeType.Bushes && attributes.Exists(IsWeakSunflower);

    /// <summary>The element that refuses a drag, or null.</summary>
    public Attribute DragBlocker
    {
        get
        {
            // A bird speaks for the bushes that it sits in.
            if (attributes.Find(static attribute => attribute.type is AttributeType.Canary or AttributeType.Duck) is { } bird)
                return bird;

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
