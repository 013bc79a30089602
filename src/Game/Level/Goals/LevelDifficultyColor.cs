using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>The colours by which the panels tell how hard a level is.</summary>
public sealed class LevelDifficultyColor : Dictionary<LevelDifficulty, LevelColor>;

public struct LevelColor
{
    /// <summary>The top of a background.</summary>
    public Color GeneralColor;

    /// <summary>Lines and rims.</summary>
    public Color SecondaryColor;

    /// <summary>The bottom of a background.</summary>
    public Color ThirdColor;
}
