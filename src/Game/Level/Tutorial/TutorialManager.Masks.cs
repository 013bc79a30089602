using System;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using RorirIzido;
using static GameCore.TutorialData;

namespace GameCore;

/// <summary>The darkness around cells: also for a booster in the player's hand, and for a look at the board when the moves are out.</summary>
partial class TutorialManager
{
    /// <summary>Of a mask's texture.</summary>
    public const int CellPixels = 15;

    const int BoardBorder = 3;

    public AbilityButton[] Abilities = [];

    MaskInfo[,] TableMask, GloveMask;
    Vector2 TablePosition;
    Texture m_LevelTexture, m_gloveTexture;

    /// <summary>The darkness's latest fade.</summary>
    Guid id;

    /// <summary>What is lifted above the darkness. It keeps its place in the HUD, and so follows the window's size.</summary>
    Canvas UI_Element;

    public Texture LevelTexture => m_LevelTexture = m_LevelTexture.IfAlive() ?? TextureOf(TableMask);
    public Texture GloveTexture => m_gloveTexture = TextureOf(GloveMask);

    /// <summary>White squares on black, with the board's first row in the first pixels.</summary>
    public static Texture GenerateVigenetteTexture(MaskInfo[,] grid_mask, int cell_size, int frame_range)
    {
        const uint black = 0xFF000000, white = 0xFFFFFFFF;
        var (rows, columns) = (grid_mask.GetLength(0), grid_mask.GetLength(1));
        var (width, height) = (cell_size * columns + 2 * frame_range, cell_size * rows + 2 * frame_range);
        var pixels = new uint[width * height];
        ArrayFill(pixels, black);
        for (var y = 0; y < rows * cell_size; y++)
            for (var column = 0; column < columns; column++)
                if (grid_mask[y / cell_size, column].Mask)
                    Array.Fill(pixels, white, (frame_range + y) * width + frame_range + column * cell_size, cell_size);
        return new Texture("Lit cells", width, height, MemoryMarshal.AsBytes(pixels.AsSpan()));
    }

    public static void ArrayFill<T>(T[] arrayToFill, T fillValue) => ArrayFill(arrayToFill, [fillValue]);

    public static void ArrayFill<T>(T[] arrayToFill, T[] fillValue)
    {
        if (fillValue.Length >= arrayToFill.Length)
            throw new ArgumentException("fillValue array length must be smaller than length of arrayToFill");
        for (var i = 0; i < arrayToFill.Length; i++)
            arrayToFill[i] = fillValue[i % fillValue.Length];
    }

    public void SetLevelMask(RealTable table)
    {
        TableMask = MaskOf(cell => table[cell].GetAttribute(AttributeType.Void) == null);
        TablePosition = table.Transform.Position.AsVector2();
    }

    /// <summary>Lights what the glove can take, or another booster. What is free while a turn plays may be filled by the next fall.</summary>
    public void SetGloveMask(RealTable table, SpecialActionType booster = SpecialActionType.Swap) =>
        GloveMask = MaskOf(cell => table.CanTake(cell, booster) || table.IsTurnPlaying && table.imagine[cell].attribute_group.IsFree);

    /// <summary>Darkens all but the board.</summary>
    public void ShowTableVignette()
    {
        Light(TableMask, LevelTexture, TablePosition);
        Fade(1, 0.5f).Play();
    }

    public void HideVignette() => Fade(0, HideTime).Play();

    // ---- boosters

    /// <summary>Only a button that is put in before the level begins is listened to.</summary>
    public void ReplaceAbilityButton(AbilityButton button, int index)
    {
        if ((uint)index < Abilities.Length)
            Abilities[index] = button;
    }

    public CTween GetAbilityTween(SpecialActionType type, bool activate, float delay, float time)
    {
        if (activate)
            LightFor(type);
        return Fade(activate ? 1 : 0, time, delay);
    }

    void LightFor(SpecialActionType booster)
    {
        SetGloveMask(RealTable, booster);
        Light(GloveMask, GloveTexture, TablePosition);
    }

    /// <summary>A booster that was taken while a turn played meets another board after it.</summary>
    void LightAnew()
    {
        if (RealTable.SpecialAction != SpecialActionType.None)
            LightFor(RealTable.SpecialAction);
    }

