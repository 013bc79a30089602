/*
 * Carries arrays of flat or spatial points to scene event listeners.
 */
using System.Numerics;
using Engine;

namespace RorirIzido;

public class Points2Event : SceneEvent<Vector2[]>;
public class Points3Event : SceneEvent<Vector3[]>;
