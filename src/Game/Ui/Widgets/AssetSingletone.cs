using System;
using Engine;

namespace Meta.Offers;

public abstract class AssetSingletoneBase : Record
{
    public const string resourcesFolderPath = "SriptableSingletones";

    /// <summary>Empty for a type of which there can be none.</summary>
    public static string GetObjectNamePath(Type type) => type.IsSubclassOf(typeof(AssetSingletoneBase)) && !type.IsAbstract ? type.Name + "-main" : "";
}

/// <summary>A record of which the game ships one, found by the name of its class.</summary>
public abstract class AssetSingletone<T> : AssetSingletoneBase where T : AssetSingletone<T>
{
    static T m_Instance;

    static AssetSingletone() => World.OnNewWorld(() => m_Instance = null);

    public static string objectNamePath => GetObjectNamePath(typeof(T));
    public static string resourcesFullPath => $"{resourcesFolderPath}/{objectNamePath}";
    public static T Instance => GetInstance(out var instance) ? instance : null;

    public static bool GetInstance(out T instance) => (instance = m_Instance = m_Instance.IfAlive() ?? World.Current.Resources.Load<T>(resourcesFullPath)) is not null;
}
