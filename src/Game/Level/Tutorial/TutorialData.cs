using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Delivery;
using Game.Ui;

namespace GameCore;

/// <summary>What a step says and shows. It lights cells, or tells about something, or leaves the player a free move.</summary>
[Stored]
public class TutorialData
{
    /// <summary>What ends a step that lights cells: any tap, setting off its one starter, or swapping its two.</summary>
    public enum ActionType { None = 0, Bang = 1, Swap = 2 }

    public struct MaskInfo
    {
        /// <summary>The cell is lit.</summary>
        public bool Mask;

        /// <summary>It is part of the match; of the starters, it is the one that moves or goes off.</summary>
        public bool Chain;

        /// <summary>It may be touched.</summary>
        public bool Starter;
    }

    public bool ShowText = true;
    public LocalizedString m_Text = new();

    /// <summary>Of the message: -1 to 1 from the lower left of the screen.</summary>
    public Vector2 m_Alignment = Vector2.UnitY;

    public bool m_EnableArrow;
    public Vector2 m_ArrowDirection;

    public bool m_HighlightField = true;
    public ActionType m_ActionType;

    /// <summary>The cell under the mask's first entry.</summary>
    public Point m_StartMaskPoint;

    /// <summary>Column by column of the board.</summary>
    public MaskInfo[] m_Mask = new MaskInfo[4];

    /// <summary>Rows and columns of the board, in that order.</summary>
    public int Width = 2, Height = 2;

    public bool m_IsInfo;
    public bool m_BlurScreen = true;

    /// <summary>It tells about an element of the board, not about what lies at the path.</summary>
    public bool m_IsAttribute;

    public string m_UIPath;
    public AttributeType m_AttributeType;

    /// <summary>Only a click on what it tells about ends the step.</summary>
    public bool m_FindEventTrigger;

    /// <summary>With 0, a step about an element lights all cells of its kind instead.</summary>
    public float m_VignetteCircleSize = 1;

    public float m_VignetteCircleAspect = 0.5f;
    public bool m_IsFreeMove;
    public SceneEvent m_OnStart;

    public string Text => m_Text;
    public Vector2 Alignment => Vector2.Clamp(m_Alignment, -Vector2.One, Vector2.One);
    public bool EnableArrow => m_EnableArrow;
    public Vector2 ArrowDirection => m_ArrowDirection;
    public ActionType Action => m_HighlightField ? m_ActionType : ActionType.None;
    public Point StartMaskPoint => m_StartMaskPoint;
    public virtual bool BlurScreen => m_BlurScreen;
    public bool IsAttribute => m_IsAttribute;
    public string UIPath => m_UIPath;
    public AttributeType AttributeType => m_AttributeType;
    public virtual bool FindEventTrigger => m_FindEventTrigger;
    public float VignetteCircleSize => m_VignetteCircleSize;
    public float VignetteCircleAspect => m_VignetteCircleAspect;
    public SceneEvent onStart => m_OnStart;
    public bool UIElementIsFound => m_BlurScreen && !string.IsNullOrEmpty(m_UIPath);

    // Setting one of the three leaves a step of one kind.
    public bool HighlightField { get => m_HighlightField; set => (m_HighlightField, m_IsInfo) = (value, !value); }
    public bool IsInfo { get => m_IsInfo; set => HighlightField = !value; }
    public bool IsFreeMove
    {
        get => m_IsFreeMove;
        set
        {
            m_IsFreeMove = value;
            m_HighlightField = !value;
            m_IsInfo = !value;
        }
    }

    /// <summary>By column, then row.</summary>
    public MaskInfo[,] Mask
    {
        get => m_Mask.ToMatrix(Height, Width);
        set
        {
            m_Mask = value.ToArray();
            Height = value.GetLength(0);
            Width = value.GetLength(1);
        }
    }

    public bool IsMaskWhole => Width > 0 && Height > 0 && m_Mask?.Length == (long)Width * Height;

    /// <summary>The cell whose piece moves or goes off.</summary>
    public Point? Mover => Starters(chain: true).FirstOrDefault();

    /// <summary>The cell that it is swapped with.</summary>
    public Point? Partner => Starters(chain: false).FirstOrDefault();

    /// <summary>By row, then column, from <see cref="StartMaskPoint"/> on.</summary>
    public MaskInfo[,] GetMask() => Mask.TransposeMatrix();

    public void InvokeOnStart() => m_OnStart?.Raise();

    /// <summary>Why the step can't be done on the board as it lies now; null when it can.</summary>
    public string FindFault(ImagineTable table)
    {
        if (IsInfo && IsAttribute && !table.listed_table.Exists(cell => cell.attribute_group.HasAttribute(AttributeType)))
            return $"there is no {AttributeType} on the board";
        if (!HighlightField)
            return null;
        // What stands on the board's upper edge may be lit too.
        var first = StartMaskPoint.Plus(StartMaskPoint.x == -1 ? 1 : 0, 0);
        var last = StartMaskPoint.Plus(Width - 1, Height - 1);
        if (!IsMaskWhole || !table.PointInArray(first) || !table.PointInArray(last))
            return "its cells don't lie on the board";
        if (Mover is not { } mover)
            return Action != ActionType.None || EnableArrow ? "it names no cell to begin with" : null;
        return Action switch
        {
            ActionType.Bang when !table[mover].attribute_group.HasOpenAttribute(AttributeType.BangPowerup) => $"no power-up lies on {mover}",
            ActionType.Swap when Partner is not { } partner || !table[mover].IsNeighbour(table[partner]) => $"{mover} has no neighbour to be swapped with",
            ActionType.Swap when !table.PermissibleMove(mover, (Partner.Value - mover).ToDirection) => $"{mover} can't be swapped with {Partner}",
            _ => null,
        };
    }

    IEnumerable<Point?> Starters(bool chain) =>
        from row in Enumerable.Range(0, Width)
        from column in Enumerable.Range(0, Height)
        where m_Mask[column * Width + row] is { Starter: true } entry && entry.Chain == chain
        select (Point?)StartMaskPoint.Plus(row, column);
}

public class TutorialViewData : TutorialData
{
    public ContentReference m_ViewAsset = new();

    /// <param name="p">Hears the template's panel, which may be missing.</param>
    public void LoadView(Action<PopupPanel> p) => m_ViewAsset.Load<SceneObject>().WhenDone(load => p((load.Result as SceneObject)?.Get<DirectionPopup>()));

    public void Dispose() => m_ViewAsset.Release();
}
