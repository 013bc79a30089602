/*
 * Loads a set of options, shows them and raises m_OnOptionSet with the id of the chosen one. The
 * movie waits for done, which is called at once if loading fails or brings no options. Otherwise
 * End calls it, after a choice or when the presenter reports a failure.
 */
using System;
using Game.Foundation;
using OvellPlugins.ContentManagement;
using RorirIzido;

namespace Meta.Story;

/// <summary>Lets the player choose how the story goes on. Where no choice can be offered, the movie goes on without one.</summary>
public class InteractiveActionFrame : Frame
{
    public InteractiveActionWizard m_InteractiveActionWizard;
    public IContentLoader m_AssetLoader;
    public IntEvent m_OnOptionSet = new();

    public override CTween GetFrame() => Await(done => m_AssetLoader.LoadAsync(this, (content, isLoaded) =>
    {
        if (isLoaded && content is IInteractiveInfos { Options: { Length: > 0 } options })
            Offer(options, done);
        else
            done();
    }));

    public override string GetName() => "Interactive action";
    public override string FindFault() => m_InteractiveActionWizard == null || m_AssetLoader is null ? "it lacks its options or who shows them" : null;

    void Offer(IInteractiveOption[] options, Action done)
    {
        m_InteractiveActionWizard.Initialize();
        var presenter = m_InteractiveActionWizard.Presenter;
        // Subscribed before Open, so that a choice can't come before its handler.
        presenter.OnOptionSelect += Presenter_OnOptionSelect;
        presenter.Open(options, onFailure: End);

        void Presenter_OnOptionSelect(int optionId)
        {
            // Raised before End, so the listeners have heard the choice when the movie goes on.
            m_OnOptionSet.Raise(optionId);
            End();
        }

        void End()
        {
            // Removed so that this handler doesn't answer again when the presenter is used later.
            presenter.OnOptionSelect -= Presenter_OnOptionSelect;
            done();
        }
    }
}
