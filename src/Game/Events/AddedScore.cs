using System;
using System.Globalization;
using Engine;
using Game.Foundation;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Events;

/// <summary>What the last level brought for an event, as it pops up over the event's button.</summary>
static class AddedScore
{
    public static CTween Show(int count, TextEvent text, ClipPlayer animation, Action onComplete) => CTween.Queue()
        .AppendCallback(() => text.Raise("+" + count.ToString(CultureInfo.InvariantCulture)))
        .Append(animation.DOClip())
        .AppendCallback(onComplete);
}
