using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Ui;

namespace Game.Services;

public interface ISessionConflictView
{
    void Configure(SessionConflictMediator mediator, SessionConflictView.Settings settings);
    void Open();
    void Close();
}

public class SessionConflictMediator(ISessionConflictPresenter presenter)
{
    public void ButtonClick() => presenter.ReconnectOrReload();
}

/// <summary>Says that the game is, or was, open elsewhere. It is no window of a scene's stack: nothing may cover it, and it outlasts scenes.</summary>
public class SessionConflictView : Component, ISessionConflictView
{
    [Stored]
    public class Settings
    {
        public LocalizedString m_Title = new();
        public LocalizedString m_Description = new();
        public LocalizedString m_ButtonText = new();
    }

    public TextEvent m_OnTitleChanged = new();
    public TextEvent m_OnDescriptionChanged = new();
    public TextEvent m_OnButtonChanged = new();
    public PopupPanel m_Window;
    public Button m_Button;

    SessionConflictMediator mediator;

    public void Configure(SessionConflictMediator mediator, Settings settings)
    {
        if (this.mediator is null)
            m_Button.OnClick.Add(() => this.mediator.ButtonClick());
        this.mediator = mediator;
        m_OnTitleChanged.Raise(settings.m_Title);
        m_OnDescriptionChanged.Raise(settings.m_Description);
        m_OnButtonChanged.Raise(settings.m_ButtonText);
    }

    public void Open()
    {
        if (!m_Window.IsActive)
            m_Window.OpenPanel();
    }

    public void Close()
    {
        if (m_Window.IsActive)
            m_Window.ClosePanel();
    }
}
