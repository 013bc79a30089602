using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Serialization;
using System.Text;

namespace Game.Foundation;

/// <summary>Writes one object graph as the platform's own formatter did, byte for byte.</summary>
/// <remarks>
/// Values and strings stand where they are used. Other objects are only referred to there; they wait in a queue and follow in
/// the order in which they were met.
/// </remarks>
sealed class GraphWriter
{
    enum Record : byte
    {
        Header = 0, SameClass = 1, CoreClass = 4, Class = 5, Text = 6, Array = 7, Primitive = 8, Reference = 9, Null = 10, End = 11,
        Library = 12, FewNulls = 13, ManyNulls = 14, PrimitiveArray = 15, ObjectArray = 16, TextArray = 17,
    }

    /// <summary>What a class or an array says of its members' or elements' type.</summary>
    enum Slot : byte { Primitive = 0, Text = 1, Object = 2, CoreClass = 3, Class = 4, ObjectArray = 5, TextArray = 6, PrimitiveArray = 7 }

    static readonly GraphClass typeReference = new(
        "System.UnitySerializationHolder", GraphClass.CoreLibrary,
        ["Data", "UnityType", "AssemblyName"], [typeof(string), typeof(int), typeof(string)]);
    static readonly object ordinaryType = 4;

    readonly GraphTypes types;
    readonly MemoryStream bytes = new();
    readonly BinaryWriter output;
    readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, int> libraries = new() { [GraphClass.CoreLibrary] = 0 };
    readonly Dictionary<string, (GraphClass Class, int Id)> described = [];
    readonly Queue<(object Value, int Id)> waiting = [];
    int lastId;
    object latest;
    int latestId;
    int pendingNulls;

    GraphWriter(GraphTypes types)
    {
        this.types = types;
        // Text that is no valid Unicode must not cost the player a save: this encoding replaces what it can't write.
        output = new BinaryWriter(bytes, new UTF8Encoding(false));
    }

    public static byte[] Write(object root, GraphTypes types)
    {
        ArgumentNullException.ThrowIfNull(root);
        var writer = new GraphWriter(types);
        writer.WriteGraph(root);
        return writer.bytes.ToArray();
    }

    void WriteGraph(object root)
    {
        Begin(Record.Header);
        output.Write(IdOf(root, out _));
        output.Write(-1);
        output.Write(1);
        output.Write(0);
        waiting.Enqueue((root, lastId));
        while (waiting.TryDequeue(out var next))
        {
            switch (next.Value)
            {
                case string text: WriteText(text, next.Id); break;
                case Array array: WriteArray(array, next.Id); break;
                default: WriteObject(next.Value, next.Id); break;
            }
        }
        Begin(Record.End);
    }

    void WriteObject(object value, int id)
    {
        var (type, values) = Outline(value);
        var library = LibraryId(type);
        for (var i = 0; i < values.Length; i++)
            if (PrimitiveCode.Of(type.MemberTypes[i]) == 0)
                LibraryId(ClassOf(values[i], type.MemberTypes[i]));

        if (described.TryGetValue(type.Name, out var earlier) && earlier.Class.HasMembersOf(type))
        {
            Begin(Record.SameClass);
            output.Write(id);
            output.Write(earlier.Id);
        }
        else
        {
            Begin(library == 0 ? Record.CoreClass : Record.Class);
            output.Write(id);
            Describe(type, values);
            if (library != 0) output.Write(library);
            described.TryAdd(type.Name, (type, id));
        }

        for (var i = 0; i < values.Length; i++) WriteSlot(type.MemberTypes[i], values[i]);
    }

    void Describe(GraphClass type, object[] values)
    {
        output.Write(type.Name);
        output.Write(values.Length);
        foreach (var name in type.MemberNames) output.Write(name);
        for (var i = 0; i < values.Length; i++) output.Write((byte)SlotOf(type.MemberTypes[i], values[i]));
        for (var i = 0; i < values.Length; i++) WriteSlotType(type.MemberTypes[i], values[i]);
    }

