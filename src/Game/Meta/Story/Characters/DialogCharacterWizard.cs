/*
 * Sets up one character in a scene without a dialog: a component holds the asset, view and
 * settings and builds a manager from them. Initialize, called from OnCreated or by hand, makes the
 * Manager, and OnStarted may then give it a first emotion. CharacterWizard fixes this order, and
 * the subclasses supply the manager, the starting emotion and the clean-up for pictured and
 * animated characters.
 */
using System;
using Engine;

namespace Meta.Story;

public interface IDialogCharacterWizard : IDisposable
{
    IDialogCharacterManager Manager { get; }

    void Initialize();
}

/// <summary>Puts a character on a view outside of dialogs.</summary>
public abstract class CharacterWizard<TAsset> : Component, IDialogCharacterWizard
{
    /// <summary>
    /// When off, Initialize or InitializeManager has to be called before OnStarted if
    /// m_SetEmotionOnStart is on, since the Manager is used there unchecked.
    /// </summary>
    public bool m_InitializeOnAwake;
    public bool m_SetEmotionOnStart;

    /// <summary>The first emotion is there at once.</summary>
    public bool m_ImmediateTransaction;
    public DialogCharacterViewSettings m_CharacterSettings;
    public DialogAnimationSettings m_DialogSettings;
    public TAsset m_CharacterAsset;
    public int m_Side;

    public IDialogCharacterManager Manager { get; private set; }

    protected abstract int StartEmotion { get; }

    public void Initialize() => InitializeManager(m_Side, m_CharacterAsset);

    /// <summary>Only the first call counts.</summary>
    public void InitializeManager(int side, TAsset asset) => Manager ??= CreateManager(side, asset);

    public abstract void Dispose();

    protected abstract IDialogCharacterManager CreateManager(int side, TAsset asset);

    protected override void OnCreated()
    {
        if (m_InitializeOnAwake)
            Initialize();
    }

    protected override void OnStarted()
    {
        if (m_SetEmotionOnStart)
            Manager.SetEmotion(StartEmotion, m_ImmediateTransaction ? CharacterPresenter.Instant : m_DialogSettings.SelectCharacterDuration);
    }
}

public class DialogCharacterWizard : CharacterWizard<CharacterInfoAsset>
{
    /// <summary>Who is shown, and with which face.</summary>
    [Stored]
    public class Settings
    {
        public CharacterInfoAsset CharacterAsset;
        [CharacterEmotion(nameof(CharacterAsset))] public int Emotion;
    }

    [CharacterEmotion(nameof(m_CharacterAsset))] public int m_StartEmotion;
    public DialogCharacterView m_CharacterView;

    protected override int StartEmotion => m_StartEmotion;

    public override void Dispose() => Manager?.Dispose();

    protected override IDialogCharacterManager CreateManager(int side, CharacterInfoAsset asset) =>
        new DialogCharacterManager(m_CharacterSettings, m_DialogSettings, asset, m_CharacterView, side);
}

public class DialogAnimatedCharacterWizard : CharacterWizard<AnimatedCharacterInfoAsset>
{
    public string m_StartingAnimation = "";
    public DialogAnimatedCharacterView m_CharacterView;

    /// <summary>
    /// Content names the animation, and the manager is given its index. A name the asset lacks
    /// gives -1.
    /// </summary>
    protected override int StartEmotion => Array.IndexOf(m_CharacterAsset.EmotionNames, m_StartingAnimation);

    /// <summary>
    /// Ends the view and the asset directly, whether or not a manager was made. The asset must not
    /// be used elsewhere afterwards.
    /// </summary>
    public override void Dispose()
    {
        if (m_CharacterView != null)
            m_CharacterView.Dispose();
        m_CharacterAsset?.Dispose();
    }

    protected override IDialogCharacterManager CreateManager(int side, AnimatedCharacterInfoAsset asset)
    {
        // The data goes in before any manager exists to ask the view for an animation.
        m_CharacterView.SetSkeletonData(asset.SkeletonData);
        return new DialogAnimatedCharacterManager(m_CharacterSettings, m_DialogSettings, asset, m_CharacterView, side);
    }

    protected override void OnDestroyed() => Dispose();
}
