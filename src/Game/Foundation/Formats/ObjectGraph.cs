using System;

namespace Game.Foundation;

/// <summary>Turns objects with everything that they refer to into bytes of the published format MS-NRBF, and back.</summary>
public static class ObjectGraph
{
    public static byte[] Write(object root, GraphTypes types = null) => GraphWriter.Write(root, types ?? GraphTypes.Game);
}
