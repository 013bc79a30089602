using System;
using System.Collections;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Game.Foundation;

namespace GameCore;

public interface IBackgroundSource
{
    /// <summary>Gives null when it has none to offer.</summary>
    Task<Sprite> GetSprite();

    /// <summary>What its picture is tinted with.</summary>
    Color GetColor();
}

public struct BackgroundInfo(string key, IBackgroundSource source)
{
    public string m_Key = key;
    public IBackgroundSource _mBackgroundSource = source;

    public readonly string Key => m_Key;

    public readonly IBackgroundSource BackgroundSource => _mBackgroundSource;
}

/// <summary>Puts the first picture that a source has behind the level: an event's, else the player's own room.</summary>
public sealed class GameBackgroundController : Component
{
    public SpriteEvent m_SetBackground = new();
    public ColorEvent m_SetColorBackground = new();

    /// <summary>Is kept in the picture's shape, and just large enough to cover its parent. May be missing.</summary>
    public Rectangle m_BackTransform;

    /// <summary>Asked last.</summary>
    public IBackgroundSource m_DefaultBackgroundSource;

    public BackgroundInfo[] m_SpriteSources = [];

    /// <summary>Width by height; at first that of what the scene shows by itself.</summary>
    float aspect;

    IBackgroundSource[] Sources => [.. m_SpriteSources.Select(info => info.BackgroundSource).Append(m_DefaultBackgroundSource).Where(Alive.Is)];

    protected override void OnStarted()
    {
        if (m_BackTransform != null)
            aspect = m_BackTransform.Width / m_BackTransform.Height;
        if (m_BackTransform.IfAlive()?.Parent is Rectangle room)
            room.SizeChanged += Cover;
        Cover();
        StartRoutine(InitBackgrounds());
    }

    IEnumerator InitBackgrounds()
    {
        foreach (var source in Sources)
        {
            var loading = source.GetSprite();
            while (!loading.IsCompleted)
                yield return null;
            if (loading.IsFaulted)
                EngineLog.Warning($"{source} has no background to give: {loading.Exception.GetBaseException().Message}");
            if (!loading.IsCompletedSuccessfully || loading.Result == null)
                continue;
            m_SetBackground.Raise(loading.Result);
            m_SetColorBackground.Raise(source.GetColor());
            aspect = loading.Result.Size.X / loading.Result.Size.Y;
            Cover();
            yield break;
        }
    }

    void Cover()
    {
        if (m_BackTransform.IfAlive()?.Parent is Rectangle room)
            m_BackTransform.Size = new Vector2(aspect, 1) * Math.Max(room.Height, room.Width / aspect);
    }

    protected override void OnDestroyed()
    {
        foreach (var source in Sources.OfType<IDisposable>())
            source.Dispose();
    }
}
