using System;
using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;
using Testing.Extentions;

namespace Meta.Rooms;

/// <summary>Floats over a piece that can be bought.</summary>
public class BuyFurniturButton : InitializableBehavior
{
    const float MIN_SCALE = 0.4f, MAX_SCALE = 1, SHOW_DURATION = 0.25f, HIDE_DURATION = 0.1f;

    public Image m_Icon;
    public Image m_CurrencyIcon;
    public Text m_PriceText;

    [NotStored] public Action OnClick;

    Guid _entryID;
    CanvasGroup _canvasGroup;

    public static BuyFurniturButton Create(
        string name, BuyFurniturButton template, Transform parent, Vector2 position, Sprite sprite, Sprite currencyIcon, string price, Action onClick)
    {
        var button = template.SceneObject.Clone(parent.SceneObject).Get<BuyFurniturButton>();
        button.StartInitialization();
        button.Name = name;
        button.Transform.Position = new(position, 0);
        button.OnClick = onClick;
        button.m_Icon.Sprite = sprite;
        button.m_CurrencyIcon.Sprite = currencyIcon;
        button.m_PriceText.Content = price;
        return button;
    }

    public override void Initialize()
    {
        _canvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        SceneObject.GetOrAdd<EventTrigger>().Add(PointerEventKind.Click, PointerClick);
    }

    public void PointerClick(PointerEvent pointer) => InvokePointerClick();
    [Operation] public void InvokePointerClick() => OnClick?.Invoke();

    public void Show() => VisibilityTween(true, SHOW_DURATION).Play();
    public void Hide() => VisibilityTween(false, HIDE_DURATION).Play();

    protected override void OnDestroyed() => CTween.Destroy(_entryID, false);

    CTween VisibilityTween(bool show, float time)
    {
        var queue = CTween.Queue();
        queue.AppendCallback(() =>
        {
            CTween.Destroy(_entryID, false);
            _entryID = queue.ID;
            _canvasGroup.BlocksPointer = false;
            if (show)
                SceneObject.Active = true;
        });
        if (show)
            queue.Append(CTween.Group(_canvasGroup.DoFade(1, time / 2), Transform.DoScale(MAX_SCALE, time).SetEase(CTweenEase.EaseOutBack, 3)));
        else if (!Utils.GetToggle(Utils.FastBuy))
            queue.Append(CTween.Group(_canvasGroup.DoFade(0, time), Transform.DoScale(MIN_SCALE, time).SetEase(CTweenEase.EaseInCirc)));
        return queue.AppendCallback(() => (SceneObject.Active, _canvasGroup.BlocksPointer) = (show, true));
    }
}
