using System;

namespace RorirIzido.Extentions;

/// <summary>A value of an engine object, as a tween reads and writes it; it copes with an object that is gone.</summary>
public interface ITweenableContext<T>
{
    T GetValue();
    void SetValue(T value);

    /// <summary>Whether the tween is destroyed, with completion, when it finds the object gone.</summary>
    bool AutoDestroyTween { get; set; }

    Guid TweenID { get; set; }
}
