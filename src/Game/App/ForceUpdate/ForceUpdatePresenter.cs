using System;
using Engine;
using Game.Services;
using Game.Ui;
using OvellPlugins.Patterns.Factory;

namespace Game.App;

public interface IForceUpdateView
{
    event Action OnClick;

    void Open();
}

public sealed class ForceUpdatePresenter(IFactory<IForceUpdateView> _factory, IForceUpdateInfoHandler _forceUpdateInfoHandler, IWebProvider _provider) : IDisposable
{
    IForceUpdateInfo _info;
    IForceUpdateView _view;

    public void Configure(IForceUpdateInfo info) => _info = info;

    /// <summary>Shows the window if the rule demands it, and takes it away if it no longer does.</summary>
    public void Initialize()
    {
        if (!_forceUpdateInfoHandler.NeedForceUpdate(_info))
        {
            Dispose();
            return;
        }
        if (_view is null)
        {
            _view = _factory.Create();
            _view?.OnClick += OpenTargetURL;
        }
        if (_view is null)
            EngineLog.Error("[Force Update Presenter]: Can't create force update view!");
        _view?.Open();
    }

    public void Dispose()
    {
        if (Alive.Is(_view))
            _factory.ReleaseInstance(_view);
        _view = null;
    }

    // The address comes from outside, and the system would open more than web pages.
    void OpenTargetURL()
    {
        if (Uri.TryCreate(_info.UpdateUrl, UriKind.Absolute, out var page) && page.Scheme is "https" or "http")
            _provider.OpenURL(page.AbsoluteUri);
        else
            EngineLog.Warning($"[Force Update Presenter]: \"{_info.UpdateUrl}\" is no web page");
    }
}

/// <summary>For a scene that sets the rule itself, not by the service.</summary>
public sealed class ForceUpdateWizard : ModuleWizard<ForceUpdatePresenter, IForceUpdateView>
{
    protected override ForceUpdatePresenter CreatePresenter(IFactory<IForceUpdateView> factory) => new(factory, new ForceUpdateInfoHandler(), new DefaultEngineWebProvider());
}

/// <summary>Stands outside the stack of windows, above all scenes: nothing covers it, and nothing closes it.</summary>
public sealed class ForceUpdateView : Component, IForceUpdateView
{
    public DirectionWindow m_DirectionWindow;
    public Button m_Button;

    public event Action OnClick;

    public void Open()
    {
        if (m_DirectionWindow.IsActive)
            return;
        var opening = m_DirectionWindow.ActivationTween(true);
        opening.SetDontDestoryOnLoad();
        opening.Play();
    }

    protected override void OnCreated() => m_Button.OnClick.Add(() => OnClick?.Invoke());

    // Keys would still reach what lies behind.
    protected override void OnFrame()
    {
        if (World.Interaction.Selected != m_Button.SceneObject)
            m_Button.Select();
    }
}