    void WriteArray(Array array, int id)
    {
        var type = array.GetType().GetElementType();
        var elementClass = types.Of(type);
        LibraryId(elementClass);
        var slot = SlotOf(type, null);
        var record = array.Rank > 1 ? Record.Array : slot switch
        {
            Slot.Primitive => Record.PrimitiveArray,
            Slot.Text => Record.TextArray,
            Slot.Object => Record.ObjectArray,
            _ => Record.Array,
        };
        Begin(record);
        output.Write(id);
        if (record == Record.Array)
        {
            output.Write((byte)(array.Rank > 1 ? 2 : type.IsArray ? 1 : 0));
            output.Write(array.Rank);
        }
        for (var i = 0; i < array.Rank; i++) output.Write(array.GetLength(i));
        if (record == Record.Array) output.Write((byte)slot);
        if (record is Record.Array or Record.PrimitiveArray) WriteSlotType(type, null);

        if (slot == Slot.Primitive) WritePrimitives(array, type);
        else WriteElements(array, type);
    }

    void WriteElements(Array array, Type type)
    {
        foreach (var element in array)
        {
            if (element is null) pendingNulls++;
            else WriteSlot(type, element);
        }
        WritePendingNulls();
    }

    void WritePrimitives(Array array, Type type)
    {
        if (type == typeof(char) || type == typeof(decimal))
        {
            foreach (var element in array) WritePrimitive(element);
            return;
        }
        ref var start = ref MemoryMarshal.GetArrayDataReference(array);
        var length = type.IsPrimitive ? Buffer.ByteLength(array) : array.Length * sizeof(long);
        output.Write(MemoryMarshal.CreateReadOnlySpan(ref start, length));
    }

    // What stands in a member or an element: the value itself, or a reference to an object that follows later.
    void WriteSlot(Type declared, object value)
    {
        if (value is null)
        {
            Begin(Record.Null);
            return;
        }
        if (PrimitiveCode.Of(declared) != 0)
        {
            WritePrimitive(value);
            return;
        }
        if (PrimitiveCode.Of(value.GetType()) is not 0 and var code)
        {
            Begin(Record.Primitive);
            output.Write(code);
            WritePrimitive(value);
            return;
        }
        if (value is ValueType && declared != typeof(object))
        {
            WriteObject(value, -++lastId);
            return;
        }

        var id = IdOf(value, out var isNew);
        if (isNew && value is string text)
        {
            WriteText(text, id);
            return;
        }
        if (isNew) waiting.Enqueue((value, id));
        Begin(Record.Reference);
        output.Write(id);
    }

    void WriteText(string text, int id)
    {
        Begin(Record.Text);
        output.Write(id);
        output.Write(text);
    }

    void WritePrimitive(object value)
    {
        switch (value)
        {
            case bool flag: output.Write(flag); break;
            case byte number: output.Write(number); break;
            case sbyte number: output.Write(number); break;
            case char letter: output.Write(letter); break;
            case short number: output.Write(number); break;
            case ushort number: output.Write(number); break;
            case int number: output.Write(number); break;
            case uint number: output.Write(number); break;
            case long number: output.Write(number); break;
            case ulong number: output.Write(number); break;
            case float number: output.Write(number); break;
            case double number: output.Write(number); break;
            case decimal number: output.Write(number.ToString(CultureInfo.InvariantCulture)); break;
            case TimeSpan time: output.Write(time.Ticks); break;
            case DateTime date: output.Write(Unsafe.BitCast<DateTime, long>(date)); break;
        }
    }

    Slot SlotOf(Type declared, object value)
    {
        if (PrimitiveCode.Of(declared) != 0) return Slot.Primitive;
        if (declared == typeof(string)) return Slot.Text;
        if (declared == typeof(object) && value is not (ISerializable or Type)) return Slot.Object;
        if (declared == typeof(object[])) return Slot.ObjectArray;
        if (declared == typeof(string[])) return Slot.TextArray;
        if (declared.IsSZArray && declared.GetElementType().IsPrimitive) return Slot.PrimitiveArray;
        return LibraryId(ClassOf(value, declared)) == 0 ? Slot.CoreClass : Slot.Class;
    }

