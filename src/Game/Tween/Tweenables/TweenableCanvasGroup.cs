/*
 * Lets a tween read and write a canvas group's alpha, reading -1 once the group is gone.
 */
using Engine;

namespace RorirIzido.Extentions;

public class TweenableCanvasGroup(CanvasGroup context) : TweenableContext<float, CanvasGroup>(context, missing: -1)
{
    protected override float Value
    {
        get => Context.Alpha;
        set => Context.Alpha = value;
    }
}
