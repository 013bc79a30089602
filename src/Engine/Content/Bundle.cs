using System.Reflection;

namespace Engine;

/// <summary>
/// A file of named engine objects. Each is read when it is first asked for, with what it refers to, and is then
/// shared by all who ask.
/// </summary>
public sealed class Bundle : EngineObject, IContentSource
{
    /// <summary>One object of the bundle; a template with all objects and components in it.</summary>
    internal sealed class Root(string name, bool isNamed, Type type, int start, int size)
    {
        public readonly string Name = name;
        public readonly bool IsNamed = isNamed;
        public readonly Type Type = type;
        public readonly int Start = start;
        public readonly int Size = size;
        public readonly List<EngineObject> Parts = [];
        public EngineObject? Asset;
        public bool IsBegun;

        public void Forget()
        {
            Asset = null;
            IsBegun = false;
            Parts.Clear();
        }
    }

    // Scenes are read on another thread, and bundles refer to each other.
    static readonly Lock reading = new();

    readonly ReadOnlyMemory<byte> content;
    readonly (string Name, (string Name, string Type)[] Fields)[] types;
    readonly (string Type, string Name)[] links;
    readonly Root[] roots;
    readonly Dictionary<Type, FieldInfo[]?> fieldsOf = [];

    Bundle(string name, ReadOnlyMemory<byte> content, IContentNames? outside)
    {
        Name = name;
        Outside = outside;
        var reader = new StoredReader(content);
        types = new (string, (string, string)[])[reader.Items()];
        for (var i = 0; i < types.Length; i++)
        {
            types[i].Name = reader.Text();
            types[i].Fields = new (string, string)[reader.Items()];
            for (var field = 0; field < types[i].Fields.Length; field++)
                types[i].Fields[field] = (reader.Text(), reader.Text());
        }
        links = new (string, string)[reader.Items()];
        for (var i = 0; i < links.Length; i++)
            links[i] = (reader.Text(), reader.Text());
        roots = new Root[reader.Items()];
        var start = 0;
        for (var i = 0; i < roots.Length; i++)
        {
            roots[i] = new Root(reader.Text(), reader.Raw<bool>(), TypeAt(reader.Count()), start, reader.Count());
            start += roots[i].Size;
        }
        if (start != reader.Left)
            throw StoredReader.Damaged();
        this.content = content[reader.Position..];
    }

    internal IContentNames? Outside { get; }

    public IEnumerable<string> Names => roots.Where(root => root.IsNamed).Select(root => root.Name);

    /// <summary>The names of all that it refers to without holding it.</summary>
    public IEnumerable<string> Links => links.Select(link => link.Name);

    public static Bundle Open(string path, IContentNames? outside = null) =>
        Open(Path.GetFileName(path), File.ReadAllBytes(path), outside);

    public static Bundle Open(string name, byte[] file, IContentNames? outside = null) =>
        new(name, BundleFile.Open(file, name), outside);

    /// <summary>Null, and a line in the log, when the file can't be opened. Takes any thread: a routine can wait for <c>Task.Run(() => Bundle.TryOpen(path))</c>.</summary>
    public static Bundle? TryOpen(string path, IContentNames? outside = null)
    {
        try
        {
            return Open(path, outside);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ContentException)
        {
            EngineLog.Exception(exception, $"{path} can't be opened");
            return null;
        }
    }

    /// <summary>Works out how the types in it are read, which else the first object of each type has to wait for. Makes no object.</summary>
    public void PrepareTypes()
    {
        foreach (var (name, _) in types.Where(type => !type.Name.StartsWith('~')))
            foreach (var field in StoredType.Of(StoredTypes.Find(name)).Fields)
                ValueFormat.Of(field.FieldType);
    }

    /// <summary>Whether there is an object of that name; a file name with an extension counts too, with or without its folders.</summary>
    public bool Contains(string name) => Find(name) is not null;

