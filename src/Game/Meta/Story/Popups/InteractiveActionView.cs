/*
 * Shows a question and makes one button per answer by cloning a sample. Each button gets its place
 * in the options as its index, and a click carries that index through the button's OnClick to the
 * view's OnOptionSelect. The view doesn't close itself on a click; that is up to whoever listens.
 * Opening, texts and icons go out as events.
 */
using System;
using System.Linq;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Foundation;

namespace Meta.Story;

public interface IInteractiveActionView
{
    event Action<int> OnOptionSelect;

    void AssignOptions(IInteractiveOption[] options);
    void Open();
    void Close();
}

/// <summary>A question with a button for each answer. Content binds its events to what is seen.</summary>
public class InteractiveActionView : Component, IInteractiveActionView
{
    public InteractiveActionButton m_ButtonSample;
    public Rectangle m_Parent;
    public SceneEvent m_OnOpen = new(), m_OnClose = new(), m_OnStart = new();
    public LocalizedString m_Phrase = new();
    public TextEvent m_OnSetPhrase = new();
    public IReplaceInfo[] m_ReplaceInfos = [];

    InteractiveActionButton[] _buttons = [];

    public event Action<int> OnOptionSelect;

    public void Open() => m_OnOpen.Raise();
    public void Close() => m_OnClose.Raise();

    public void AssignOptions(IInteractiveOption[] options)
    {
        // _buttons is what remembers the earlier clones, so they are destroyed before it is
        // overwritten; otherwise the old answers would stay beside the new.
        foreach (var button in _buttons)
            button.SceneObject.Destroy();
        _buttons = [.. options.Select(MakeButton)];
    }

    protected override void OnStarted()
    {
        ShowPhrase(m_Phrase);
        m_Phrase.OnTextUpdated += ShowPhrase;
        m_OnStart.Raise();
    }

    protected override void OnDestroyed() => m_Phrase.OnTextUpdated -= ShowPhrase;

    /// <summary>
    /// Replacers run in array order, each on the result of the one before, so their order can
    /// matter; with none the phrase passes unchanged.
    /// </summary>
    void ShowPhrase(string phrase) => m_OnSetPhrase.Raise(m_ReplaceInfos.Aggregate(phrase, (text, replacer) => replacer.Replace(text)));

    InteractiveActionButton MakeButton(IInteractiveOption option, int index)
    {
        var button = m_ButtonSample.SceneObject.Clone(m_Parent.SceneObject).Get<InteractiveActionButton>();
        button.SetIndex(index);
        button.SetLabel(option.Label);
        button.SetIcon(option.Icon);
        // The event is read at the click, so listeners added after the button was made are told
        // too.
        button.OnClick += chosen => OnOptionSelect?.Invoke(chosen);
        // Switched on last, when index, label and icon are set.
        button.SceneObject.Active = true;
        return button;
    }
}

public class InteractiveActionButton : Component
{
    public SpriteEvent m_OnSetIcon = new();
    public TextEvent m_OnSetLabel = new();

    public event Action<int> OnClick;

    public int Index { get; private set; }

    public void SetIndex(int index) => Index = index;
    public void SetIcon(Sprite picture) => m_OnSetIcon.Raise(picture);
    public void SetLabel(string text) => m_OnSetLabel.Raise(text);
    [Operation] public void InvokeOnButtonClick() => OnClick?.Invoke(Index);
}
