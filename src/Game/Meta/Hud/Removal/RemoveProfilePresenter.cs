using System;
using DataManagement;
using Engine;
using Game.Ui;
using OvellPlugins.Patterns.Factory;
using Testing.Extentions;
using Velmora.UI;

namespace Meta.RemoveProfile;

public interface IConfirmObserver
{
    void ApplyAction();
    void CancelAction();
}

/// <summary>Asks twice, then sets the date from which the next start of the game wipes the profile. A start before that date calls it off.</summary>
public class RemoveProfilePresenter : IDisposable, IConfirmObserver
{
    static readonly TimeSpan m_RemoveProfileTime = TimeSpan.FromDays(15);
    static readonly TimeSpan m_TestRemoveProfileTime = TimeSpan.FromMinutes(10);

    readonly IFactory<DialogDirectionWindow> m_WindowFactory;
    readonly IFactory<ProfileDeletionConfirmationWindow> m_AcceptWindowFactory;
    readonly IMenuButton m_Button;
    DialogDirectionWindow m_Window;
    ProfileDeletionConfirmationWindow acceptWindow;

    public RemoveProfilePresenter(IFactory<IMenuButton> buttonFactory, IFactory<DialogDirectionWindow> windowFactory, IFactory<ProfileDeletionConfirmationWindow> acceptWindowFactory)
    {
        (m_WindowFactory, m_AcceptWindowFactory) = (windowFactory, acceptWindowFactory);
        m_Button = buttonFactory.Create();
        m_Button?.OnClick += OpenWindow;
    }

    static RemoveProfileData Removal => Profile.RemoveProfileData;

    public static bool EnvironmentIsDebug() => Utils.PasswordIsActual() || Utils.IsTestBuild;

    /// <summary>Who starts the game in time keeps their profile, with or without a connection.</summary>
    public static void CancelIfInTime()
    {
        if (!Removal.IsDue)
            CallOff();
    }

    /// <summary>Without a service the date passes and nothing happens. Who then plays on keeps the profile, too.</summary>
    public static void CancelIfPlayedOn()
    {
        if (Removal.IsDue)
            CallOff();
    }

    public void OpenWindow()
    {
        if (m_Window == null)
        {
            m_Window = m_WindowFactory.Create();
            m_Window.IfAlive()?.onApply.Add(OpenAcceptWindow);
            m_Window.IfAlive()?.onCancel.Add(SaveProfile);
        }
        m_Window.IfAlive()?.OpenWindow();
    }

    public void OpenAcceptWindow()
    {
        if (acceptWindow == null)
        {
            acceptWindow = m_AcceptWindowFactory.Create();
            acceptWindow.IfAlive()?.Initialize();
            acceptWindow.IfAlive()?.AttachObserver(this);
        }
        acceptWindow.IfAlive()?.Open();
    }

    public void RemoveProfile()
    {
        Removal.RemoveProfileDate = TimeHelper.Now + (EnvironmentIsDebug() ? m_TestRemoveProfileTime : m_RemoveProfileTime);
        DataManager<Repository>.Save();
        m_Window.IfAlive()?.CloseWindow();
    }

    /// <summary>Keeps the profile.</summary>
    public void SaveProfile()
    {
        if (CallOff())
            DataBase.CommitChanges();
        m_Window.IfAlive()?.CloseWindow();
    }

    public void ApplyAction() => RemoveProfile();

    /// <summary>The first question stays open.</summary>
    public void CancelAction() { }

    public void Dispose()
    {
        m_Button?.OnClick -= OpenWindow;
        m_Window?.onApply.Remove(OpenAcceptWindow);
        m_Window?.onCancel.Remove(SaveProfile);
        acceptWindow?.DetachObserver();
    }

    /// <summary>False when nothing was pending.</summary>
    static bool CallOff()
    {
        if (Removal.IsProfileRemoved)
            return false;
        Removal.IsProfileRemoved = true;
        DataManager<Repository>.Save();
        return true;
    }
}
