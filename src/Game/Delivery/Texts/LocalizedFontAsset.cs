/*
 * Loads fonts by language and hands them to whatever listens to a TranslatorFont. When enabled,
 * and at each change of language, TranslatorFont asks its asset through LoadIfNeeded. If a load is
 * under way it waits for OnLoadingCompleted and then asks again; otherwise it raises its event
 * with the current font. The asset keeps the font and the loading state, so several components may
 * share one asset and its single running load.
 */
using System;
using System.Collections.Generic;
using Engine;
using Game.Foundation;
using OvellPlugins.ContentManagement;

namespace Game.Delivery;

/// <summary>A font for each language that has one of its own, loaded when that language is spoken. Any other keeps the last one.</summary>
public abstract class LocalizedFontAsset : Record
{
    /// <summary>
    /// Has no behaviour; it exists because a load needs a component as its host.
    /// </summary>
    sealed class Routiner : Component;

    /// <summary>
    /// Null until a load has ended. It names the language last loaded, not the one spoken: a
    /// language without a loader leaves it alone, so going back loads nothing anew.
    /// </summary>
    PlatformLanguage? _loadedLanguage;
    Font _font;
    bool loadingInProgress;

    public event Action<LocalizedFontAsset> OnLoadingCompleted;

    public Font Font => _font.IfAlive() ?? Font.Default;

    /// <summary>True while a font is on its way; false when <see cref="Font"/> is the one to use.</summary>
    public bool LoadIfNeeded()
    {
        var language = TranslationManager.CurrentLanguage;
        // Say German is loading when the player picks Russian: this returns true and starts
        // nothing. When German arrives, the listeners ask again, and that call starts Russian.
        if (loadingInProgress || _loadedLanguage == language || !TryGetFontLoader(language, out var loader))
            return loadingInProgress;
        // Set before the call, because a loader that answers at once clears it in the callback;
        // the return below then gives false and the font can be used directly.
        loadingInProgress = true;
        var host = World.Current.Kept.Add(new SceneObject(nameof(Routiner))).Add<Routiner>();
        loader.LoadAsync(host, (content, _) =>
        {
            host.SceneObject.Destroy();
            // Content that is no font leaves the former one in place. The language still counts as
            // loaded, so the failed load isn't repeated at each request.
            _font = content as Font ?? _font;
            _loadedLanguage = language;
            loadingInProgress = false;
            // Comes last, since listeners call LoadIfNeeded from here. With loadingInProgress
            // still true they would wait for an event that had already passed.
            OnLoadingCompleted.Tell(this);
        });
        return loadingInProgress;
    }

    protected abstract bool TryGetFontLoader(PlatformLanguage language, out IContentLoader loader);
}

public sealed class AddressableFontsCollection : Dictionary<PlatformLanguage, AddressableContentLoader>;

public sealed class AddressableFontAsset : LocalizedFontAsset
{
    public AddressableFontsCollection m_FontsLoader = [];

    protected override bool TryGetFontLoader(PlatformLanguage language, out IContentLoader loader)
    {
        // A missing language gives null, which the caller gets as false: keep the last font.
        loader = m_FontsLoader.GetValueOrDefault(language);
        return loader is not null;
    }
}

public sealed class ResourcesFontsCollection : Dictionary<PlatformLanguage, ResourceObjectLoader>;

public sealed class ResourcesFontAsset : LocalizedFontAsset
{
    public ResourcesFontsCollection m_FontsLoader = [];

    protected override bool TryGetFontLoader(PlatformLanguage language, out IContentLoader loader)
    {
        loader = m_FontsLoader.GetValueOrDefault(language);
        return loader is not null;
    }
}

public sealed class LocalizedFontEvent : SceneEvent<Font>;

/// <summary>Hands the font of the player's language to what is bound to it.</summary>
public sealed class TranslatorFont : Component
{
    public LocalizedFontAsset m_FontAssetLoader;
    public LocalizedFontEvent m_OnFontChanged = new();

    public static TranslatorFont AddComponent(SceneObject gameObject, LocalizedFontAsset localizedFontAsset)
    {
        var translator = gameObject.GetOrAdd<TranslatorFont>();
        translator.m_FontAssetLoader = localizedFontAsset;
        return translator;
    }

    public void PreloadFontAsset()
    {
        if (m_FontAssetLoader == null)
            return;
        // Removed first, so that repeated requests during one load leave a single subscription.
        m_FontAssetLoader.OnLoadingCompleted -= AskAgain;
        if (m_FontAssetLoader.LoadIfNeeded())
            m_FontAssetLoader.OnLoadingCompleted += AskAgain;
        else
            InvokeOnFontChange();
    }

    public void InvokeOnFontChange()
    {
        if (m_FontAssetLoader != null)
            m_OnFontChanged.Raise(m_FontAssetLoader.Font);
    }

    protected override void OnEnabled()
    {
        // Asks at each enabling, which also catches a language changed while this was disabled.
        PreloadFontAsset();
        TranslationManager.OnLanguageChanged += AskAgain;
    }

    protected override void OnDisabled()
    {
        TranslationManager.OnLanguageChanged -= AskAgain;
        m_FontAssetLoader?.OnLoadingCompleted -= AskAgain;
    }

    // After a load too: the language may have changed again meanwhile.
    void AskAgain<T>(T news) => PreloadFontAsset();
}
