using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>Pictures by number, for views that change theirs with the element's layers or state.</summary>
public sealed class SpritesDictionary : Dictionary<int, Sprite[]>;
