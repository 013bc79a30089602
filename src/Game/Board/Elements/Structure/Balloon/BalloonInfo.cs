using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>Whether a balloon is tied from the start, and where its ropes go.</summary>
public sealed class BalloonInfo
{
    public bool Active;

    /// <summary>The best first.</summary>
    public List<BalloonRopeSides> BalloonRopeSides = [];

    public string Encode() => EngineJson.Write(this, indent: true);

    public static void TryParse(string text, out BalloonInfo info) => info = SpecialText.Read(text, EngineJson.Read<BalloonInfo>);
}

/// <summary>Where a rope's cell lies, seen from the balloon. Levels store the values.</summary>
public enum BalloonRopeSides
{
    Up = 3,
    UpRight = 6,
    Right = 7,
    RightDawn = 8,
    Dawn = 5,
    DawnLeft = 2,
    Left = 1,
    LeftUp = 0,
}
