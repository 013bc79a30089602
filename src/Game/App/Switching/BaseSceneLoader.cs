/*
 * Supplies the views that cover the screen during a scene change. SwitchScenePresenter checks a
 * loader's Active unless the change is forced, then calls Load, and turns to its default loader
 * when that gives null. The loaders pass their content loader to Replace, which destroys the view
 * they made before and builds the next.
 */
using System.Collections.Generic;
using DataManagement;
using Engine;
using Game.Ui;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Velmora.TowerOfChampions.Model;

namespace Game.App;

/// <summary>Gives the view that covers the screen while scenes change.</summary>
[Stored]
public abstract class BaseSceneLoader
{
    PopupPanel view;

    /// <summary>Whether it wants to be used now.</summary>
    public virtual bool Active => true;

    /// <summary>A new view in place of its last one; null when it has none.</summary>
    public abstract PopupPanel Load(Transform parent);

    protected PopupPanel Replace<T>(IContentLoader loader, Transform parent) where T : PopupPanel
    {
        if (view != null)
            view.SceneObject.Destroy();
        // Without a content loader the field becomes null too, so the destroyed view isn't kept.
        return view = loader is null ? null : new BehaviourFactory<T>(loader, parent).Create();
    }
}

/// <summary>One of several views, never the same twice in a row.</summary>
public sealed class DefaultSceneLoader : BaseSceneLoader
{
    public List<IContentLoader> m_Loaders = [];

    int _prevLoaderIndex = -1;

    public override PopupPanel Load(Transform parent)
    {
        if (m_Loaders.Count == 0)
            return Replace<SwitchScenePanel>(null, parent);
        // The upper bound is exclusive. After the first pick there is one step fewer, so the index
        // can't come full circle: with 3 loaders and 1 before, steps 0 and 1 give 2 and 0. A
        // single loader does repeat.
        var step = World.Current.Random.Range(0, _prevLoaderIndex < 0 ? m_Loaders.Count : m_Loaders.Count - 1);
        _prevLoaderIndex = (_prevLoaderIndex + 1 + step) % m_Loaders.Count;
        return Replace<SwitchScenePanel>(m_Loaders[_prevLoaderIndex], parent);
    }
}

public sealed class DiamondRunSceneLoader : BaseSceneLoader
{
    public IContentLoader m_Loader;

    public override PopupPanel Load(Transform parent) => Replace<TweenPanel>(m_Loader, parent);
}

public sealed class WinStreakSceneLoader : BaseSceneLoader
{
    public IContentLoader m_Loader;

    /// <summary>
    /// Outlives the view, so a text set before Load still reaches the next label.
    /// </summary>
    string text;
    Text label;

    public override PopupPanel Load(Transform parent)
    {
        var view = Replace<TweenPanel>(m_Loader, parent);
        // Searched anew on each Load, since the last label went with its view.
        label = view?.SceneObject.Find<Text>(inactiveToo: true);
        if (!string.IsNullOrEmpty(text))
            SetText(text);
        return view;
    }

    public void SetText(string text)
    {
        this.text = text;
        if (label != null)
            label.Content = text;
    }
}

public sealed class TowerOfChampionsSceneLoader : BaseSceneLoader
{
    public IContentLoader m_Loader;

    public override bool Active => DataManager<EventDataManager>.Data.GetEvent<TowerOfChampionsData>().IsActive;

    public override PopupPanel Load(Transform parent) => Replace<SwitchScenePanel>(m_Loader, parent);
}