    /// <summary>The named object, or null when there is none or it is of another type.</summary>
    public T? Load<T>(string name) where T : class => Load(typeof(T), name) as T;

    public EngineObject? Load(Type type, string name) => Find(name) is { } root ? Resources.As(type, Thaw(root)) : null;

    /// <summary>Every named object of that type, in the order of the file.</summary>
    public List<T> LoadAll<T>() where T : class => [.. LoadAll(typeof(T), "").OfType<T>()];

    public IEnumerable<EngineObject> LoadAll(Type type, string path)
    {
        foreach (var root in roots)
            if (IsAskedFor(root) && Resources.As(type, Thaw(root)) is { } asset)
                yield return asset;

        // A component is found on its object.
        bool IsAskedFor(Root root) => root.IsNamed && !IsDestroyed && Resources.IsWithin(root.Name, path)
            && (type.IsAssignableFrom(root.Type) || root.Type == typeof(SceneObject));
    }

    /// <summary>Forgets a loaded object; the next request reads a new one.</summary>
    public void Unload(EngineObject asset)
    {
        if (Array.Find(roots, root => root.Asset is not null && ReferenceEquals(root.Asset, asset)) is { } root)
            root.Forget();
    }

    /// <summary>Closes the bundle. Objects taken from it stay usable, or are destroyed with it.</summary>
    public void Unload(bool withObjects)
    {
        if (withObjects)
            foreach (var root in roots)
                root.Asset?.DestroyNow();
        DestroyNow();
    }

    Root? Find(string name)
    {
        if (IsDestroyed)
            return null;
        if (Named(name) is { } root)
            return root;
        if (!Path.HasExtension(name))
            return null;
        return Named(name[..name.LastIndexOf('.')]) ?? Named(Path.GetFileNameWithoutExtension(name));
    }

    Root? Named(string name) => Array.Find(roots, root => root.IsNamed && root.Name == name);

    internal EngineObject? Thaw(Root root)
    {
        lock (reading)
            return ThawAlone(root);
    }

    EngineObject? ThawAlone(Root root)
    {
        // Destroyed by its user: the next one gets a new object.
        if (root.Asset is { IsDestroyed: true })
            root.Forget();
        if (root.IsBegun)
            return root.Asset;
        root.IsBegun = true;
        try
        {
            return root.Asset = new Thawer(this, root, new StoredReader(content.Slice(root.Start, root.Size))).Body();
        }
        catch (Exception exception)
        {
            root.Forget();
            throw exception as ContentException ?? new ContentException($"{Name}: {root.Name} can't be read: {exception.Message}", exception);
        }
    }

    internal Root RootAt(int index) => index < roots.Length ? roots[index] : throw StoredReader.Damaged();

    internal (string Type, string Name) LinkAt(int index) => index < links.Length ? links[index] : throw StoredReader.Damaged();

    internal Type TypeAt(int index) => StoredTypes.Find(index < types.Length ? types[index].Name : throw StoredReader.Damaged());

    /// <summary>The fields that the file holds for a type, when they are not just those that the type has now.</summary>
    internal FieldInfo[]? FieldsOf(Type type)
    {
        if (fieldsOf.TryGetValue(type, out var fields))
            return fields;
        var label = StoredTypes.LabelOf(type);
        var stored = Array.Find(types, entry => entry.Name == label).Fields ?? throw StoredReader.Damaged();
        var own = StoredType.Of(type).Fields;
        fields = Array.ConvertAll(stored, FieldFor);
        return fieldsOf[type] = fields.SequenceEqual(own) ? null : fields;

        FieldInfo FieldFor((string Name, string Type) entry) =>
            own.FirstOrDefault(field => field.Name == entry.Name && StoredTypes.LabelOf(field.FieldType) == entry.Type)
            ?? throw new ContentException($"{type} has no field {entry.Name} of type {entry.Type}");
    }
}
