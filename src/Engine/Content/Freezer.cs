/*
 * Packs engine objects into one block of bytes: a head with types, links and roots, then a body
 * for each root. Add places a named root and its parts; Write then goes through the roots, and
 * each reference met on the way becomes a place in the bundle, a link to an outside name, or a new
 * unnamed root that the same loop reaches later. Types and links are collected while bodies are
 * written, which is why the head is put together last. The current root, its writer and the text
 * for error messages are shared state, so one freezer can't write two roots at once.
 */
using System.Reflection;

namespace Engine;

/// <summary>What a reference in frozen content can stand for.</summary>
enum Link { Missing, Outside, OwnRoot, OtherRoot, Again, Plain }

/// <summary>Gives lasting names to objects that content refers to without holding them, such as built-in pictures.</summary>
public interface IContentNames
{
    /// <summary>
    /// Null means that the object has no outside name; Freezer then takes it into the bundle
    /// itself.
    /// </summary>
    string? NameOf(EngineObject thing);
    EngineObject? Find(Type type, string name);
}

/// <summary>Writes named engine objects, and all that they refer to, as one bundle.</summary>
public sealed class Freezer(IContentNames? outside = null)
{
    readonly List<(string Name, EngineObject Asset, bool IsNamed)> roots = [];
    /// <summary>
    /// Root is an index into the roots, Index the object's number within that root, where 0 is the
    /// root itself.
    /// </summary>
    readonly Dictionary<EngineObject, (int Root, int Index)> places = [];
    readonly List<(string Type, string Name)> links = [];
    readonly Dictionary<EngineObject, int> linkOf = [];
    readonly List<Type> types = [];
    /// <summary>
    /// Plain objects already met in the current root, compared by reference and numbered from 0 in
    /// the order in which they turn up.
    /// </summary>
    readonly Dictionary<object, int> seen = new(ReferenceEqualityComparer.Instance);
    int root;
    string where = "";

    /// <summary>
    /// Replaced for every root, so whoever writes must ask for it anew and not hold on to an
    /// earlier one.
    /// </summary>
    internal StoredWriter Out { get; private set; } = new();

    public Freezer Add(string name, EngineObject asset)
    {
        if (places.ContainsKey(asset))
            throw new ContentException($"{asset} is already part of the bundle");
        // Only named roots must differ; those that were brought in by a reference may share a
        // name.
        if (roots.Exists(other => other.IsNamed && other.Name == name))
            throw new ContentException($"the bundle has two objects named \"{name}\"");
        AddRoot(name, asset, isNamed: true);
        return this;
    }

    public byte[] Write()
    {
        var bodies = new StoredWriter();
        var sizes = new List<int>();
        // The count is read anew in each round, because Reference may add roots while a body is
        // written. The loop ends when no body brings in another.
        for (root = 0; root < roots.Count; root++)
        {
            Out = new StoredWriter();
            // The numbers hold within one root, so a plain object that two roots share is written
            // out in both.
            seen.Clear();
            where = roots[root].Name;
            Body(roots[root].Asset);
            sizes.Add(Out.Length);
            bodies.Bytes(Out.Written);
        }

        var head = new StoredWriter();
        head.Count(types.Count);
        foreach (var type in types)
        {
            head.Text(StoredTypes.LabelOf(type));
            var fields = FieldsOf(type);
            head.Count(fields.Count);
            foreach (var field in fields)
            {
                head.Text(field.Name);
                head.Text(StoredTypes.LabelOf(field.FieldType));
            }
        }
        head.Count(links.Count);
        foreach (var (type, name) in links)
        {
            head.Text(type);
            head.Text(name);
        }
        head.Count(roots.Count);
        for (var i = 0; i < roots.Count; i++)
        {
            head.Text(roots[i].Name);
            head.Raw(roots[i].IsNamed);
            // AddRoot has already entered this type, so the lookup adds nothing to the type list,
            // which is written by now.
            head.Count(TypeIndex(roots[i].Asset.GetType()));
            head.Count(sizes[i]);
        }
        head.Bytes(bodies.Written);
        return BundleFile.Seal(head.Written);
    }

    void AddRoot(string name, EngineObject asset, bool isNamed)
    {
        var index = 0;
        if (asset is SceneObject template)
            Place(template, ref index);
        else
            places.Add(asset, (roots.Count, 0));
        TypeIndex(asset.GetType());
        roots.Add((name, asset, isNamed));
    }

    /// <summary>
    /// Numbers a part, then its components, then each child in the same way. A root with two
    /// components and one child with one component gives 0 for the root, 1 and 2 for its
    /// components, 3 for the child and 4 for the child's component.
    /// </summary>
    void Place(SceneObject part, ref int index)
    {
        places.Add(part, (roots.Count, index++));
        foreach (var component in part.ComponentList)
            places.Add(component, (roots.Count, index++));
        foreach (var child in part.ChildList)
            Place(child, ref index);
    }

    void Body(EngineObject asset)
    {
        if (asset is SceneObject template)
        {
            Outline(template);
            Parts(template, template.Name);
        }
        else if (AssetFormat.Of(asset.GetType()) is { } format)
            format.Write(this, asset);
        else
            Fields(asset);
    }

