using System.Collections.Generic;
using Engine;

/// <summary>One step of the tutorial that a level brings along.</summary>
public abstract class TutorialObjectBase : Record
{
    public abstract void Init();
}

/// <summary>The tutorial for one side of an A/B test.</summary>
public sealed class TutorialAABCollection
{
    public string ABKey;
    public List<TutorialObjectBase> Tutorials = [];
}
