using System;
using RorirIzido;

namespace Game.Ui;

public static class Tweening
{
    /// <summary>Brings the tween of that id to its end, then makes another and plays it under the id.</summary>
    /// <param name="finishes">False stops the one before where it is: the next one turns round there.</param>
    public static void Replace(ref Guid id, Func<CTween> make, bool finishes = true)
    {
        CTween.Destroy(id, finishes);
        var next = make();
        id = next.ID;
        next.Play();
    }
}
