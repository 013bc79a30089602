using System.Collections.Generic;

namespace GameCore;

/// <summary>All stacks of a board at one moment. Taking one makes no garbage after the first time; the stacks are built when someone asks.</summary>
sealed class TableSnapshot
{
    readonly List<Attribute> elements = [];
    readonly List<int> counts = [];

    public void Take(TableCarcase table)
    {
        counts.Clear();
        var used = 0;
        foreach (var cell in table.listed_table)
        {
            counts.Add(cell.attribute_group.Count);
            foreach (var attribute in cell.attribute_group.attributes)
            {
                if (used == elements.Count)
                    elements.Add(new Attribute());
                elements[used++].Become(attribute);
            }
        }
    }

    public List<AttributeGroup> Build()
    {
        var next = 0;
        return counts.ConvertAll(count =>
        {
            var stack = new AttributeGroup(elements.GetRange(next, count).ConvertAll(element => element.Copy()).ToArray());
            next += count;
            return stack;
        });
    }
}
