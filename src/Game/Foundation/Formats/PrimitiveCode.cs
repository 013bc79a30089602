using System;
using System.Collections.Frozen;
using System.Collections.Generic;

namespace Game.Foundation;

/// <summary>The numbers by which the format knows the types whose values it writes without a record.</summary>
static class PrimitiveCode
{
    static readonly FrozenDictionary<Type, byte> codes = new Dictionary<Type, byte>
    {
        [typeof(bool)] = 1, [typeof(byte)] = 2, [typeof(char)] = 3, [typeof(decimal)] = 5, [typeof(double)] = 6,
        [typeof(short)] = 7, [typeof(int)] = 8, [typeof(long)] = 9, [typeof(sbyte)] = 10, [typeof(float)] = 11,
        [typeof(TimeSpan)] = 12, [typeof(DateTime)] = 13, [typeof(ushort)] = 14, [typeof(uint)] = 15, [typeof(ulong)] = 16,
    }.ToFrozenDictionary();

    /// <summary>0 for every other type.</summary>
    public static byte Of(Type type) => codes.GetValueOrDefault(type);
}
