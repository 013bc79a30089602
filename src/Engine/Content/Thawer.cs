/*
 * Turns the frozen bytes of one bundle root back into live objects. Body picks the way by the
 * root's type: a scene object gets its whole tree built empty and then filled, a type with an
 * asset format is read by that, and anything else is created and filled field by field. Fields
 * reads the members of one object, and references among them come back through Object, which may
 * thaw another root or descend into Fields again. The reader only moves forward, so the order of
 * reads must match the order in the data.
 */
using System.Reflection;

namespace Engine;

/// <summary>Reads the body of one root object of a bundle.</summary>
public sealed class Thawer
{
    /// <summary>How far objects may lie inside each other, in one root or through many. Real content stays far below.</summary>
    const int MaxDepth = 200;

    /// <summary>
    /// Shared by all thawers on a thread, so roots that thaw one another count towards one limit.
    /// </summary>
    [ThreadStatic] static int depth;

    readonly Bundle bundle;
    readonly Bundle.Root root;
    /// <summary>
    /// Plain objects of reference type, in the order in which their reading began; Link.Again names
    /// them by index.
    /// </summary>
    readonly List<object> seen = [];
    object? owner;

    /// <summary>The stored field that is being read; for messages.</summary>
    internal int FieldIndex;

    internal Thawer(Bundle bundle, Bundle.Root root, StoredReader reader)
    {
        this.bundle = bundle;
        this.root = root;
        In = reader;
    }

    internal StoredReader In { get; }

    internal EngineObject Body()
    {
        if (root.Type == typeof(SceneObject))
            return Template();
        if (AssetFormat.Of(root.Type) is { } format)
            return Place(format.Read(this));
        // Placed before its fields are read, so that a field can already link to the asset by its
        // index.
        var asset = Place((EngineObject)StoredType.Of(root.Type).Create());
        asset.Name = root.Name;
        Fields(asset, root.Type);
        (asset as Record)?.OnLoaded();
        return asset;
    }

    SceneObject Template()
    {
        var template = Outline();
        foreach (var part in root.Parts.ToArray())
            if (part is Component component)
                Fields(component, component.GetType());
        return template;
    }

    // First all objects and components stand, empty: fields may point in any direction.
    SceneObject Outline()
    {
        using var deeper = new Descent();
        var name = In.Text();
        var active = In.Raw<bool>();
        var survives = In.Raw<bool>();
        // The object's slot is taken before its components and children exist, because links count
        // parts in this order. An object with two components and a child fills 0, 1 and 2, and the
        // child gets 3.
        var place = root.Parts.Count;
        root.Parts.Add(null!);
        var components = new Component[In.Items()];
        for (var i = 0; i < components.Length; i++)
            components[i] = Place(Make<Component>(bundle.TypeAt(In.Count())));
        // The scene object is constructed around its Transform, so that must come first; the
        // others are added after it.
        if (components is not [Transform transform, ..])
            throw StoredReader.Damaged();
        var part = new SceneObject(name, transform) { Active = active, SurvivesScenes = survives };
        root.Parts[place] = part;
        foreach (var component in components.AsSpan(1))
            part.Add(component);
        for (var children = In.Items(); children > 0; children--)
            part.AddChild(Outline());
        return part;
    }

    static T Make<T>(Type type) where T : class =>
        StoredType.Of(type).Create() as T ?? throw new ContentException($"{type} stands where a {typeof(T).Name} belongs");

    T Place<T>(T thing) where T : EngineObject
    {
        root.Parts.Add(thing);
        return thing;
    }

