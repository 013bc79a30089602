using System.Collections.Generic;
using Engine;

namespace Game.Foundation;

// Maps for fields of content.

public class IntStringDictionary : Dictionary<int, string>;
public class StringIntDictionary : Dictionary<string, int>;
public class StringSpriteDictionary : Dictionary<string, Sprite>;

/// <summary>Holds sprites, despite its name.</summary>
public class StringTransformDictionary : Dictionary<string, Sprite>;

/// <inheritdoc cref="StringTransformDictionary"/>
public class StringImageDictionary : Dictionary<string, Sprite>;
