using Content.Levels;
using Engine;
using GameCore;
using Attribute = GameCore.Attribute;

namespace Content.Board;

/// <summary>
/// Where new gems enter. The top cell of every column has one, unless it says "closed". "spawner red red blue" puts one anywhere,
/// and says what it gives first.
/// </summary>
sealed class Spawner : Kind
{
    public override AttributeType Type => AttributeType.Spawner;

    public override string[] Words => ["spawner", "closed"];

    protected override AttributeData Record() => new() { title = "Spawner", order = Height.Spawner };

    protected override Module MakeModule(SceneObject module) => module.Add(new SpawnerModule { attribute_prefabs = [Templates.View<RealAttribute>()] });

    public override Attribute[] Read(Phrase words, Spot spot)
    {
        spot.Level.Close(spot.Point);
        return words.Word == "closed" ? [] : [new(Type) { special = string.Concat(words.Colors().Select(color => $"{(int)color}|")) }];
    }
}
