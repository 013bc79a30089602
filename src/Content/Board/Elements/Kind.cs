using Content.Levels;
using Engine;
using GameCore;
using GameCore.Modules;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// All that content says about one kind of element: its settings, its templates and sounds, its words in a level's text, and a small
/// level of its own. Whatever derives from this is found by itself: it is built, can be played by its name, and is tested.
/// </summary>
abstract partial class Kind
{
    public static IReadOnlyList<Kind> All { get; } =
    [
        .. typeof(Kind).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Kind)) && !type.IsAbstract)
            .Select(type => (Kind)Activator.CreateInstance(type)!).OrderBy(kind => kind.Type),
    ];

    public static Kind Of(AttributeType type) =>
        All.FirstOrDefault(kind => kind.Records.Any(record => record.type == type)) ?? throw new FormatException($"{type} is no kind of the game");

    public abstract AttributeType Type { get; }

    // ---- what the game loads

    /// <summary>The most layers that an element can have; 0 for any number.</summary>
    public virtual int Layers => 1;

    /// <summary>The kind's settings, with its goal's icons. Type, layers and module are filled in.</summary>
    protected abstract AttributeData Record();

    /// <summary>The settings of further types that the kind's module looks after, each with its type.</summary>
    protected virtual AttributeData[] OtherRecords() => [];

    /// <summary>Adds the view module to the object, with its views and sounds.</summary>
    protected abstract Module MakeModule(SceneObject module);

    /// <summary>The settings without a module, the kind's own first.</summary>
    public AttributeData[] Records => field ??= MakeRecords();

    AttributeData[] MakeRecords()
    {
        var record = Record();
        (record.type, record.most_layers) = (Type, Layers);
        return [record, .. OtherRecords()];
    }

    /// <summary>The records as they ship.</summary>
    public AttributeData[] Build()
    {
        var records = MakeRecords();
        foreach (var record in records)
        {
            record.module = MakeModule(new SceneObject(Type.ToString()));
            record.module.Type = Type;
        }
        return records;
    }

    // ---- in a level's text

    /// <summary>What a phrase about the kind begins with. The first one is its name.</summary>
    public abstract string[] Words { get; }

    public string Name => Words[0];

    /// <summary>Signs that stand for a phrase in every level whose legend doesn't say otherwise.</summary>
    public virtual (char Sign, string Phrase)[] Signs => [];

    /// <summary>Kinds whose rules a level needs as soon as it has this one.</summary>
    public virtual AttributeType[] Needs => [];

    /// <summary>The rules before the level's text has said anything about them; null when the level stores none.</summary>
    public virtual ImagineModule? NewRules() => null;

    /// <summary>What a phrase of the legend puts on one cell: "ice 2".</summary>
    public virtual Attribute[] Read(Phrase words, Spot spot) => [new(Type, words.Layers(Layers))];

    /// <summary>A line about the kind's rules: "glass: weight 10".</summary>
    public virtual void Configure(ImagineModule rules, Phrase words, LevelDraft level) => RuleWords.Read(rules, words, level);

    /// <summary>"goal: ice 12"; without a number, all that the board begins with.</summary>
    public virtual WinCondition Goal(Phrase words, LevelDraft level) =>
        new(((IWinConditionModule)level.Use(Type)!).AwailableConditions[0], words.Number() ?? CountOn(level));

    /// <summary>How many the goal can count of what the board begins with.</summary>
    public virtual int CountOn(LevelDraft level) => level.Elements(Type).Count();

    /// <summary>The last word, when the whole text is read: for rules that store something about the board.</summary>
    public virtual void Finish(ImagineModule rules, LevelDraft level) { }
}

/// <summary>A kind with rules of its own.</summary>
abstract class Kind<TRules> : Kind where TRules : ImagineModule, new()
{
    public override AttributeType Type { get; } = new TRules().Type;

    public override ImagineModule NewRules() => new TRules();
}
