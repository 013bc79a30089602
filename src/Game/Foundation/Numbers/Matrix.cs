using System.Collections.Generic;
using System.Linq;

/// <summary>Turns grids, whose first dimension are the rows, into flat collections and back.</summary>
public static class Matrix
{
    /// <summary><paramref name="x"/> is the column, <paramref name="y"/> the row.</summary>
    public delegate TResult MatrixSelector<T, TResult>(int x, int y, T source);

    public static T[] ToArray<T>(this T[,] grid) => grid.Cast<T>().ToArray();

    public static TResult[] ToArray<T, TResult>(this T[,] grid, MatrixSelector<T, TResult> selector)
    {
        var columns = grid.GetLength(1);
        return grid.Cast<T>().Select((item, i) => selector(i % columns, i / columns, item)).ToArray();
    }

    public static List<T> ToList<T>(this T[,] grid) => grid.Cast<T>().ToList();

    public static List<TResult> ToList<T, TResult>(this T[,] grid, MatrixSelector<T, TResult> selector) => [.. ToArray(grid, selector)];

    public static T[,] ToMatrix<T>(this T[] array, int height, int width)
    {
        var grid = new T[height, width];
        for (var row = 0; row < height; row++)
            for (var column = 0; column < width; column++)
                grid[row, column] = array[row * width + column];
        return grid;
    }

    public static T[,] TransposeMatrix<T>(this T[,] grid)
    {
        var turned = new T[grid.GetLength(1), grid.GetLength(0)];
        for (var row = 0; row < grid.GetLength(0); row++)
            for (var column = 0; column < grid.GetLength(1); column++)
                turned[column, row] = grid[row, column];
        return turned;
    }
}