    void AbilityButton_OnSelect(AbilityButton button)
    {
        // One that is being taught can't be put away.
        GetAbilityTween(button.type, activate: true, 0, DarkenTime)
            .AddListenerOnStart(() => Lift(button.SceneObject, catchesPointer: !IsRunning)).Play();
    }

    void A_Button_OnDeselect(AbilityButton button, float time) =>
        GetAbilityTween(button.type, activate: false, 0, time).AddListenerOnComplete(ReturnUIElement).Play();

    // ---- the darkness

    MaskInfo[,] MaskOf(Predicate<Point> isLit)
    {
        var mask = new MaskInfo[RealTable.imagine.size.y, RealTable.imagine.size.x];
        foreach (var cell in RealTable.ListedTable)
            mask[cell.coordinates.x, cell.coordinates.y].Mask = isLit(cell.coordinates);
        return mask;
    }

    /// <summary>
    /// All elements of the step's kind, wherever they are by now, and the cells that it names. What stands on the board's edge is half as high as
    /// a cell, and so four entries make up a cell here.
    /// </summary>
    MaskInfo[,] QuartersAround(TutorialData step)
    {
        var mask = new MaskInfo[2 * RealTable.imagine.size.y + 2, 2 * RealTable.imagine.size.x];
        void Mark(Point cell)
        {
            for (var row = Math.Max(2 * cell.x + 1, 0); row < Math.Min(2 * cell.x + 3, mask.GetLength(0)); row++)
                mask[row, 2 * cell.y].Mask = mask[row, 2 * cell.y + 1].Mask = true;
        }
        foreach (var cell in RealTable.imagine.listed_table.Where(cell => cell.attribute_group.HasAttribute(step.AttributeType)))
            Mark(cell.coordinates);
        var named = step.GetMask();
        for (var row = 0; row < step.Width; row++)
            for (var column = 0; column < step.Height; column++)
                if (named[row, column].Mask)
                    Mark(step.StartMaskPoint.Plus(row, column));
        return mask;
    }

    static Texture TextureOf(MaskInfo[,] mask) => GenerateVigenetteTexture(mask, CellPixels, BoardBorder);

    /// <param name="mask">What the texture shows.</param>
    /// <param name="share">Of a cell's side that an entry has.</param>
    void Light(MaskInfo[,] mask, Texture cells, Vector2 center, float share = 1)
    {
        var side = RealTable.CellSize * RealTable.Transform.Scale.X * share;
        Vignette.CircleSize = 0;
        Vignette.CircleScreenFadePower = 1;
        Vignette.HoleTexture = cells;
        Vignette.HoleOrCirclePosition = center;
        Vignette.HoleScale = new Vector2(cells.Width, cells.Height) / CellPixels * side;
        var (rows, columns) = (mask.GetLength(0), mask.GetLength(1));
        Vignette.HoleParts = [..
            from row in Enumerable.Range(0, rows)
            from column in Enumerable.Range(0, columns)
            where mask[row, column].Mask
            select new Rect(center + side * new Vector2(column - columns / 2f, rows / 2f - row - 1), new Vector2(side))];
    }

    /// <summary>Ends the fade before it, and goes on from where that was.</summary>
    CTween Fade(float power, float time, float delay = 0)
    {
        var reached = Vignette.ScreenFadePower;
        CTween.Destroy(id, true);
        Vignette.ScreenFadePower = reached;
        CTween fade = CTween.Do(() => Vignette.ScreenFadePower, Vignette.SetScreenFadePower, power, time);
        if (delay > 0)
            fade = fade.SetDelay(delay);
        id = fade.ID;
        return fade;
    }

    void Lift(SceneObject element, bool catchesPointer)
    {
        ReturnUIElement();
        var darkness = Canvas.Above(Vignette.SceneObject);
        UI_Element = element.Add(new Canvas { HasOwnOrder = true, Layer = darkness.Layer, Order = darkness.Order + 1, CatchesPointer = catchesPointer });
    }

    void ReturnUIElement()
    {
        UI_Element.IfAlive()?.DestroyNow();
        UI_Element = null;
    }
}
