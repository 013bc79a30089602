/*
 * Holds the data from which a window's effects are built, and does nothing by itself. An info says
 * from what to what a value goes and with which ease, a context names the object that is changed,
 * and a group adds the common duration. Alpha goes with a canvas group, anchored position with a
 * rectangle, scale with a transform.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using OvellPlugins.Patterns.Factory;
using RorirIzido;

namespace Game.Ui;

/// <summary>One effect of a window: changes that run side by side, for one time.</summary>
[Stored]
public class TweenInfoGroup
{
    public float m_Duration;
    public List<ITweenInfo> m_TweenList = [];

    public List<ITweenInfo> TweenList => m_TweenList;

    public float GetDuration() => m_Duration;
    public void SetDuration(float value) => m_Duration = value;
}

public interface ITweenInfo : IFactoryArgs
{
    ITweenInfo Copy();
}

[Stored]
public abstract class TweenInfo<T> : ITweenInfo
{
    public T m_From;
    public T m_To;
    public CTweenEase m_Ease;

    public T From => m_From;
    public T To => m_To;
    public CTweenEase Ease => m_Ease;

    /// <summary>
    /// A shallow copy is enough for floats and vectors; a T that is a class would be shared between
    /// both.
    /// </summary>
    public ITweenInfo Copy() => (ITweenInfo)MemberwiseClone();
}

/// <summary>
/// Alpha and scale are both floats, so only their separate types tell the handlers apart.
/// </summary>
public class AlphaTweenInfo : TweenInfo<float>;
public class AnchoredPositionTweenInfo : TweenInfo<Vector2>;
public class ScaleTweenInfo : TweenInfo<float>;

/// <summary>Something that an effect can change.</summary>
public interface ITweenContext;

[Stored]
public class CanvasGroupTweenContext : ITweenContext
{
    public CanvasGroup m_CanvasGroup;

    public CanvasGroup CanvasGroup => m_CanvasGroup;
}

[Stored]
public class RectTransformTweenContext : ITweenContext
{
    public Rectangle m_RectTransform;

    public Rectangle RectTransform => m_RectTransform;
}

[Stored]
public class TransformTweenContext : ITweenContext
{
    public Transform m_Transform;

    public Transform Transform => m_Transform;
}
