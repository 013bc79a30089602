using System;
using DataManagement;
using Engine;

namespace Meta.Story;

// The least that a level needs of the tutorials, which are still to be built. Whoever builds one takes its type out of here.

/// <summary>Shows a new player, once, how to buy more moves.</summary>
public class ExtraMovesTutorialController : Component
{
    public void ShowUseTutorial(Action pay) { }

    /// <summary>Who has bought moves needs no telling.</summary>
    public static void CheckPayExtraTurn()
    {
        DataManager<Repository>.Data.m_ExtraMovesTutorial = true;
        DataManager<Repository>.Save();
    }
}
