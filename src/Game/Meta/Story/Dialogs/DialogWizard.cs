using System;
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using RorirIzido;
using Testing.Extentions;

namespace Meta.Story;

/// <summary>A live event's introduction, played in place of the story's own movies.</summary>
public interface IEventDialogStarter
{
    bool IsAvailable { get; }
    IContentLoader BackgroundLoader { get; }

    CTweenQueue DialogTween();
}

/// <summary>Plays a scene's dialogs, one at a time.</summary>
public class DialogWizard : Component
{
    public Rectangle m_DialogViewParent;
    public IContentLoader m_DialogViewLoader;
    public DialogCharacterViewSettings m_CharacterAnimationSettings;
    public DialogAnimationSettings m_DialogAnimationSettings;
    public DialogSideSettings m_DialogSideSettings;

    /// <summary>They stand in for a dialog's own characters of the same name.</summary>
    public CharacterInfoAsset[] m_MainCharacters = [];

    public event Action onInitialize;

    public DialogPresenter Presenter { get; private set; }

    public void Initialize()
    {
        if (Presenter is not null)
            return;
        var windows = new BehaviourFactory<IDialogView>(m_DialogViewLoader, m_DialogViewParent);
        Presenter = new DialogPresenter(windows, m_DialogAnimationSettings, m_CharacterAnimationSettings, m_DialogSideSettings, m_MainCharacters);
        onInitialize?.Invoke();
    }

    /// <summary>Calls back once, also when nothing could be shown. A dialog that comes while another runs waits for it.</summary>
    /// <param name="onPhraseEnded">Hears the number of each phrase of this dialog, once it is typed.</param>
    public void RunDialog(DialogAsset dialogAsset, Action onComplete, Action<int> onPhraseEnded = null)
    {
        Initialize();
        if (Utils.GetToggle(Utils.SkipDialogs))
        {
            onComplete?.Invoke();
            return;
        }
        if (Presenter.IsRunning)
        {
            CTween.WaitWhile(() => Presenter.IsRunning, () => RunDialog(dialogAsset, onComplete, onPhraseEnded)).Play();
            return;
        }
        Presenter.OnDialogCompleted += Completed;
        Presenter.OnPhraseEnded += onPhraseEnded;
        Presenter.Run(dialogAsset);

        void Completed()
        {
            Presenter.OnDialogCompleted -= Completed;
            Presenter.OnPhraseEnded -= onPhraseEnded;
            onComplete?.Invoke();
        }
    }

    [Operation] public void Next() => Presenter?.MoveNext();

    protected override void OnDestroyed() => Presenter?.Dispose();
}
