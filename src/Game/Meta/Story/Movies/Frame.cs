using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using RorirIzido;

namespace Meta.Story;

public interface IFramePart
{
    CTween GetFrame();
}

public interface IFrame : IEnumerable<IFramePart>
{
    CTweenGroup GroupFrames();
}

public interface IMovie
{
    CTweenQueue BuildMovie();
}

/// <summary>Acts on one object of the scene, and can be aimed at another.</summary>
public interface IHasTarget
{
    void SetTarget(SceneObject target);

    /// <param name="path">The names from a root down to the object, joined by "/".</param>
    void SetTarget(string path);
}

/// <summary>One step of a scripted scene.</summary>
public abstract class Frame : Component, IFramePart
{
    /// <summary>For authors: whether a movie should hold no second frame of this kind.</summary>
    public virtual bool CantAppendMultipleTask => true;

    /// <summary>Called when the whole scene is built, long before the tween plays.</summary>
    public abstract CTween GetFrame();

    public virtual void Initilize() { }

    /// <summary>The frame and its main setting, for authors.</summary>
    public abstract string GetName();

    /// <summary>What in its settings leads nowhere; null when nothing does.</summary>
    public virtual string FindFault() => null;

    /// <summary>Every kind that can be made of a base class.</summary>
    public static IEnumerable<Type> KindsOf<T>() => typeof(T).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(T)));

    protected static string OnOff(bool isOn) => isOn ? "ON" : "OFF";
    protected static string OpenClose(bool opens) => opens ? "OPEN" : "CLOSE";

    /// <summary>A step that starts something, and lasts until that calls back.</summary>
    protected static CTweenQueue Await(Action<Action> start, float leastSeconds = 0)
    {
        var isDone = false;
        var queue = CTween.Queue().AppendCallback(() => start(() => isDone = true));
        if (leastSeconds > 0)
            queue.AppendInterval(leastSeconds);
        return queue.Append(CTween.WaitUntil(() => isDone));
    }
}
