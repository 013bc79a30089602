using System;
using System.Collections.Generic;
using System.Linq;

namespace GameCore.Modules;

/// <summary>The rules of one kind of element. Levels store the modules, with their class and field names.</summary>
[Serializable]
public class ImagineModule : IInitable
{
    [NonSerialized] public ImagineTable table;

    public virtual AttributeType Type => AttributeType.None;

    /// <summary>Gets the board. It stands already, with its gems; the modules behind this one in the level are not attached yet.</summary>
    public virtual void InitLogic(ImagineTable table) => this.table = table;

    public virtual SerrializedModule Serrialize() => new(Type, Library.SerializeToString(this));

    /// <summary>Rebuilds what isn't stored; runs after construction and after reading.</summary>
    public virtual void Init(object[] parametres) { }

    /// <summary>Whether a blast on that cell alone would change the kind's element there, which answers it.</summary>
    public virtual bool ChangesWhenHit(ImagineCell cell) => true;

    /// <summary>What keeps the rules from playing a layout, in words for its designer; null when nothing does. They have no board yet.</summary>
    public virtual string FindFault(TableCarcase layout) => null;

    /// <summary>The kinds that the rules may bring to a board of that layout: the level must have their rules too.</summary>
    public virtual IEnumerable<AttributeType> Brings(TableCarcase layout) => [];

    /// <summary>The colours without whose gems some element of that layout would never go: the level must bring them.</summary>
    public virtual IEnumerable<PureGemColors> Wants(TableCarcase layout) => [];

    /// <summary>The settings' time of destruction when something happened to the kind.</summary>
    protected float DestroyTime(CollapseResult collapse) => collapse.Of(Type).FirstOrDefault()?.performed_attribute.data.destroyTime ?? 0;

    /// <summary>The progress of a goal that counts what is destroyed of this kind; none without a goal, or when nothing happened to the kind.</summary>
    protected KeyValuePair<WinConditionKey, int>[] CountDestroyed(CollapseResult collapse, int special = 0) =>
        this is IWinConditionModule { WinConditions.Count: > 0 } && collapse.Touches(Type)
            ? [new(new WinConditionKey(Type, special), collapse.Of(Type, ReactionType.Destroy).Count)]
            : [];

    /// <summary>The same for a kind that multiplies: where nothing happened to it, less than nothing for what has come.</summary>
    protected KeyValuePair<WinConditionKey, int>[] CountDestroyedOrCome(CollapseResult collapse) =>
        this is IWinConditionModule { WinConditions.Count: > 0 } && !collapse.Touches(Type)
            ? [new(new WinConditionKey(Type, 0), -collapse.CountCreated(Type))]
            : CountDestroyed(collapse);

    /// <summary>The kinds that keep this one out of their cell.</summary>
    protected static AttributeType[] KindsAvoidedBy(AttributeType type) =>
        AttributeManager.Data.GetData(type).interactionSetting.GetAllAttributes(InteractionAttribute.None, InteractionAttribute.Ignor);

    /// <summary>A colour by the gems' weights; never the garden's, which only gems have.</summary>
    public static PureGemColors DrawColor(List<AttributeWeight> gems) =>
        WeigthUtility.SelectItemFromWeightGroup(gems.FindAll(entry => entry.attribute.ColorSubtype != PureGemColors.Garden)).attribute.ColorSubtype;

    /// <summary>For kinds that have a look for each colour but that of the garden.</summary>
    /// <param name="isDyed">Whether an element keeps the colour of the layout; usually its special text says so.</param>
    protected string FindGardenColor(TableCarcase layout, Predicate<Attribute> isDyed = null)
    {
        isDyed ??= element => element.SpecialBool;
        return layout.CellsWith(Type)
            .Where(cell => cell.attribute_group.GetAttribute(Type) is { ColorSubtype: PureGemColors.Garden } element && isDyed(element))
            .Select(cell => $"{Type} at {cell.coordinates} can't have the garden's colour.").FirstOrDefault();
    }

    /// <summary>Gives this kind's elements on the cells colours that make no chain at the start. An element whose special text says so keeps its own.</summary>
    protected virtual void ChainsCheck(IEnumerable<ImagineCell> cells, List<AttributeWeight> weigthGroup)
    {
        var free = cells.Where(cell => !cell.attribute_group.GetAttribute(Type).SpecialBool).ToArray();
        foreach (var cell in free)
            cell.attribute_group.GetAttribute(Type).ColorSubtype = DrawColor(weigthGroup);

        var allowed = weigthGroup
            .Where(entry => entry.weight > 0 && entry.attribute.ColorSubtype != PureGemColors.Garden)
            .Select(entry => entry.attribute.ColorSubtype).ToArray();
        foreach (var cell in free)
        {
            var taken = cell.Neighbours.Where(neighbour => neighbour.attribute_group.HasColor).Append(cell)
                .Select(seen => seen.attribute_group.color).ToHashSet();
            var other = Array.FindIndex(allowed, color => !taken.Contains(color));
            if (other < 0)
                continue;
            var element = cell.attribute_group.GetAttribute(Type);
            element.ColorSubtype = allowed[other];
            element.SpecialBool = true;
        }
    }
}
