using System.Collections.Generic;
using Engine;

/// <summary>Something that the player can be given, as windows show it.</summary>
public interface IGameContent
{
    string Key { get; }
    Sprite Icon { get; }
    int Count { get; }

    /// <summary>The count as text; may be empty.</summary>
    string GetCountLabel();
}

public interface IGameContentCollection : IEnumerable<IGameContent>;