    void WriteSlotType(Type declared, object value)
    {
        switch (SlotOf(declared, value))
        {
            case Slot.Primitive:
                output.Write(PrimitiveCode.Of(declared));
                break;
            case Slot.PrimitiveArray:
                output.Write(PrimitiveCode.Of(declared.GetElementType()));
                break;
            case Slot.CoreClass:
                output.Write(ClassOf(value, declared).Name);
                break;
            case Slot.Class:
                var type = ClassOf(value, declared);
                output.Write(type.Name);
                output.Write(LibraryId(type));
                break;
        }
    }

    // A value decides itself which class it belongs to; an empty slot goes by its declaration.
    GraphClass ClassOf(object value, Type declared) => value switch
    {
        null => types.Of(declared),
        Type => typeReference,
        _ when IsStandardComparer(value) => types.Of(InfoOf(value).ObjectType),
        _ => types.Of(value.GetType()),
    };

    (GraphClass Class, object[] Values) Outline(object value)
    {
        if (value is Type named)
        {
            if (!types.Contains(named)) throw NotStored(named);
            return (typeReference, [GraphClass.NameOf(named), ordinaryType, GraphClass.LibraryOf(named)]);
        }

        if (value is ISerializable and IDictionary || IsStandardComparer(value))
        {
            var info = InfoOf(value);
            var names = new string[info.MemberCount];
            var memberTypes = new Type[info.MemberCount];
            var values = new object[info.MemberCount];
            var count = 0;
            foreach (var entry in info)
            {
                (names[count], memberTypes[count], values[count]) = (entry.Name, entry.ObjectType, entry.Value);
                count++;
            }
            return (types.Of(info.ObjectType) with { MemberNames = names, MemberTypes = memberTypes }, values);
        }

        var type = value.GetType();
        if (!types.Contains(type)) throw NotStored(type);
        var own = types.Of(type);
        return (own, own.ValuesOf(value));
    }

    // Every map names how it compares its keys. Nothing but the usual way can be read again.
    static bool IsStandardComparer(object value) =>
        value is IEqualityComparer && value.GetType() is { BaseType: { IsConstructedGenericType: true } parent } type
        && parent.GetGenericTypeDefinition() == typeof(EqualityComparer<>) && type.Assembly == typeof(object).Assembly;

#pragma warning disable SYSLIB0050 // Only the maps themselves know their stored members.
    static SerializationInfo InfoOf(object value)
    {
        var info = new SerializationInfo(value.GetType(), new FormatterConverter());
        (value as ISerializable)?.GetObjectData(info, default);
        return info;
    }
#pragma warning restore SYSLIB0050

    static SerializationException NotStored(Type type) =>
        new($"{type} can't be stored: it isn't marked [Serializable], or a part of it isn't.");

    // As the platform's formatter counted: a second mention spends a number, too, unless it follows at once.
    int IdOf(object value, out bool isNew)
    {
        isNew = false;
        if (ReferenceEquals(value, latest)) return latestId;
        lastId++;
        isNew = !ids.TryGetValue(value, out var id);
        if (isNew) ids.Add(value, id = lastId);
        latest = value;
        return latestId = id;
    }

    int LibraryId(GraphClass type)
    {
        if (libraries.TryGetValue(type.Library, out var id)) return id;
        id = ++lastId;
        latest = null;
        libraries.Add(type.Library, id);
        Begin(Record.Library);
        output.Write(id);
        output.Write(type.Library);
        return id;
    }

    void Begin(Record record)
    {
        WritePendingNulls();
        output.Write((byte)record);
    }

    void WritePendingNulls()
    {
        var count = pendingNulls;
        pendingNulls = 0;
        switch (count)
        {
            case 0: return;
            case 1: output.Write((byte)Record.Null); return;
            case < 256: output.Write((byte)Record.FewNulls); output.Write((byte)count); return;
            default: output.Write((byte)Record.ManyNulls); output.Write(count); return;
        }
    }
}
