using System.Collections.Generic;
using System.Linq;

namespace GlobalExtentions.Arrays;

public static class Extentions
{
    public static bool IsNullOrEmpty<T>(this ICollection<T> collection) => collection == null || collection.Count == 0;

    public static bool IsNullOrEmptyEnum<T>(this IEnumerable<T> sequence) => sequence == null || !sequence.Any();

    /// <summary>False for a missing sequence and for an index outside it.</summary>
    public static bool TryGetElement<T>(this IEnumerable<T> sequence, int index, out T element)
    {
        element = default;
        if (sequence == null || !sequence.ValidateIndex(index))
            return false;
        element = sequence.ElementAt(index);
        return true;
    }

    public static TValue ValueOrDefault<TKey, TValue>(this IDictionary<TKey, TValue> dictionary, TKey key) =>
        dictionary.TryGetValue(key, out var value) ? value : default;

    public static bool ValidateIndex<T>(this IEnumerable<T> sequence, int index) => index >= 0 && index < sequence.Count();

    public static T[] GetColumn<T>(this T[,] matrix, int columnNumber)
    {
        var column = new T[matrix.GetLength(0)];
        for (var row = 0; row < column.Length; row++)
            column[row] = matrix[row, columnNumber];
        return column;
    }

    public static T[] GetRow<T>(this T[,] matrix, int rowNumber)
    {
        var row = new T[matrix.GetLength(1)];
        for (var column = 0; column < row.Length; column++)
            row[column] = matrix[rowNumber, column];
        return row;
    }
}
