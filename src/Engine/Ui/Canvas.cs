using System.Numerics;

namespace Engine;

/// <summary>
/// Shows the interface below it, in the order of the hierarchy, at one place among all that is drawn. It lies in the same
/// world as the sprites; an outermost one usually covers the camera's view.
/// </summary>
public sealed class Canvas : DrawGroup
{
    /// <summary>What a covering canvas always has room for, whatever the shape of the window.</summary>
    public static readonly Vector2 ReferenceSize = new(1280, 720);

    /// <summary>Stays before the camera and fills its view: the nearer to the reference's shape, the less room is left over.</summary>
    public bool CoversView;

    /// <summary>Canvas units to a unit of a sprite's own size.</summary>
    public float PixelsPerUnit = 100;

    /// <summary>While false, the pointer misses all that this canvas shows; canvases below it answer for themselves.</summary>
    public bool CatchesPointer = true;

    /// <summary>The pointer meets all that this canvas shows, decoration too: what lies behind that is never meant.</summary>
    public bool IsSolid;

    [Stored] bool hasOwnOrder;

    /// <summary>Lets a canvas within another one leave the hierarchy's order for its own layer and order.</summary>
    public bool HasOwnOrder
    {
        get => hasOwnOrder;
        set
        {
            if (hasOwnOrder == value)
                return;
            hasOwnOrder = value;
            World.NoteOrderChanged();
        }
    }

    protected internal override bool StandsAlone => hasOwnOrder;

    /// <summary>Pixels of the window to a unit of this canvas.</summary>
    public float ScaleFactor => World.Camera is { } camera ? Transform.Scale.Y * camera.PixelSize.Y / (2 * camera.Size) : 1;

    /// <summary>
    /// The scale that letters are drawn for. It holds still while the camera zooms: on a canvas that covers the view nothing
    /// changes then, and elsewhere a few sizes of letters must do for all.
    /// </summary>
    internal float LetterScale
    {
        get
        {
            if (CoversView)
                return MathF.Round(ScaleFactor * 256) / 256;
            var doublings = MathF.Log2(Math.Max(ScaleFactor, 0.01f));
            return MathF.Pow(2, MathF.Round(doublings * 4) / 4);
        }
    }

    /// <summary>The nearest canvas on an object or above it, among active ones if the object is active.</summary>
    public static Canvas? Above(SceneObject? at)
    {
        for (; at is not null; at = at.Parent)
            if (at.Get<Canvas>() is { Enabled: true } canvas)
                return canvas;
        return null;
    }

    /// <summary>The outermost canvas above an object.</summary>
    public static Canvas? OutermostAbove(SceneObject? at)
    {
        Canvas? found = null;
        while (Above(at) is { } canvas)
        {
            found = canvas;
            at = canvas.SceneObject.Parent;
        }
        return found;
    }

    internal static float PixelsPerUnitAt(SceneObject at) => OutermostAbove(at)?.PixelsPerUnit ?? 100;

    protected internal override void OnEnabled()
    {
        FitToView();
        World.Layouts.Add(this);
    }

    protected internal override void OnDisabled() => World.Layouts.Remove(this);

    internal override bool LetsPointerIn(Vector2 point) => !hasOwnOrder || CanvasGroup.At(SceneObject, before: this).BlocksPointer;

    internal override bool Covers(Camera camera) => Contents.Covers(camera) && (!hasOwnOrder || CanvasGroup.At(SceneObject, before: this).Alpha == 1);

    // Apart from the hierarchy's order, the groups above still count.
    protected internal override void Begin(DrawBatch batch)
    {
        if (hasOwnOrder)
            batch.Tint = Color.White.WithAlpha(CanvasGroup.At(SceneObject, before: this).Alpha);
    }

    protected internal override void End(DrawBatch batch)
    {
        if (hasOwnOrder)
            batch.Tint = Color.White;
    }

    internal void FitToView()
    {
        if (!CoversView || World.Camera is not { } camera)
            return;
        var view = new Vector2(camera.Aspect, 1) * 2 * camera.Size;
        var scale = Math.Min(view.X / ReferenceSize.X, view.Y / ReferenceSize.Y);
        var centre = camera.Transform.Position;
        var above = Rectangle.Parent?.Scale.X is > 0 and var parent ? parent : 1;
        Rectangle.LocalScale = new(scale / above);
        Rectangle.Size = view / scale;
        Rectangle.Position = Rectangle.Position with { X = centre.X, Y = centre.Y };
    }
}
