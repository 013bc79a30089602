using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using GameCore;

/// <summary>What many parts of the game share: the text form of rule modules, small rules of chance and matching, copies of templates.</summary>
public static class Library
{
    const float ConnectionTimeLimit = 3;

    /// <summary>The object with all that it refers to, as one line of text.</summary>
    public static string SerializeToString<TData>(TData settings) => Convert.ToBase64String(ObjectGraph.Write(settings));

    /// <summary>The object that such a text holds, ready for use; nothing for an empty text.</summary>
    public static TData DeserializeFromString<TData>(string settings) where TData : IInitable
    {
        if (string.IsNullOrEmpty(settings))
            return default;
        var data = (TData)ObjectGraph.Read(Convert.FromBase64String(settings));
        data.Init([]);
        return data;
    }

    /// <summary>A routine that asks for a page of the service and tells whether it came in time.</summary>
    public static IEnumerator CheckInternetConnection(Action<bool> action, string page = "/")
    {
        var request = WebRequest.Get(page).Send();
        for (var timeLeft = ConnectionTimeLimit; timeLeft > 0 && !request.IsDone; timeLeft -= World.Current.Time.RealDelta)
            yield return null;

        var isConnected = request.Result == WebResult.Success;
        if (isConnected)
            EngineLog.Info("internet");
        action(isConnected);
    }

    /// <summary>Only old phones are that weak.</summary>
    public static bool isLowAndroid => false;

    /// <summary>1 or -1.</summary>
    public static float RandomSign() => FlipCoin() ? 1 : -1;

    public static bool FlipCoin() => World.Current.Random.Value > 0.5f;

    /// <summary>Some of the elements, in random order, drawn anew at every walk.</summary>
    public static IEnumerable<T> SelectRandomElements<T>(IEnumerable<T> original, int count, bool expel) => original.Shuffle().Take(count);

    /// <summary>A copy at the top of the scene, upright.</summary>
    public static SceneObject InstantiateGlobal(SceneObject original, Vector3 position, float scale)
    {
        var copy = original.Clone(position, Quaternion.Identity);
        copy.Transform.LocalScale = new Vector3(scale);
        return copy;
    }

    /// <summary>A copy under the parent, upright in the world.</summary>
    public static SceneObject InstantiateLocal(SceneObject original, Transform parent, Vector3 position, float scale)
    {
        var copy = original.Clone(parent.SceneObject);
        copy.Transform.LocalScale = new Vector3(scale);
        copy.Transform.LocalPosition = position;
        copy.Transform.Rotation = Quaternion.Identity;
        return copy;
    }

    public static SceneObject InstantiateLocal(SceneObject original, Transform parent, float scale) =>
        InstantiateLocal(original, parent, Vector3.Zero, scale);

    /// <summary>A new empty object under the parent, turned as the parent is.</summary>
    public static SceneObject CreateLocal(Transform parent, Vector3 position, float scale)
    {
        var made = parent.SceneObject.AddChild("");
        made.Transform.LocalScale = new Vector3(scale);
        made.Transform.LocalPosition = position;
        return made;
    }

    /// <summary>Which bang power-up appears for that one of the turns left at a level's end, counted from 0.</summary>
    public static int getBombIndex(int turn) => (turn < 10, int.IsEvenInteger(turn)) switch
    {
        (true, true) => 1,
        (true, false) => 0,
        (false, true) => 2,
        (false, false) => 1,
    };

    /// <summary>The coins that an element of that subtype is worth at a level's end.</summary>
    public static int GoldByAttribute(LevelDifficulty difficulty, int subtype) => (difficulty, subtype) switch
    {
        (LevelDifficulty.Replay, -1 or 3) => 2,
        (LevelDifficulty.Replay, _) => 1,
        (_, -1) => 3,
        (_, 2 or 3) => 2,
        _ => 1,
    };

    /// <summary>How the chain lies that reaches from a cell in both directions.</summary>
    public static ChainType ChainTypeByDirection(Direction dir1, Direction dir2) => (dir1, dir2) switch
    {
        (Direction.Up, Direction.Down) or (Direction.Down, Direction.Up) => ChainType.Vertical,
        (Direction.Left, Direction.Right) or (Direction.Right, Direction.Left) => ChainType.Horizontal,
        _ => ChainType.TType,
    };

    public static ChainType InverseDirection(ChainType original) => original switch
    {
        ChainType.Horizontal => ChainType.Vertical,
        ChainType.Vertical => ChainType.Horizontal,
        _ => original,
    };

    public static Direction InverseDirection(Direction original) => original switch
    {
        Direction.Up => Direction.Down,
        Direction.Right => Direction.Left,
        Direction.Down => Direction.Up,
        Direction.Left => Direction.Right,
        _ => original,
    };
}
