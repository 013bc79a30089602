using Engine;
using Game.Delivery;
using Game.Ui;

namespace Content.Popups;

/// <summary>The window that explains a feature in a few pictures, one beside the other.</summary>
static class HowToPlay
{
    const float CardWidth = 250, Step = 296;

    /// <summary>Takes up to four steps.</summary>
    public static HowToPlayPopup Make(LocalizedString title, params (Sprite Picture, LocalizedString Words)[] steps)
    {
        var window = Frame.Bare(new HowToPlayPopup { Delay = 0.07f });
        var root = window.SceneObject.InReadingOrder();
        window.m_GraphicRaycaster = root.Get<CanvasGroup>();
        window.m_BlockRaycast = root.Anywhere();
        window.m_BlockRaycast.Interactable = false;
        window.m_BlockRaycast.OtherShortcut = Key.Escape;

        var heading = root.Arch(title, 600, y: 222).SceneObject.Parent!;
        var cards = steps.Select((step, i) => Card(root, step.Picture, step.Words, (i - (steps.Length - 1) / 2f) * Step, isFirst: i == 0));
        window.Panels = [.. cards.Prepend(heading).Select(Appearing)];
        window.m_TapInfo = Appearing(root.TapHint(-290).SceneObject);
        return window;
    }

    static PopupPanel Appearing(SceneObject part) => part.Add(new TweenPanel { m_OpenTime = 0.3f }).Hidden();

    static SceneObject Card(SceneObject root, Sprite picture, LocalizedString words, float x, bool isFirst)
    {
        const float pictureY = 66;
        var card = root.Plate(Art.Ui.Panel, CardWidth, 340, x, -50, 0.7f).InReadingOrder();
        card.Shine(230, y: pictureY);
        card.Icon(picture, 140, y: pictureY);
        card.Label(words, 26, CardWidth - 56, 122, y: -80);
        if (!isFirst)
            card.Picture(Art.Ui.IconRight, 48, -Step / 2).LeadingOn();
        return card;
    }
}
