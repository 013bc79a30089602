using System;
using System.Collections.Generic;
using DataManagement;
using Engine;

namespace GameCore;

public interface ITutorialProperty
{
    void ApplyProperty();
}

/// <summary>A step that may not be shown ends the tutorial.</summary>
public interface ITutorialShowProperty : ITutorialProperty
{
    bool CanShow();
}

/// <summary>The step stays, turn after turn, until an element of a kind reacts in that way.</summary>
public interface ITutorialAttributeInteractionProperty : ITutorialProperty
{
    AttributeType Attribute { get; }
    ReactionType ReactionType { get; }
    Action Next { get; set; }

    void InteractionCallback(CollapseResult result);
}

public abstract class TutorialPropertyObject : Record, ITutorialProperty
{
    public abstract void ApplyProperty();
}

public abstract class TutorialShowCondition : TutorialPropertyObject, ITutorialShowProperty
{
    public abstract bool CanShow();
}

/// <summary>A booster is taught a few times at most, and never to a player who has used it.</summary>
public class TutorialBoosterShowCondition : TutorialShowCondition
{
    public int m_BoosterId;
    public int m_MaxShowCount;

    public override bool CanShow() => (uint)m_BoosterId < Profile.Boosters.Length
        && Profile.Boosters.GetBooster(m_BoosterId) is { TutorialIsShown: false, UseTutorialIsShown: false } booster
        && booster.TutorialShowCount < m_MaxShowCount
        && !Profile.RegisteredVersions.Contains(LevelUIPanel.VersionOfOldUnlocks);

    public override void ApplyProperty()
    {
        Profile.Boosters.SetTutorialUseCount(m_BoosterId, 1);
        if (Profile.Boosters.GetBooster(m_BoosterId).TutorialShowCount >= m_MaxShowCount)
            Profile.Boosters.SetBoosterTutorialShown(m_BoosterId);
        DataManager<Repository>.Save();
    }
}

public class TutorialAttributeInteraction : TutorialPropertyObject, ITutorialAttributeInteractionProperty
{
    public AttributeType m_Attribute;
    public ReactionType m_ReactionType;

    public AttributeType Attribute => m_Attribute;
    public ReactionType ReactionType => m_ReactionType;
    public Action Next { get; set; }

    public override void ApplyProperty() { }

    public void InteractionCallback(CollapseResult result)
    {
        foreach (var entries in (List<CollapseBehaviour>[])[result.behaviours, result.create])
            if (entries.Exists(entry => entry.AttributeType == m_Attribute && entry.reaction == m_ReactionType))
                Next?.Invoke();
    }
}
