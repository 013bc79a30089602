/*
 * Looks a level over and returns the first fault as a sentence, or null. The stages build on each
 * other: first the parts must be there, then each layout and each stored module is checked alone,
 * and only then are the layouts held against the rules. The later stages read cells and modules
 * without null checks because the earlier ones have ruled those cases out, so their order matters.
 * The queries are lazy and stop at the first fault.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameCore.Modules;

namespace GameCore;

/// <summary>Finds what the board could not play, before it gets there: levels come from downloads, too.</summary>
public static class LevelCheck
{
    /// <returns>What is wrong with the level, or null.</returns>
    public static string FindFault(LevelData level)
    {
        // A null level fails the pattern, too. A tutorial group that is null, or has no list,
        // gives null here, and null differs from false, so it counts as missing.
        if (level is not { TableList: not null, modules: not null, lose_condition: not null, Tutorials: not null, AABTutorials: not null }
            || level.modules.Contains(null) || level.Tutorials.Contains(null) || level.AABTutorials.Exists(group => group?.Tutorials?.Contains(null) != false))
            return "A part of the level is missing.";
        // The single layout may itself be null; the layout check reports that.
        var layouts = level.TableList.Count > 0 ? level.TableList : [level.SerrializedTable];
        return layouts.Select(FindFault).Concat(level.modules.Select(FindFault)).FirstOrDefault(fault => fault != null)
            ?? layouts.Select(layout => FindFault(layout, level)).FirstOrDefault(fault => fault != null);
    }

    /// <summary>Asks the rules about a layout; both are known to be whole.</summary>
    static string FindFault(TableCarcase stored, LevelData level)
    {
        var layout = new TableCarcase(stored);
        var rules = level.modules.ConvertAll(RuleModules.Read);
        // Each module judges the layout first, then come kinds without rules, then colours that
        // are wanted but never come.
        return rules.Select(module => module.FindFault(layout)).FirstOrDefault(fault => fault != null)
            ?? FindMissingRules(layout, level, rules) ?? FindMissingColor(layout, rules);
    }

    static string FindMissingRules(TableCarcase layout, LevelData level, List<ImagineModule> rules)
    {
        // A kind has rules through its own module or through one that controls it along with its
        // own.
        var ruled = level.modules.Select(module => module.type).Concat(rules.OfType<IControlAnotherTypes>().SelectMany(module => module.OhterTypes));
        var lying = layout.AttributeTable.SelectMany(stack => stack.attributes).Select(element => element.type);
        var coming = rules.SelectMany(module => module.Brings(layout));
        // Spawner may lie on the board without a module.
        return lying.Concat(coming).Except([AttributeType.Spawner, .. ruled]).Select(type => $"The rules of {type} are missing.").FirstOrDefault();
    }

    static string FindMissingColor(TableCarcase layout, List<ImagineModule> rules)
    {
        var gemRules = rules.OfType<PureColorImagineModule>().Select(module => module.generation_rule).ToList();
        // Without any gem module this passes, and then each colour that a module wants is missing,
        // unless gardens bring it.
        if (!gemRules.TrueForAll(rule => rule.AlwaysGives))
            return "At some time no gems come.";
        var gems = gemRules.SelectMany(rule => rule.Possible).ToList();
        if (gems.Exists(gem => !IsPlayable(gem)))
            return "The level brings gems that can't be played.";
        var coming = gems.ConvertAll(gem => gem.ColorSubtype);
        if (layout.CellsWithAttribute(AttributeType.Garden) > 0)
            coming.Add(PureGemColors.Garden);
        foreach (var module in rules)
            foreach (var color in module.Wants(layout).Except(coming))
                return $"{module.Type} wants {color} gems, and none come.";
        return null;
    }

    static string FindFault(TableCarcase layout)
    {
        if (layout?.listed_table == null)
            return "A layout is missing.";
        var (columns, rows) = (layout.size.x, layout.size.y);
        // The product is taken as long: 65536 by 65536 would wrap to 0 as int and match an empty
        // list.
        if (columns < 1 || rows < 1 || layout.listed_table.Count != (long)columns * rows)
            return $"A layout of {rows} rows and {columns} columns holds {layout.listed_table.Count} cells.";
        // Cells are stored column by column, and the point holds the row first: with 9 rows, cell
        // 21 is Point(3, 2), row 3 of column 2, counted from 0.
        for (var i = 0; i < layout.listed_table.Count; i++)
            if (FindFault(layout.listed_table[i], new Point(i % rows, i / rows)) is { } fault)
                return fault;
        return null;
    }

    static string FindFault(ImagineCell cell, Point place)
    {
        if (cell?.attribute_group?.attributes == null)
            return $"Cell {place} is missing.";
        if (cell.coordinates != place)
            return $"Cell {place} says that it is {cell.coordinates}.";
        // Goes before the search below, which reads each element's type and takes null to mean
        // that nothing is wrong.
        if (cell.attribute_group.attributes.Contains(null))
            return $"Cell {place} holds an element that is missing.";
        var wrong = cell.attribute_group.attributes.Find(element => !IsPlayable(element));
        return wrong == null ? null : $"Cell {place} holds an element that can't be played: {wrong.type} {wrong.subtype}.";
    }

    /// <summary>
    /// Stored numbers may lie outside their enums, so the type is tested before its data is looked
    /// up. With most_layers at 3, a durability of 1 to 3 passes, and 0 or 4 fails; with most_layers
    /// at 0, durability isn't looked at.
    /// </summary>
    public static bool IsPlayable(Attribute element) => Enum.IsDefined(element.type)
        && AttributeManager.Data.GetData(element.type) is { } kind
        && (kind.most_layers == 0 || element.durability >= 1 && element.durability <= kind.most_layers)
        && (!kind.isColorable || Enum.IsDefined(element.ColorSubtype))
        && (element.type != AttributeType.BangPowerup || Enum.IsDefined(element.PowerupSubtype));

    static string FindFault(SerrializedModule module)
    {
        if (AttributeManager.Data.GetData(module.type)?.module == null)
            return $"The rules of {module.type} are missing.";
        try
        {
            // Read only to see whether it throws; the result is dropped, and the rules are read
            // again for each layout.
            RuleModules.Read(module);
            return null;
        }
        catch (Exception error) when (error is FormatException or InvalidCastException or System.Runtime.Serialization.SerializationException)
        {
            return $"The rules of {module.type} can't be read: {error.Message}";
        }
    }
}
