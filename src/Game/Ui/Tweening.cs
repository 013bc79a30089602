using System;
using RorirIzido;

namespace Game.Ui;

public static class Tweening
{
    /// <summary>Brings the tween of that id to its end, then makes another and plays it under the id.</summary>
    public static void Replace(ref Guid id, Func<CTween> make)
    {
        CTween.Destroy(id, true);
        var next = make();
        id = next.ID;
        next.Play();
    }
}
