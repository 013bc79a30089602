/*
 * Puts a choice before the player and reports the index taken. The first Open has the factory
 * create the view, and later ones reuse it with new options. A click travels from the view to
 * SelectOption, which tells the presenter's listeners and then closes the view. Separately, the
 * helper component turns a stored or given index into a text for a movie.
 */
using System;
using Engine;
using Game.App;
using Game.Foundation;
using Meta.Rooms;
using OvellPlugins.Patterns.Factory;

namespace Meta.Story;

public class InteractiveActionWizard : ModuleWizard<InteractiveActionPresenter, IInteractiveActionView>
{
    protected override InteractiveActionPresenter CreatePresenter(IFactory<IInteractiveActionView> factory) => new(factory);
}

/// <summary>Offers a choice, and tells what the player took.</summary>
public class InteractiveActionPresenter(IFactory<IInteractiveActionView> factory) : IDisposable
{
    public const string Signature = "Interactive Action Presenter";

    IInteractiveActionView _view;

    public event Action<int> OnOptionSelect;

    public void Open(IInteractiveOption[] optionInfos, Action onFailure = null)
    {
        if (_view is not null)
        {
            _view.AssignOptions(optionInfos);
            _view.Open();
            return;
        }
        factory.CreateAsync((view, isCreated) =>
        {
            if (!isCreated)
            {
                onFailure?.Invoke();
                return;
            }
            _view = view;
            _view.OnOptionSelect += SelectOption;
            // Now that _view is set, this second call takes the branch above and shows the
            // options.
            Open(optionInfos);
        });
    }

    public void Dispose()
    {
        if (_view is not null)
            factory.ReleaseInstance(_view);
        // With the field cleared, a later Open creates a new view instead of using the released
        // one.
        _view = null;
    }

    void SelectOption(int index)
    {
        // Listeners hear of the choice while the window is still open, and _view must still be set
        // when they return.
        OnOptionSelect?.Invoke(index);
        _view.Close();
    }
}

/// <summary>Lets a later movie take the way that the player chose earlier.</summary>
public class InterfactiveActionTutorPathHelper : Component
{
    /// <summary>What is handed on for each choice.</summary>
    public string[] m_VariantArgs = [];
    public TextEvent m_OnVariantSelect = new();
    public RoomActionVariantAssetReference m_VariantAsset;
    public int m_DefultAutoselectId;

    /// <summary>
    /// A stored index from 0 up is used as it is; a negative one gives way to m_DefultAutoselectId.
    /// </summary>
    [Operation] public void AutoSelectVariant() => SelectVariant(m_VariantAsset.SelectedVariantIndex() is >= 0 and var chosen ? chosen : m_DefultAutoselectId);

    [Operation]
    public void SelectVariant(int index)
    {
        // As uint, -1 becomes 4294967295, so this one test drops negative and too large indexes
        // without raising the event.
        if ((uint)index < m_VariantArgs.Length)
            m_OnVariantSelect.Raise(m_VariantArgs[index]);
    }
}
