/*
 * Builds a RemoveProfilePresenter when the component starts, provided there is a web service, and
 * disposes it with the component. The presenter gets three factories: for the button in the
 * settings, the first question and the typed confirmation. The button view passes its Click on as
 * the OnClick event that the presenter listens to.
 */
using System;
using Engine;
using Game.Ui;
using Meta.Hud;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Velmora.UI;

namespace Meta.RemoveProfile;

/// <summary>Puts the button that deletes the profile into the settings.</summary>
public class RemoveProfileWizard : Component
{
    public SettingsWindowController m_SettingsWindowController;
    public Transform m_WindowsParent;
    public ContentLoader m_ButtonLoader, m_RemoveProfileWindowLoader, m_RemoveProfileAcceptWindowLoader;

    RemoveProfilePresenter m_Presenter;

    protected override void OnStarted()
    {
        // Only a service carries it out.
        if (World.Web is null)
            return;
        m_Presenter = new(
            new BehaviourFactory<IMenuButton>(m_ButtonLoader, m_SettingsWindowController.GetRemoveProfileButtonParent()),
            new BehaviourFactory<DialogDirectionWindow>(m_RemoveProfileWindowLoader, m_WindowsParent),
            new BehaviourFactory<ProfileDeletionConfirmationWindow>(m_RemoveProfileAcceptWindowLoader, m_WindowsParent));
    }

    /// <summary>
    /// The presenter is null if OnStarted left early.
    /// </summary>
    protected override void OnDestroyed() => m_Presenter?.Dispose();
}

public class RemoveProfileButtonView : Component, IMenuButton
{
    public event Action OnClick;

    /// <summary>
    /// Enabled is the active flag of the scene object itself, so SetEnable(false) takes the button
    /// away instead of greying it out.
    /// </summary>
    public bool IsEnabled => SceneObject.Active;

    public void SetEnable(bool enable) => SceneObject.Active = enable;

    [Operation]
    public void Click() => OnClick?.Invoke();
}
