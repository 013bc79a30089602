using System.Collections.Generic;
using Engine;
using OvellPlugins.ContentManagement;

namespace Game.Delivery;

/// <summary>A file of texts besides those that ship with the game. Its name becomes its table's tag.</summary>
[Stored]
public sealed class LocalizedFileInfo
{
    public bool m_LoadAssetAsync;
    public bool m_HandleAssetAsync;
    public IContentLoader m_FileLoader;
    public IParser m_Parser = new CSVParser();

    public LocalizedFileInfo() { }

    public LocalizedFileInfo(IContentLoader fileLoader, bool loadAssetAsync) => (m_FileLoader, m_LoadAssetAsync) = (fileLoader, loadAssetAsync);

    public bool LoadAssetAsync => m_LoadAssetAsync;
    public bool HandleAssetAsync => m_HandleAssetAsync;
    public IContentLoader FileLoader => m_FileLoader;
    public IParser Parser => m_Parser;

    /// <param name="host">Runs the load, if any: when its object goes, the file is not added.</param>
    public void Load(Component host)
    {
        if (!LoadAssetAsync)
        {
            var isLoaded = FileLoader.Load(out var content);
            Add(content, isLoaded);
        }
        else if (host is null)
            FileLoader.LoadAsync(Add);
        else
            FileLoader.LoadAsync(host, Add);
    }

    void Add(object content, bool isLoaded)
    {
        if (!isLoaded || content is not TextAsset file)
            return;
        if (HandleAssetAsync)
            TranslationManager.AddFileAsync(file.Text, file.Name, Parser);
        else
            TranslationManager.AddFile(file.Text, file.Name, Parser);
    }
}

/// <summary>Adds files of texts, once.</summary>
public class TranslationWizard : Component
{
    public bool m_InitilizeOnAwake;
    public List<LocalizedFileInfo> m_PreloadLocalizations = [];

    bool _intilized;

    public void Initilize()
    {
        if (_intilized)
            return;
        _intilized = true;
        Prepare();
        m_PreloadLocalizations.ForEach(file => file.Load(this));
    }

    protected virtual void Prepare() { }

    protected override void OnCreated()
    {
        if (m_InitilizeOnAwake)
            Initilize();
    }
}

/// <summary>Chooses the player's language before it adds its files.</summary>
public sealed class LocalizationWizard : TranslationWizard
{
    public IParser m_Parser = new CSVParser();
    public List<ILanguageHandler> m_Handlers = [];

    protected override void Prepare()
    {
        // Before the language is set, so that the texts which that shows have been through them.
        m_Handlers.ForEach(TranslationManager.AddLanguageHandler);
        TranslationManager.Initialize(m_Parser);
    }
}

public interface ITranslationLoader
{
    void Load();
}

[Stored]
public sealed class TranslationLoader : ITranslationLoader
{
    public LocalizedFileInfo m_ContentLoader = new(new AddressableContentLoader(), loadAssetAsync: true);

    public void Load() => m_ContentLoader.Load(host: null);
}
