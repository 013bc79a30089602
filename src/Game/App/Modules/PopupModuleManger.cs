/*
 * Decides which popups a scene shows, and in what sequence. SetOrder turns lists of keys into
 * sorted sets of known modules. BuildExhibition walks the set for the previous scene, or else the
 * default one, and lets each module's scope decide whether it joins the queue. Before SetOrder has
 * run the sets are empty, and so is the exhibition.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Game.App;

public interface IPopupModuleInfo
{
    /// <summary>Its key in an order.</summary>
    string Qualifier { get; }

    /// <summary>One of <see cref="Scopes"/>.</summary>
    string Scope { get; }
}

public sealed record PopupModuleInfo(string Qualifier, string Scope) : IPopupModuleInfo;

public interface IPopupModule
{
    IPopupModuleInfo Info { get; }

    bool IsValidToShow();
    void MarkAsViewed();
    IPopupModuleObservableArgs Show();
}

public interface IModulesScope
{
    /// <summary>
    /// The limit is the number of places left. It can be zero or negative, since required popups
    /// join regardless. The scope only answers; the caller does the queueing.
    /// </summary>
    bool AddModuleIfValidToShow(IPopupModule module, int showLimit);
}

public static class Scopes
{
    public const string REQUIRED = "Required";
    public const string OPTIONAL = "Optional";
    public const string RESCHEDULABLE = "Reschedulable";
}

public sealed class RequiredModulesScope : IModulesScope
{
    public bool AddModuleIfValidToShow(IPopupModule module, int showLimit) => module.IsValidToShow();
}

public sealed class ReschedulableModulesScope : IModulesScope
{
    public bool AddModuleIfValidToShow(IPopupModule module, int showLimit) => module.IsValidToShow() && showLimit > 0;
}

public sealed class OptionalModulesScope : IModulesScope
{
    public bool AddModuleIfValidToShow(IPopupModule module, int showLimit)
    {
        if (!module.IsValidToShow() || showLimit < 1)
            return false;
        // Marked when chosen, before it is shown; the other two scopes don't mark at all.
        module.MarkAsViewed();
        return true;
    }
}

public sealed class ScopesCollection
{
    readonly Dictionary<string, IModulesScope> scopes = [];

    public void DefineScope(string name, IModulesScope scope) => scopes.Add(name, scope);
    /// <summary>
    /// Throws for an undefined name, so a module's scope has to be one of those defined in the
    /// manager's constructor.
    /// </summary>
    public IModulesScope GetScope(string name) => scopes[name];
}

public sealed class SceneModuleOrderComparer(string[] order) : IComparer<string>
{
    /// <summary>
    /// Sorts by position: in the order a, b, c, comparing c with a gives 2 - 0 = 2, so a comes
    /// first. Keys outside the order all get -1 and would count as equal.
    /// </summary>
    public int Compare(string x, string y) => Array.IndexOf(order, x) - Array.IndexOf(order, y);
}

public interface IPopupModuleManger
{
    void SetOrder(IModulesOrderInfo orderInfo);
    IPopupModuleExhibition BuildExhibition(string previousScene);
}

/// <summary>Picks a scene's popups all at once, up to a limit; unlike scene modules, which are asked anew after each.</summary>
public sealed class PopupModuleManger : IPopupModuleManger
{
    readonly ScopesCollection scopes = new();
    readonly Dictionary<string, IPopupModule> modules;
    SortedSet<string> defaultOrder = [];
    Dictionary<string, SortedSet<string>> sceneSpecificOrder = [];
    int previewLimit;

    public PopupModuleManger(IEnumerable<IPopupModule> modules)
    {
        // Throws if two modules share a qualifier.
        this.modules = modules.ToDictionary(module => module.Info.Qualifier);
        scopes.DefineScope(Scopes.REQUIRED, new RequiredModulesScope());
        scopes.DefineScope(Scopes.RESCHEDULABLE, new ReschedulableModulesScope());
        scopes.DefineScope(Scopes.OPTIONAL, new OptionalModulesScope());
    }

    public void SetOrder(IModulesOrderInfo orderInfo)
    {
        // Dropping keys without a module keeps the lookup in BuildExhibition from failing. A key
        // listed twice compares as equal to itself and stays once, at its first place.
        SortedSet<string> Known(string[] keys) => new(keys.Where(modules.ContainsKey), new SceneModuleOrderComparer(keys));
        defaultOrder = Known(orderInfo.DefaultOrder);
        sceneSpecificOrder = (orderInfo.SceneSpecificOrder ?? []).ToDictionary(scene => scene.Key, scene => Known(scene.Value));
        previewLimit = orderInfo.PreviewLimit;
    }

    public IPopupModuleExhibition BuildExhibition(string previousScene)
    {
        var queue = new PopupModuleQueue();
        // A scene's own order replaces the default one entirely. The null check is needed because
        // a dictionary refuses a null key.
        foreach (var module in sceneSpecificOrder.GetValueOrDefault(previousScene ?? "", defaultOrder).Select(key => modules[key]))
            if (scopes.GetScope(module.Info.Scope).AddModuleIfValidToShow(module, previewLimit - queue.Count))
                queue.Enqueue(module);
        return new PopupModuleExhibition(queue);
    }
}
