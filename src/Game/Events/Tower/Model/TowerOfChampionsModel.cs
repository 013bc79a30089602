using DataManagement;
using Engine;
using Game.Delivery;
using OvellPlugins.ContentManagement;
using OvellPlugins.DataManagement;

namespace Velmora.TowerOfChampions.Model;

public interface ITowerOfChampionsModel
{
    TowerOfChampionsData Data { get; }

    /// <summary>The catalogue's key of what is fetched before the first round.</summary>
    string KeyEvaluator { get; }

    void Save();
}

/// <summary>What the home and the level share of the tower.</summary>
public class TowerOfChampionsModel : Record, ITowerOfChampionsModel
{
    public TowerOfChampionsDataHandler m_DataHandler = new();
    public IContentLoader m_GameLoseWarningShieldLoader;
    public LocalizedString m_WarningText;
    public string m_KeyEvaluator = "";

    /// <summary>Looked up each time: a copy from the cloud may have taken the place of the player's data.</summary>
    public TowerOfChampionsData Data => m_DataHandler.Load(out var data) ? data : null;

    public string KeyEvaluator => m_KeyEvaluator;
    public IContentLoader GameLoseWarningShieldLoader => m_GameLoseWarningShieldLoader;
    public LocalizedString WarningText => m_WarningText;

    public void Save() => m_DataHandler.Save(Data);
}

public class TowerOfChampionsDataHandler : GenericDataHandler<TowerOfChampionsData>
{
    static TowerOfChampionsData Stored => DataManager<EventDataManager>.Data.GetEvent<TowerOfChampionsData>();

    public override bool Load(out TowerOfChampionsData data) => (data = Stored) is not null;

    /// <summary>Rounds come and go by the clock, which is no progress. The floors are: a level marks them as such.</summary>
    public override void Save(TowerOfChampionsData data)
    {
        Stored.Copy(data);
        DataManager<EventDataManager>.Data.SaveUnmarked();
    }
}
