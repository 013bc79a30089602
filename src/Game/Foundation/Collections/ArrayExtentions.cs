using System.Collections.Generic;
using Arrays = GlobalExtentions.Arrays.Extentions;

namespace RarozUzod.Extentions;

/// <summary>The names by which the match code knows the collection helpers.</summary>
public static class ArrayExtentions
{
    public static bool IsNullOrEmpty<T>(this ICollection<T> collection) => Arrays.IsNullOrEmpty(collection);
    public static bool IsNullOrEmptyEnum<T>(this IEnumerable<T> sequence) => Arrays.IsNullOrEmptyEnum(sequence);
    public static bool TryGetElement<T>(this IEnumerable<T> sequence, int index, out T element) => Arrays.TryGetElement(sequence, index, out element);
    public static bool ValidateIndex<T>(this IEnumerable<T> sequence, int index) => Arrays.ValidateIndex(sequence, index);
    public static T[] GetColumn<T>(this T[,] matrix, int columnNumber) => Arrays.GetColumn(matrix, columnNumber);
    public static T[] GetRow<T>(this T[,] matrix, int rowNumber) => Arrays.GetRow(matrix, rowNumber);
}
