/*
 * Builds a feature's presenter on the first call of Initialize, which OnCreated makes itself if
 * the flag is set; otherwise other code has to call it.
 */
using Engine;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory;
using OvellPlugins.Patterns.Factory.Scene;

namespace Game.App;

/// <summary>Sets a feature up, once: makes its presenter, with a factory of its views.</summary>
public abstract class ModuleWizard<TPresenter, TView> : Component where TView : class
{
    public Rectangle m_Parent;
    public IContentLoader m_Loader;
    public bool m_InitilizeOnAwake;

    protected bool _initilized;

    /// <summary>
    /// Holds the type's default value, null for a class, until Initialize has run.
    /// </summary>
    public TPresenter Presenter { get; private set; }

    protected override void OnCreated()
    {
        if (m_InitilizeOnAwake)
            Initialize();
    }

    public virtual void Initialize()
    {
        if (_initilized)
            return;
        Presenter = CreatePresenter(new BehaviourFactory<TView>(m_Loader, m_Parent));
        // Set after the creation, so that a call after a failed CreatePresenter tries again.
        _initilized = true;
    }

    protected abstract TPresenter CreatePresenter(IFactory<TView> factory);
}
