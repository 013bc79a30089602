using System;
using System.Globalization;
using Engine;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Events;

public interface IEventHolder
{
    void Init(Sprite icon, string countText);

    void UpdateCounter(int oldValue, int value);
}

/// <summary>Counts an event's coins within a level.</summary>
public sealed class EventCurrencyHolder : Component, IEventHolder
{
    public Text eventCurrencyText;
    public Image currencyImage;

    Guid _updateTween;

    public void Init(Sprite icon, string countText) => (currencyImage.Sprite, eventCurrencyText.Content) = (icon, countText);

    public void UpdateCounter(int oldValue, int value)
    {
        var label = eventCurrencyText.Transform;
        Tweening.Replace(ref _updateTween, () => CTween.Group(
            CTween.Queue(label.DoScale(1.2f, 0.1f), label.DoScale(1, 0.3f).SetEase(CTweenEase.EaseOutBack)),
            CTween.Do(oldValue, value, 0.5f, Show).SetEase(CTweenEase.EaseOutCirc)), finishes: false);
    }

    void Show(float count) => eventCurrencyText.Content = MathF.Round(count).ToString(CultureInfo.InvariantCulture);
}
