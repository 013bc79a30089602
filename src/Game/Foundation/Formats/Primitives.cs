/*
 * Knows which types are written as bare bytes, their code numbers, and how their values become
 * bytes. GraphWriter asks Contains or CodeOf first, then hands single values to Write and whole
 * arrays to WriteAll. Both ways must yield the same bytes for the same value, so a type added to
 * the table needs a case in Write and has to fit one of the two paths in WriteAll.
 */
using System;
using System.Collections.Frozen;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Game.Foundation;

/// <summary>The types whose values a graph holds as bare bytes, without a record.</summary>
static class Primitives
{
    /// <summary>
    /// Looked up by exact type: an enum, a nullable or a string isn't found. No type has the code
    /// 0, which leaves it free to mean "not primitive".
    /// </summary>
    static readonly FrozenDictionary<Type, byte> codes = new Dictionary<Type, byte>
    {
        [typeof(bool)] = 1, [typeof(byte)] = 2, [typeof(char)] = 3, [typeof(decimal)] = 5, [typeof(double)] = 6,
        [typeof(short)] = 7, [typeof(int)] = 8, [typeof(long)] = 9, [typeof(sbyte)] = 10, [typeof(float)] = 11,
        [typeof(TimeSpan)] = 12, [typeof(DateTime)] = 13, [typeof(ushort)] = 14, [typeof(uint)] = 15, [typeof(ulong)] = 16,
    }.ToFrozenDictionary();

    public static bool Contains(Type type) => codes.ContainsKey(type);

    /// <summary>The number by which the format knows the type; 0 for types that aren't primitive.</summary>
    public static byte CodeOf(Type type) => codes.GetValueOrDefault(type);

    /// <summary>
    /// Chooses by the runtime type of the boxed value; null or a type without a case writes
    /// nothing.
    /// </summary>
    public static void Write(BinaryWriter output, object value)
    {
        switch (value)
        {
            case bool flag:
                output.Write(flag);
                break;
            case byte number:
                output.Write(number);
                break;
            case sbyte number:
                output.Write(number);
                break;
            case char letter:
                output.Write(letter);
                break;
            case short number:
                output.Write(number);
                break;
            case ushort number:
                output.Write(number);
                break;
            case int number:
                output.Write(number);
                break;
            case uint number:
                output.Write(number);
                break;
            case long number:
                output.Write(number);
                break;
            case ulong number:
                output.Write(number);
                break;
            case float number:
                output.Write(number);
                break;
            case double number:
                output.Write(number);
                break;
            // Stands as text with its length in front, the same in every culture: 1.50 becomes the
            // byte 4 and four characters.
            case decimal number:
                output.Write(number.ToString(CultureInfo.InvariantCulture));
                break;
            case TimeSpan time:
                output.Write(time.Ticks);
                break;
            // The raw 64 bits keep the kind (local, UTC or unspecified) along with the ticks, and
            // match what WriteAll copies from memory.
            case DateTime date:
                output.Write(Unsafe.BitCast<DateTime, long>(date));
                break;
        }
    }

    public static void WriteAll(BinaryWriter output, Array values)
    {
        var type = values.GetType().GetElementType();
        // A char takes a varying number of bytes in the writer's encoding and a decimal becomes
        // text, so neither can be copied as a block.
        if (type == typeof(char) || type == typeof(decimal))
        {
            foreach (var value in values)
                Write(output, value);
            return;
        }
        // All others lie in memory as they stand in the stream.
        var length = type.IsPrimitive ? Buffer.ByteLength(values) : values.Length * sizeof(long);
        // An int[3] gives 12 bytes. TimeSpan and DateTime aren't primitive to the runtime but hold
        // 8 bytes each, so three of them give 24. Grids are copied whole too, last index fastest.
        output.Write(MemoryMarshal.CreateReadOnlySpan(ref MemoryMarshal.GetArrayDataReference(values), length));
    }
}
