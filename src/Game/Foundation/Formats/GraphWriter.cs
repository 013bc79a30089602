/*
 * Turns one object and all it refers to into a byte array made of records that each open with a
 * Record byte. Write borrows the thread's writer, WriteGraph queues the root, and what leaves the
 * queue goes to WriteText, WriteArray or WriteObject, whose WriteSlot calls write values in place
 * and queue newly met objects. Objects, inline structs and libraries draw their numbers from the
 * one counter lastId, so the order of calls shapes the bytes. LibraryId may write a record itself,
 * and so has to run for a class before the record that mentions it begins.
 */
using System;
using System.Collections.Generic;
using System.IO;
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

    enum ArrayShape : byte { Row = 0, RowOfArrays = 1, Grid = 2 }

    enum SlotKind : byte { Primitive = 0, Text = 1, Object = 2, CoreClass = 3, Class = 4, ObjectArray = 5, TextArray = 6, PrimitiveArray = 7 }

    /// <summary>What a class says of a member, and an array of its elements.</summary>
    readonly record struct Slot(SlotKind Kind, byte Primitive = 0, GraphClass Class = null);

    /// <summary>Saves come often, and its buffers are large.</summary>
    [ThreadStatic] static GraphWriter reused;

    readonly MemoryStream bytes = new();
    readonly BinaryWriter output;
    /// <summary>
    /// Compared by reference, so two equal objects, or equal strings in separate instances, get an
    /// id each.
    /// </summary>
    readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);

    // Names of classes and libraries are interned.
    readonly Dictionary<string, int> libraries = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// For each class name, the first description written and the id of the object that carried it;
    /// SameClass records point back to that id.
    /// </summary>
    readonly Dictionary<string, (GraphClass Class, int Id)> described = new(ReferenceEqualityComparer.Instance);

    readonly Queue<(object Value, int Id)> waiting = [];
    GraphTypes types;
    int lastId;
    object latest;
    int latestId;
    /// <summary>
    /// Nulls met in an array but not written yet. Begin puts them ahead of the next record,
    /// WriteElements after the last element.
    /// </summary>
    int pendingNulls;

    GraphWriter()
    {
        // Text that is no valid Unicode must not cost the player a save: this encoding replaces what it can't write.
        output = new BinaryWriter(bytes, new UTF8Encoding(false));
    }

    /// <exception cref="SerializationException">Something in the graph is of a type that can't be stored.</exception>
    public static byte[] Write(object root, GraphTypes types)
    {
        ArgumentNullException.ThrowIfNull(root);
        var writer = reused ??= new GraphWriter();
        writer.types = types;
        // With id 0 given from the start, LibraryId finds the core library and writes no record
        // for it; 0 is also how core classes are told from others.
        writer.libraries.Add(GraphClass.CoreLibrary, 0);
        try
        {
            writer.WriteGraph(root);
            return writer.bytes.ToArray();
        }
        finally
        {
            // Needed after a failure too: leftover bytes and ids would enter the next save on this
            // thread, and adding the core library twice would throw.
            writer.Clear();
        }
    }

    void Clear()
    {
        // Also moves the position back to the start, while the buffer keeps its capacity.
        bytes.SetLength(0);
        ids.Clear();
        libraries.Clear();
        described.Clear();
        waiting.Clear();
        lastId = 0;
        latest = null;
        latestId = 0;
        pendingNulls = 0;
    }

    void WriteGraph(object root)
    {
        // The counter stands at 0, so the root gets id 1.
        var rootId = IdOf(root, out _);
        Begin(Record.Header);
        output.Write(rootId);
        output.Write(-1);
        output.Write(1);
        output.Write(0);
        waiting.Enqueue((root, rootId));
        while (waiting.TryDequeue(out var next))
        {
            switch (next.Value)
            {
                // Only the root can be a string here, since WriteSlot writes all others in place.
                case string text:
                    WriteText(text, next.Id);
                    break;
                case Array array:
                    WriteArray(array, next.Id);
                    break;
                default:
                    WriteObject(next.Value, next.Id);
                    break;
            }
        }
        Begin(Record.End);
    }

    void WriteObject(object value, int id)
    {
        var (type, values) = GraphContent.Of(value, types);
        // The libraries of the class and of its members are settled before the object's own record
        // begins; the calls made within WriteDescription then only look ids up.
        var libraryId = LibraryId(type);
        for (var i = 0; i < values.Length; i++)
            if (!Primitives.Contains(type.Members[i].Type))
                LibraryId(GraphContent.ClassOf(values[i], type.Members[i].Type, types));

        // The same name with other members is described in full again, and TryAdd below keeps the
        // first description.
        if (described.TryGetValue(type.Name, out var earlier) && earlier.Class.HasMembersOf(type))
        {
            Begin(Record.SameClass);
            output.Write(id);
            output.Write(earlier.Id);
        }
        else
        {
            Begin(libraryId == 0 ? Record.CoreClass : Record.Class);
            output.Write(id);
            WriteDescription(type, values);
            if (libraryId != 0)
                output.Write(libraryId);
            described.TryAdd(type.Name, (type, id));
        }

        for (var i = 0; i < values.Length; i++)
            WriteSlot(type.Members[i].Type, values[i]);
    }

    void WriteDescription(GraphClass type, object[] values)
    {
        output.Write(type.Name);
        output.Write(values.Length);
        foreach (var member in type.Members)
            output.Write(member.Name);

        var slots = new Slot[values.Length];
        for (var i = 0; i < slots.Length; i++)
            slots[i] = SlotOf(type.Members[i].Type, values[i]);
        // All kinds come before all details. For an int and a string member that is 0, 1 and then
        // the single code 8, as a string has no detail.
        foreach (var slot in slots)
            output.Write((byte)slot.Kind);
        foreach (var slot in slots)
            WriteDetails(slot);
    }

    /// <summary>
    /// An int[3] becomes a PrimitiveArray record with id, length 3, code 8 and the values. An
    /// int[2,3] becomes an Array record with id, shape 2, rank 2, lengths 2 and 3, kind 0, code 8
    /// and six bare values.
    /// </summary>
    void WriteArray(Array array, int id)
    {
        var type = array.GetType().GetElementType();
        LibraryId(types.ListedClassOf(type));
        var slot = SlotOf(type, null);
        // Rank is tested first because the three short records carry neither shape nor rank.
        var record = slot.Kind switch
        {
            _ when array.Rank > 1 => Record.Array,
            SlotKind.Primitive => Record.PrimitiveArray,
            SlotKind.Text => Record.TextArray,
            SlotKind.Object => Record.ObjectArray,
            _ => Record.Array,
        };

        Begin(record);
        output.Write(id);
        if (record == Record.Array)
        {
            output.Write((byte)(array.Rank > 1 ? ArrayShape.Grid : type.IsArray ? ArrayShape.RowOfArrays : ArrayShape.Row));
            output.Write(array.Rank);
        }
        for (var i = 0; i < array.Rank; i++)
            output.Write(array.GetLength(i));
        if (record == Record.Array)
            output.Write((byte)slot.Kind);
        if (record is Record.Array or Record.PrimitiveArray)
            WriteDetails(slot);

        if (slot.Kind == SlotKind.Primitive)
            Primitives.WriteAll(output, array);
        else
            WriteElements(array, type);
    }

    void WriteElements(Array array, Type type)
    {
        // Nulls are only counted, so that a run shares one record: null, null, x gives FewNulls
        // with 2, then the record for x. A grid is walked with its last index moving fastest.
        foreach (var element in array)
        {
            if (element is null)
                pendingNulls++;
            else
                WriteSlot(type, element);
        }
        WritePendingNulls();
    }

    // Writes the value itself, or a reference to an object that follows later.
    void WriteSlot(Type declared, object value)
    {
        if (value is null)
        {
            Begin(Record.Null);
            return;
        }
        if (Primitives.Contains(declared))
        {
            Primitives.Write(output, value);
            return;
        }
        // A primitive in a place declared otherwise, such as an int in an object member, has to
        // bring its own type: record byte 8, code 8, then four bytes.
        if (Primitives.CodeOf(value.GetType()) is not 0 and var code)
        {
            Begin(Record.Primitive);
            output.Write(code);
            Primitives.Write(output, value);
            return;
        }
        // A struct is written on the spot under a negative id; with the counter at 7 it gets -8.
        // Boxed in an object place, it is queued and referred to like any other object.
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
        if (isNew)
            waiting.Enqueue((value, id));
        Begin(Record.Reference);
        output.Write(id);
    }

    void WriteText(string text, int id)
    {
        Begin(Record.Text);
        output.Write(id);
        output.Write(text);
    }

    /// <summary>
    /// Judges mainly by the declared type. Arrays pass null as the value, because one slot speaks
    /// for all their elements.
    /// </summary>
    Slot SlotOf(Type declared, object value)
    {
        if (Primitives.CodeOf(declared) is not 0 and var code)
            return new Slot(SlotKind.Primitive, code);
        if (declared == typeof(string))
            return new Slot(SlotKind.Text);
        // An ISerializable or a Type in an object place falls through and is described by its
        // class instead.
        if (declared == typeof(object) && value is not (ISerializable or Type))
            return new Slot(SlotKind.Object);
        if (declared == typeof(object[]))
            return new Slot(SlotKind.ObjectArray);
        if (declared == typeof(string[]))
            return new Slot(SlotKind.TextArray);
        // An int[] gives code 8. A decimal[] or DateTime[] passes on to the class below, since
        // IsPrimitive is false for their elements.
        if (declared.IsSZArray && declared.GetElementType() is { IsPrimitive: true } element)
            return new Slot(SlotKind.PrimitiveArray, Primitives.CodeOf(element));
        var type = GraphContent.ClassOf(value, declared, types);
        return new Slot(LibraryId(type) == 0 ? SlotKind.CoreClass : SlotKind.Class, Class: type);
    }

    /// <summary>
    /// Writes nothing for Text, Object, ObjectArray and TextArray, whose kind says enough.
    /// </summary>
    void WriteDetails(Slot slot)
    {
        if (slot.Primitive != 0)
            output.Write(slot.Primitive);
        if (slot.Class is null)
            return;
        output.Write(slot.Class.Name);
        if (slot.Kind == SlotKind.Class)
            output.Write(LibraryId(slot.Class));
    }

    // As the platform's formatter counted: a second mention spends a number, too, unless it follows at once.
    int IdOf(object value, out bool isNew)
    {
        isNew = false;
        if (ReferenceEquals(value, latest))
            return latestId;
        // If a got 2 and b got 3, another mention of a returns 2 but moves the counter to 4, and
        // the next new object gets 5.
        lastId++;
        isNew = !ids.TryGetValue(value, out var id);
        if (isNew)
        {
            id = lastId;
            ids.Add(value, id);
        }
        latest = value;
        return latestId = id;
    }

    int LibraryId(GraphClass type)
    {
        if (libraries.TryGetValue(type.Library, out var id))
            return id;
        id = ++lastId;
        // Makes the next mention of the same object spend a number, even if only this library came
        // between.
        latest = null;
        libraries.Add(type.Library, id);
        Begin(Record.Library);
        output.Write(id);
        output.Write(type.Library);
        return id;
    }

    /// <summary>
    /// Records start through here so that waiting nulls land before them, in the order of the
    /// elements.
    /// </summary>
    void Begin(Record record)
    {
        WritePendingNulls();
        output.Write((byte)record);
    }

    void WritePendingNulls()
    {
        var count = pendingNulls;
        pendingNulls = 0;
        // 255 nulls take two bytes; 256 take five, the record byte and a four-byte count.
        switch (count)
        {
            case 0:
                return;
            case 1:
                output.Write((byte)Record.Null);
                return;
            case < 256:
                output.Write((byte)Record.FewNulls);
                output.Write((byte)count);
                return;
            default:
                output.Write((byte)Record.ManyNulls);
                output.Write(count);
                return;
        }
    }
}
