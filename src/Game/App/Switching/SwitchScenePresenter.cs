using System.Collections.Generic;
using Engine;
using Game.Ui;
using RorirIzido;

namespace Game.App;

/// <summary>Covers the screen while scenes change. The game has one, made in its first scene on an object that survives the others.</summary>
public sealed class SwitchScenePresenter
{
    readonly BaseSceneLoader _defaultLoader;
    readonly Transform _parent;
    readonly List<SceneObject> _destroyObjects = [];
    PopupPanel _view;
    bool _isLocked;

    static SwitchScenePresenter() => World.OnNewWorld(() => Instance = null);

    public SwitchScenePresenter(BaseSceneLoader defaultLoader, Transform parent)
    {
        _defaultLoader = defaultLoader;
        _parent = parent;
        Instance = this;
    }

    public static SwitchScenePresenter Instance { get; private set; }

    public bool IsActive => _view != null && _view.m_IsActive;

    /// <summary>The tween that shows the loader's view, or the usual one if the loader doesn't want to.</summary>
    public CTween Activate(BaseSceneLoader loader, bool isForced)
    {
        if (_isLocked)
            return CTween.Empty;
        if (_view != null)
            _destroyObjects.Add(_view.SceneObject);
        var isWilling = loader is not null && (isForced || loader.Active);
        _view = (isWilling ? loader.Load(_parent) : null) ?? _defaultLoader?.Load(_parent);
        return _view.IfAlive()?.ActivationTween(true) ?? CTween.Empty;
    }

    public CTween Deactivate()
    {
        if (_isLocked || _view == null)
            return CTween.Empty;
        return CTween.Queue(CTween.Action(DestroyEarlierViews), _view.ActivationTween(false));
    }

    /// <summary>While locked, what is on the screen stays there, also through a change of scenes.</summary>
    public void LockCurrentState(bool isLocked) => _isLocked = isLocked;

    /// <summary>Changes are too short for the views to show a progress.</summary>
    public void SetSliderValue(float value) { }

    void DestroyEarlierViews()
    {
        foreach (var view in _destroyObjects)
            if (view != null)
                view.Destroy();
        _destroyObjects.Clear();
    }
}

public sealed class SwitchSceneWizard : Component
{
    public Transform viewTransform;
    public BaseSceneLoader m_DefaultSceneLoader;

    SwitchScenePresenter _presenter;

    protected override void OnStarted() => _presenter ??= new(m_DefaultSceneLoader, viewTransform);
}
