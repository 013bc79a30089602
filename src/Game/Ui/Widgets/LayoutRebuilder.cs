using System.Collections;
using Engine;

namespace Meta.Other;

/// <summary>Lays its parent out anew, one frame after it starts.</summary>
public class LayoutRebuilder : Component
{
    protected override void OnStarted() => StartRoutine(RebuildLater());

    IEnumerator RebuildLater()
    {
        yield return null;
        if (Transform.Parent is Rectangle parent)
            Layouts.Rebuild(parent);
    }
}
