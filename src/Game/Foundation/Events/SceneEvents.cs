/*
 * Gives each closed form of the generic scene event a plain class name of its own; the classes add
 * no members, so all behaviour comes from the base.
 */
using System;
using System.Numerics;
using Engine;

namespace Game.Foundation;

// The events that components show to content, by the kind of their argument.

public class ActionEvent : SceneEvent<Action>;
public class BooleanEvent : SceneEvent<bool>;
public class ColorEvent : SceneEvent<Color>;
public class FloatEvent : SceneEvent<float>;
public class IntEvent : SceneEvent<int>;
public class ObjectEvent : SceneEvent<EngineObject>;
public class QuaternionEvent : SceneEvent<Quaternion>;
/// <summary>
/// Alone here in carrying two arguments: the number comes with the axis it belongs to.
/// </summary>
public class RectSizeEvent : SceneEvent<Axis, float>;
public class SpriteEvent : SceneEvent<Sprite>;
public class TextEvent : SceneEvent<string>;
public class Vector2Event : SceneEvent<Vector2>;
public class Vector3Event : SceneEvent<Vector3>;