    internal void Fields(object target, Type type)
    {
        using var deeper = new Descent();
        // Kept because a nested object overwrites both. FieldIndex is also the loop counter in
        // Read: if field 2 holds an object with five fields, it must be 2 again afterwards, or the
        // outer loop would skip fields.
        var outer = (owner, FieldIndex);
        owner = target;
        try
        {
            if (bundle.FieldsOf(type) is not { } fields)
                StoredType.Of(type).Read(target, this);
            else
                Read(target, fields);
            (target as IStoredCallbacks)?.AfterLoaded();
        }
        catch (Exception exception) when (exception is not ContentException { InnerException: not null })
        {
            // Adds the place to the message. A ContentException that already has an inner one
            // passes unchanged, so the calls further out don't wrap it again.
            throw new ContentException($"{Where}: {exception.Message}", exception);
        }
        (owner, FieldIndex) = outer;
    }

    internal void Read(object target, IReadOnlyList<FieldInfo> fields)
    {
        for (FieldIndex = 0; FieldIndex < fields.Count; FieldIndex++)
            fields[FieldIndex].SetValue(target, ValueFormat.Of(fields[FieldIndex].FieldType).ReadBoxed(this));
    }

    /// <summary>Object path, type and field that are being read.</summary>
    string Where
    {
        get
        {
            var path = root.Name;
            if (owner is Component { SceneObject: { } part })
                for (path = part.Name; part.Parent is { } parent; part = parent)
                    path = $"{parent.Name}/{path}";
            var type = owner?.GetType() ?? root.Type;
            var fields = bundle.FieldsOf(type) ?? StoredType.Of(type).Fields;
            return $"{bundle.Name}: {path}, {type.Name}.{(FieldIndex < fields.Count ? fields[FieldIndex].Name : "?")}";
        }
    }

    internal object? Object(Type declared)
    {
        var link = (Link)In.Count();
        switch (link)
        {
            case Link.Missing:
                return null;
            case Link.Outside:
                var (type, name) = bundle.LinkAt(In.Count());
                var found = bundle.Outside?.Find(StoredTypes.Find(type), name);
                // A missing outside object is logged and read as null; loading goes on.
                if (found is null)
                    EngineLog.Error($"{Where}: there is no {type} named \"{name}\"");
                return found;
            case Link.OwnRoot:
                return At(root, In.Count());
            case Link.OtherRoot:
                var other = bundle.RootAt(In.Count());
                // The other root must be thawed before its parts can be looked up by index.
                bundle.Thaw(other);
                return At(other, In.Count());
            case Link.Again:
                return In.Count() is var id && id < seen.Count ? seen[id] : throw StoredReader.Damaged();
            case Link.Plain:
                return Plain(declared);
            default:
                throw StoredReader.Damaged();
        }
    }

    static EngineObject At(Bundle.Root root, int index) =>
        index < root.Parts.Count ? root.Parts[index] : throw StoredReader.Damaged();

    object Plain(Type declared)
    {
        // 0 stands for the declared type, and higher numbers are shifted by one: 3 means the
        // bundle's type 2.
        var type = In.Count() is > 0 and var index ? bundle.TypeAt(index - 1) : declared;
        var place = seen.Count;
        // Holds the index while nested values are read, since these add entries of their own.
        if (!type.IsValueType)
            seen.Add(null!);
        if (!Freezer.IsRecord(type))
        {
            var value = ValueFormat.Of(type).ReadBoxed(this)!;
            if (!type.IsValueType)
                seen[place] = value;
            return value;
        }
        if (type.IsAbstract)
            throw new ContentException($"{type} can't be made: it is abstract");
        var made = StoredType.Of(type).Create();
        // Entered before its fields are read, so that objects inside can link back to it.
        seen[place] = made;
        Fields(made, type);
        return made;
    }

    /// <summary>Reads a reference to an engine object; null when it is missing.</summary>
    public T? Reference<T>() where T : EngineObject => Object(typeof(T)) as T;

    readonly ref struct Descent
    {
        /// <summary>
        /// The 201st level throws before depth changes, so the missing Dispose leaves the count
        /// right.
        /// </summary>
        public Descent() => depth = depth < MaxDepth ? depth + 1 : throw new ContentException($"objects lie more than {MaxDepth} deep inside each other");

        public void Dispose() => depth--;
    }
}
