/*
 * Plays dialogs as steps of a movie, through a DialogManager or a DialogWizard. Both frames give
 * the player a done callback by way of Await, and end once it is called. The wizard's frame also
 * passes a handler for the end of each phrase, which raises the event kept under the phrase's
 * number.
 */
using System.Collections.Generic;
using Engine;
using Game.App;
using OvellPlugins.ContentManagement;
using RorirIzido;

namespace Meta.Story;

/// <summary>Plays a dialog through the scene's dialog manager.</summary>
public class DialogFrame : Frame
{
    public DialogAsset m_Dialog;
    public bool m_NeedLoadDialog;
    public IContentLoader m_Loader;
    public DialogManager m_Player;

    public override CTween GetFrame()
    {
        // Loading happens while the frame is built. If it fails, or yields something other than a
        // DialogAsset, m_Dialog is played instead.
        var dialog = m_NeedLoadDialog && m_Loader.Load(out var content) && content is DialogAsset loaded ? loaded : m_Dialog;
        return Await(done => m_Player.RunDialog(dialog, done), leastSeconds: 0.1f);
    }

    public override string GetName() => $"[Dialog: {m_Dialog.IfAlive()?.Name ?? "NULL"}]";
    public override string FindFault() => m_Player == null ? "nobody plays it" : null;
}

public class PhraseEventDictionary : Dictionary<int, SceneEvent>;

/// <summary>Plays a dialog, and raises events as its phrases end.</summary>
public class DialogWizardFrame : Frame
{
    const float Pause = 0.1f;

    public DialogAsset m_Dialog;
    public DialogWizard m_Player;
    public PhraseEventDictionary m_OnPhrasesEndEvents = [];

    public override CTween GetFrame() => CTween.Queue().AppendInterval(Pause)
        .Append(Await(done => m_Player.RunDialog(m_Dialog, done, CurrentDialogPresenter_OnPhraseEnded), leastSeconds: Pause));

    public override string GetName() => $"[Dialog: {m_Dialog.IfAlive()?.Name ?? "NULL"}]";
    public override string FindFault() => m_Player == null || m_Dialog == null ? "it lacks its dialog or who plays it" : null;

    /// <summary>
    /// A phrase without an entry is passed over: with an event under 2 only, the end of phrase 0
    /// raises nothing.
    /// </summary>
    void CurrentDialogPresenter_OnPhraseEnded(int index) => m_OnPhrasesEndEvents.GetValueOrDefault(index)?.Raise();
}
