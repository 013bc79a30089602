using System.Collections.Generic;
using Engine;
using Game.Services;

namespace GameCore;

/// <summary>One step of the tutorial that a level brings along.</summary>
public abstract class TutorialObjectBase : Record
{
    public List<TutorialPropertyObject> m_TutorialProperties = [];

    public abstract TutorialData TutorialData { get; }

    [field: NotStored] public Texture GeneratedTexture { get; private set; }

    public abstract void Init();

    public IEnumerable<ITutorialProperty> GetProperties() => m_TutorialProperties;

    public void SetTexture(Texture texture) => GeneratedTexture = texture;
}

public class TutorialObject : TutorialObjectBase
{
    const int Border = 5;

    public TutorialData m_TutorialData = new();

    public override TutorialData TutorialData => m_TutorialData;

    public override void Init()
    {
        if (m_TutorialData is { HighlightField: true, IsMaskWhole: true })
            SetTexture(TutorialManager.GenerateVigenetteTexture(m_TutorialData.GetMask(), TutorialManager.CellPixels, Border));
    }
}

/// <summary>A step that shows a panel of its own.</summary>
public class TutorialViewObject : TutorialObjectBase
{
    public TutorialViewData m_TutorialData = new() { HighlightField = false };

    public override TutorialViewData TutorialData => m_TutorialData;

    public override void Init() { }
}

/// <summary>The tutorial for the second group of an A/B test.</summary>
public sealed class TutorialAABCollection
{
    public string ABKey;
    public List<TutorialObjectBase> Tutorials = [];

    public static IEnumerable<string> GetKeyList() => BuiltInABTestInfo.GetKeys();
}

public class CohortTutorialDictionary : Dictionary<ABCohort, List<TutorialObjectBase>>;
