using Engine;
using Meta.Story;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Velmora.TowerOfChampions.View;
using Velmora.UI;

namespace Velmora.TowerOfChampions.Presenter;

/// <summary>Knows a view's template, and where its copy belongs.</summary>
[Stored]
public class TowerOfChampionsContainer<T> where T : class
{
    public IContentLoader m_ContentLoader;
    public Transform m_Parent;

    /// <summary>Null when the template can't be had.</summary>
    public T Create() => new BehaviourFactory<T>(m_ContentLoader, m_Parent).Create();
}

public sealed class TowerOfChampionsViewContainer : TowerOfChampionsContainer<ITowerOfChampionsView>;

public sealed class TowerOfChampionsButtonViewContainer : TowerOfChampionsContainer<IMenuButton>;

public sealed class TowerOfChampionsEndGameViewContainer : TowerOfChampionsContainer<IEndGameView>;

public sealed class TowerOfChampionsSimpleViewContainer : TowerOfChampionsContainer<ITowerOfChampionsSimpleView>;
