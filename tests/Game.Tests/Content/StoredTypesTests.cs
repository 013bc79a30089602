using System.Collections;
using Engine;
using GameCore;

namespace Game.Tests.Content;

/// <summary>Puts something into every field of every component and record: what is then frozen has to come back byte for byte.</summary>
public class StoredTypesTests : IContentNames
{
    const int Deepest = 4;

    static readonly Type[] types = [.. new[] { typeof(World), typeof(LevelData) }.SelectMany(type => type.Assembly.GetTypes())
        .Where(type => type is { IsAbstract: false, ContainsGenericParameters: false })];

    readonly World world = new();
    readonly EngineObject[] outside = [new Sprite("picture", Texture.White, default), Texture.White, Font.Default, new SoundClip("sound", [], 1), Material.Additive];

    string IContentNames.NameOf(EngineObject thing) => outside.Contains(thing) ? thing.Name : null;
    EngineObject IContentNames.Find(Type type, string name) => Array.Find(outside, type.IsInstanceOfType);

    public static TheoryData<Type> Stored => [.. types.Where(type =>
        typeof(Component).IsAssignableFrom(type) && !typeof(Transform).IsAssignableFrom(type) || typeof(global::Engine.Record).IsAssignableFrom(type))];

    [Theory, MemberData(nameof(Stored), DisableDiscoveryEnumeration = true)]
    public void Nothing_is_lost_on_the_way(Type type)
    {
        var made = (EngineObject)StoredType.Of(type).Create();
        var asset = made is Component component ? new SceneObject("owner", new Rectangle()).Add(component).SceneObject : made;
        Fill(made, made, 0);
        var file = Freeze(asset);
        Assert.Equal(file, Freeze(Bundle.Open("bundle", file, this).Load<EngineObject>("thing")));
        if (asset is SceneObject template)
            Assert.Equal(file, Freeze(template.CopyTemplate()));
    }

    byte[] Freeze(EngineObject asset) => new Freezer(this).Add("thing", asset).Write();

    object Fill(object target, EngineObject owner, int depth)
    {
        foreach (var field in StoredType.Of(target.GetType()).Fields)
            if (depth < Deepest && Sample(field.FieldType, owner, depth + 1) is { } value)
                field.SetValue(target, value);
        return target;
    }

    object Sample(Type type, EngineObject owner, int depth)
    {
        if (type == typeof(string) || type == typeof(object))
            return "text";
        if (type == typeof(Type))
            return typeof(Sprite);
        if (type.IsEnum)
            return Enum.GetValues(type).GetValue(Enum.GetValues(type).Length - 1);
        if (type.IsPrimitive)
            return Convert.ChangeType(1, type);
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Sample(inner, owner, depth);
        if (typeof(EngineObject).IsAssignableFrom(type))
            return Array.Find([owner, (owner as Component)?.SceneObject, .. outside], type.IsInstanceOfType);
        if (type.IsArray)
            return Array.CreateInstance(type.GetElementType()!, type.GetElementType()!.IsValueType ? 2 : 0);
        if (type.IsAbstract)
            type = types.FirstOrDefault(other => type.IsAssignableFrom(other) && other.IsDefined(typeof(StoredAttribute), true));
        if (type is null)
            return null;
        var made = StoredType.Of(type).Create();
        var items = type.IsGenericType ? Array.ConvertAll(type.GenericTypeArguments, argument => Sample(argument, owner, depth + 1)) : [];
        if (made is IList list && items is [not null])
            list.Add(items[0]);
        else if (made is IDictionary map && items is [not null, _])
            map.Add(items[0], items[1]);
        return made is IEnumerable ? made : Fill(made, owner, depth);
    }
}
