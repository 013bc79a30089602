using System.Collections.Generic;
using DataManagement;
using Engine;

namespace RarozUzod.MetaMovie;

/// <summary>Lists tutorials for their authors. It keeps no book of what was shown.</summary>
public class TutorialMapController : Component
{
    [Stored]
    public class TMContainer(TutorialMovieBehaviour tutorial)
    {
        public TutorialMovieBehaviour Tutorial = tutorial;

        TMContainer() : this(null) { }

        public string Key => string.Format(KeyMask, Tutorial.Name, "NULL");
    }

    public const string KeyMask = "Name({0})-Task({1});";
    public const string IsShownKey = "IsShown;";

    public List<TMContainer> m_TutorialBehaviours = [];
    public int m_Order;

    public int Order => m_Order;

    public bool TutorialIsShown(TutorialMovieBehaviour behaviour) => true;
    public void PushToRepository(string key) => DataManager<Repository>.Save();
    [Operation] public void OnQueueEnds() => DataManager<Repository>.Save();
}
