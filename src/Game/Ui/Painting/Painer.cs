using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using GlobalExtentions.Math;
using RorirIzido.Extentions.Coroutines;

namespace OvellPlugins.Drawing;

/// <param name="pointerPosition">From the middle of the canvas, in its pixels.</param>
/// <param name="delta">How far the pointer has come since the last one, in pixels of the screen.</param>
public readonly record struct PointerInfo(Vector2 pointerPosition, float delta)
{
    public float x => pointerPosition.X;
    public float y => pointerPosition.Y;
}

public interface IPainer
{
    /// <summary>What has changed can be shown now.</summary>
    event Action OnApply;

    /// <summary>All pixels are new.</summary>
    event Action<Color32[]> OnUpdateCanvas;
    event Action<PixelBlockInfo[]> OnWritePixelsOnTexture;

    void AssigneBackColor(IColorHandler handler);
    void AssigneBrush(IBrush brush);
    void AssigneFillColor(IColorHandler handler);
    void ClearCanvas();
    void UnitePixelsAtPoint(PointerInfo pointer);
}

/// <summary>Stamps a brush into a field of pixels, which is clear at first. Stamps run in batches beside the frames; its events come within them.</summary>
public class Painer(int worksToPerformPerFrame, Rect canvasRect) : IPainer
{
    readonly Color32[] field = new Color32[(int)canvasRect.Width * (int)canvasRect.Height];
    readonly Queue<MixColorJob> workers = [];
    IColorHandler backColor = new SimpleColor(), fillColor = new SimpleColor();
    IBrush brush;
    bool workInProgress, hasChanges;

    /// <summary>While it runs, nobody else touches the field.</summary>
    Task<PixelBlockInfo[]> batch;

    public event Action OnApply;
    public event Action<Color32[]> OnUpdateCanvas;
    public event Action<PixelBlockInfo[]> OnWritePixelsOnTexture;

    public void AssigneBackColor(IColorHandler handler) => backColor = handler;
    public void AssigneBrush(IBrush brush) => this.brush = brush;
    public void AssigneFillColor(IColorHandler handler) => fillColor = handler;

    /// <summary>Stamps that were made before never show.</summary>
    public void ClearCanvas()
    {
        batch?.Wait();
        batch = null;
        workers.Clear();
        for (var i = 0; i < field.Length; i++)
            field[i] = backColor.GetColor();
        OnUpdateCanvas?.Invoke(field);
        Apply();
    }

    /// <summary>A brush that isn't ready leaves no mark.</summary>
    public void UnitePixelsAtPoint(PointerInfo pointer)
    {
        if (brush?.GetColors() is null)
            return;
        var x = (pointer.x + canvasRect.Width / 2).RoundToInt();
        var y = (pointer.y + canvasRect.Height / 2).RoundToInt();
        var corner = new Point(x - brush.Width / 2, y - brush.Height / 2);
        workers.Enqueue(new(field, fillColor.GetColor(new DeltaColorArgs(pointer.delta)), canvasRect, corner, brush));
        if (!workInProgress)
            Coroutines.Play(Work());
    }

    IEnumerator Work()
    {
        workInProgress = true;
        while (workers.Count > 0)
        {
            MixColorJob[] jobs = [.. Enumerable.Range(0, int.Clamp(worksToPerformPerFrame, 1, workers.Count)).Select(_ => workers.Dequeue())];
            yield return batch = World.Current.Beside(() =>
            {
                Array.ForEach(jobs, job => job.Run());
                return Array.ConvertAll(jobs, job => job.GetResultsAndClose());
            });
            if (batch is null)
                continue;
            hasChanges = true;
            OnWritePixelsOnTexture?.Invoke(batch.Result);
            Apply();
        }
        workInProgress = false;
    }

    void Apply()
    {
        if (!hasChanges)
            return;
        hasChanges = false;
        OnApply?.Invoke();
    }
}
