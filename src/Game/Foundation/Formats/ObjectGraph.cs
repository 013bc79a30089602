using System.IO;
using System.Runtime.Serialization;

namespace Game.Foundation;

/// <summary>Turns objects with everything that they refer to into bytes of the published format MS-NRBF, and back.</summary>
public static class ObjectGraph
{
    public static byte[] Write(object root, GraphTypes types = null) => GraphWriter.Write(root, types ?? GraphTypes.Game);

    /// <summary>Reads the one graph that the bytes begin with; what follows it is ignored.</summary>
    /// <param name="bytes">From wherever.</param>
    /// <param name="types">Those of the game, if no others are given.</param>
    /// <param name="skipUnknown">
    /// Leaves out what is of a type that isn't listed, or doesn't fit its place any more. What a player owns must outlive the
    /// classes of an older or a newer version; a level that isn't fully understood is better refused.
    /// </param>
    /// <exception cref="SerializationException">The bytes are damaged, or name a type that can't be stored.</exception>
    public static object Read(byte[] bytes, GraphTypes types = null, bool skipUnknown = false) =>
        GraphReader.Read(new MemoryStream(bytes), types ?? GraphTypes.Game, skipUnknown, out _);

    /// <summary>Reads what this version knows.</summary>
    /// <param name="bytes">From wherever.</param>
    /// <param name="hasLeftOut">There was more in them.</param>
    /// <exception cref="SerializationException">The bytes are damaged.</exception>
    public static object ReadKnown(byte[] bytes, out bool hasLeftOut) =>
        GraphReader.Read(new MemoryStream(bytes), GraphTypes.Game, skipsUnknown: true, out hasLeftOut);
}