    /// <summary>
    /// Goes through the tree in the same order as Place, so that the numbers in references can be
    /// matched to the parts. It holds only names, flags and component types; Parts adds the field
    /// values after the whole tree stands.
    /// </summary>
    void Outline(SceneObject part)
    {
        Out.Text(part.Name);
        Out.Raw(part.Active);
        Out.Raw(part.SurvivesScenes);
        Out.Count(part.ComponentList.Count);
        foreach (var component in part.ComponentList)
            Out.Count(TypeIndex(component.GetType()));
        Out.Count(part.ChildList.Count);
        foreach (var child in part.ChildList)
            Outline(child);
    }

    void Parts(SceneObject part, string path)
    {
        foreach (var component in part.ComponentList)
        {
            where = $"{roots[root].Name}: {path}, {component.GetType().Name}";
            Fields(component);
        }
        foreach (var child in part.ChildList)
            Parts(child, $"{path}/{child.Name}");
    }

    internal void Fields(object owner)
    {
        (owner as IStoredCallbacks)?.BeforeStored();
        // An object of exactly its field's declared type is written with 0 in place of a type
        // index. Entering the type here still gets its field list into the head, which matters
        // because the body holds values without field names.
        TypeIndex(owner.GetType());
        foreach (var field in StoredType.Of(owner.GetType()).Fields)
            try
            {
                ValueFormat.Of(field.FieldType).WriteBoxed(this, field.GetValue(owner));
            }
            catch (Exception exception) when (exception is not ContentException { InnerException: not null })
            {
                // The innermost field adds the place and wraps the cause. Outer calls see a
                // ContentException with an inner one and let it pass, so the place is named once,
                // as in "door: door/handle, Lock.key: ...".
                throw new ContentException($"{where}.{field.Name}: {exception.Message}", exception);
            }
    }

    /// <summary>A reference to an engine object: within this bundle, or by its name outside.</summary>
    public void Reference(EngineObject? thing)
    {
        if (thing == null)
            Out.Count((int)Link.Missing);
        else if (places.TryGetValue(thing, out var place))
            Place(place);
        else if (outside?.NameOf(thing) is { } name)
        {
            // Each outside object gets one link, and later references to it repeat only its index.
            if (!linkOf.TryGetValue(thing, out var link))
            {
                link = links.Count;
                linkOf.Add(thing, link);
                links.Add((StoredTypes.NameOf(thing.GetType()), name));
            }
            Out.Count((int)Link.Outside);
            Out.Count(link);
        }
        else
        {
            // A part brings the whole tree that it belongs to.
            var whole = thing is Component part ? part.SceneObject.Root : (thing as SceneObject)?.Root ?? thing;
            // Adding the root gives all parts of its tree a place, which the next line needs. Its
            // body is left to the loop in Write.
            AddRoot(whole.Name, whole, isNamed: false);
            Place(places[thing]);
        }
    }

    void Place((int Root, int Index) place)
    {
        // The root's number is written only when it differs from the current one. Place (2, 5)
        // gives OwnRoot and 5 while root 2 is written, but OtherRoot, 2 and 5 from elsewhere.
        Out.Count((int)(place.Root == root ? Link.OwnRoot : Link.OtherRoot));
        if (place.Root != root)
            Out.Count(place.Root);
        Out.Count(place.Index);
    }

    internal void Object(object? value, Type declared)
    {
        if (value is null or EngineObject)
            Reference(value as EngineObject);
        else if (seen.TryGetValue(value, out var id))
        {
            Out.Count((int)Link.Again);
            Out.Count(id);
        }
        else
        {
            var type = value.GetType();
            // Entered before its fields are written, so that a circle ends in Again. Structs have
            // no identity and take no number.
            if (!type.IsValueType)
                seen.Add(value, seen.Count);
            Out.Count((int)Link.Plain);
            // A class that the field names itself needs no permission; any other must be on the list.
            if (type == declared)
                Out.Count(0);
            else
            {
                StoredTypes.NameOf(type);
                // Shifted by one because 0 stands for the declared type: index 3 is written as 4.
                Out.Count(TypeIndex(type) + 1);
            }
            if (IsRecord(type))
                Fields(value);
            else
                ValueFormat.Of(type).WriteBoxed(this, value);
        }
    }

    int TypeIndex(Type type)
    {
        var index = types.IndexOf(type);
        if (index >= 0)
            return index;
        types.Add(type);
        return types.Count - 1;
    }

    /// <summary>Whether a plain value is written field by field.</summary>
    internal static bool IsRecord(Type type)
    {
        if (type.IsValueType)
            return false;
        var format = ValueFormat.Of(type).GetType();
        return format.IsConstructedGenericType && format.GetGenericTypeDefinition() == typeof(ObjectFormat<>);
    }

    /// <summary>
    /// Empty for types that an AssetFormat writes and for SceneObject, which Outline writes by
    /// hand: their bodies don't follow a list of fields.
    /// </summary>
    static IReadOnlyList<FieldInfo> FieldsOf(Type type) =>
        AssetFormat.Of(type) is null && (IsRecord(type) || type.IsValueType) && type != typeof(SceneObject) ? StoredType.Of(type).Fields : [];
}

/// <summary>For objects that keep something in another form than their stored fields.</summary>
public interface IStoredCallbacks
{
    /// <summary>
    /// Called on the original right before its fields are read, for a bundle as well as for a copy
    /// made in play.
    /// </summary>
    void BeforeStored();

    /// <summary>After a copy was made too. Scenes are read on another thread: what is shared needs care.</summary>
    void AfterLoaded();
}
