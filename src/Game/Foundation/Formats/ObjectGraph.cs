using System.IO;
using System.Runtime.Serialization;

namespace Game.Foundation;

/// <summary>Turns objects with everything that they refer to into bytes of the published format MS-NRBF, and back.</summary>
public static class ObjectGraph
{
    public static byte[] Write(object root, GraphTypes types = null) => GraphWriter.Write(root, types ?? GraphTypes.Game);

    /// <summary>Reads the one graph that the bytes begin with; what follows it is ignored.</summary>
    /// <exception cref="SerializationException">The bytes are damaged, or name a type that can't be stored.</exception>
    public static object Read(byte[] bytes, GraphTypes types = null) => GraphReader.Read(new MemoryStream(bytes), types ?? GraphTypes.Game);
}
