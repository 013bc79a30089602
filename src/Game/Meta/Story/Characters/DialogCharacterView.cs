/*
 * Turns a story character's highlight, alpha, size and position into something visible.
 * CharacterView does the sums, blending between the inactive and active values of the settings,
 * and passes the results to ShowTint, ShowScale and ShowPlace, which its two subclasses fill in.
 * DialogCharacterView raises events for content to act on, while DialogAnimatedCharacterView
 * writes straight to its skeleton and transform. The settings have to be given before SetHighlight
 * or SetSize is called, as both read them without a check.
 */
using System;
using System.Numerics;
using Engine;
using Game.Foundation;

namespace Meta.Story;

public interface IHasSize
{
    /// <summary>
    /// The scale worked out from the settings, not the 0 to 1 that SetSize was given.
    /// </summary>
    float Size { get; }

    /// <param name="value">0 for one who listens, 1 for the speaker.</param>
    void SetSize(float value);
}

public interface IHasPosition
{
    float Position { get; }

    void SetPosition(float value);
}

/// <summary>What a character shows, whether as a picture or as a figure.</summary>
public interface ICharacterView : IHasSize, IHasPosition
{
    void SetActive(bool active);
    void SetHighlight(float value);
    void SetLastSibling();
    void SetAlpha(float value);
}

public interface IDialogCharacterView : ICharacterView
{
    void SetDialogCharacterViewSettings(DialogCharacterViewSettings settings);
    void SetEmotion(Sprite picture, float animationTime);
}

public interface IDialogAnimatedCharacterView : ICharacterView, IDisposable
{
    void SetViewSettings(DialogCharacterViewSettings settings);
    void SetEmotion(string emotionName, bool loop);
}

/// <summary>Works out a character's tint and size from the settings.</summary>
public abstract class CharacterView : Component, ICharacterView
{
    DialogCharacterViewSettings _settings;
    /// <summary>
    /// SetHighlight replaces the colour and keeps the alpha, SetAlpha does the reverse, so tint and
    /// fade can run side by side. Until the first SetAlpha the alpha is that of Color.Clear,
    /// whatever alpha the settings' colours have.
    /// </summary>
    Color _color = Color.Clear;

    public float Size { get; private set; }
    public float Position { get; private set; }

    /// <summary>
    /// Size takes the listener's value at once, but nothing is drawn with it: ShowScale runs only
    /// from SetSize.
    /// </summary>
    public void SetViewSettings(DialogCharacterViewSettings settings) => (_settings, Size) = (settings, settings.InactiveCharacterSize);
    public void SetActive(bool active) => SceneObject.Active = active;

    public void SetHighlight(float value)
    {
        var tint = Color.Lerp(_settings.InactiveCharacterColor, _settings.ActiveCharacterColor, value);
        _color = tint.WithAlpha(_color.A);
        ShowTint(_color);
    }

    public void SetAlpha(float value)
    {
        _color = _color.WithAlpha(value);
        ShowTint(_color);
    }

    /// <summary>
    /// The blend is linear and not clamped. With the default settings 0 gives 850, 1 gives 750 and
    /// 0.25 gives 825, so the speaker has the smaller number.
    /// </summary>
    public void SetSize(float value)
    {
        Size = float.Lerp(_settings.InactiveCharacterSize, _settings.ActiveCharacterSize, value);
        ShowScale(new(Size));
    }

    public void SetPosition(float value)
    {
        Position = value;
        ShowPlace(new(value, 0));
    }

    public abstract void SetLastSibling();

    /// <summary>
    /// Siblings count from 0, so among four children this one moves to index 3. It needs a parent.
    /// </summary>
    [Operation] public void BringToFront() => SceneObject.SiblingIndex = SceneObject.Parent.Children.Count - 1;

    protected abstract void ShowTint(Color color);
    protected abstract void ShowScale(Vector3 scale);
    protected abstract void ShowPlace(Vector2 place);
}

/// <summary>A pictured character. Content binds its events to what is seen.</summary>
public class DialogCharacterView : CharacterView, IDialogCharacterView
{
    /// <summary>The picture, and the seconds of the change.</summary>
    public SmoothImageEvent m_OnChangeCharacterEmotion = new();
    public ColorEvent m_OnChangeCharacterHighlight = new();
    public Vector2Event m_OnChangeCharacterPosition = new();
    public Vector3Event m_OnChangeScale = new();
    public SceneEvent m_OnSetFrontCharacterSibling = new();

    public void SetDialogCharacterViewSettings(DialogCharacterViewSettings settings) => SetViewSettings(settings);
    public void SetEmotion(Sprite picture, float animationTime) => m_OnChangeCharacterEmotion.Raise(picture, animationTime);
    /// <summary>
    /// Moves nothing by itself; the order changes only through what is bound to the event.
    /// </summary>
    public override void SetLastSibling() => m_OnSetFrontCharacterSibling.Raise();

    protected override void ShowTint(Color color) => m_OnChangeCharacterHighlight.Raise(color);
    protected override void ShowScale(Vector3 scale) => m_OnChangeScale.Raise(scale);
    protected override void ShowPlace(Vector2 place) => m_OnChangeCharacterPosition.Raise(place);
}

public class SmoothImageEvent : SceneEvent<Sprite, float>;

/// <summary>A character whose emotions are animations.</summary>
public class DialogAnimatedCharacterView : CharacterView, IDialogAnimatedCharacterView
{
    public Skeleton m_SkeletonAnimation;

    public void SetSkeletonData(SkeletonData data) => m_SkeletonAnimation.Data = data;
    public void SetEmotion(string emotionName, bool loop) => m_SkeletonAnimation.Play(emotionName, loop);
    public override void SetLastSibling() => BringToFront();
    public void Dispose() => SceneObject.Destroy();

    protected override void ShowTint(Color color) => m_SkeletonAnimation.Color = color;
    protected override void ShowScale(Vector3 scale) => Transform.LocalScale = scale;
    protected override void ShowPlace(Vector2 place) => Rectangle.AnchoredPosition = place;
}
