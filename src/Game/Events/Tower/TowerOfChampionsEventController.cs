using System;
using System.Collections.Generic;
using System.Globalization;
using System.Threading.Tasks;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Events;
using Game.Ui;
using GameCore;
using OvellPlugins.Patterns.Factory.Scene;
using Rewards;
using Velmora.TowerOfChampions.Model;

namespace Velmora.TowerOfChampions;

/// <summary>The tower within a level: a win climbs a floor, and a loss on one that isn't safe costs one.</summary>
public class TowerOfChampionsEventController : GameEventController, IGameEventRewardWarning
{
    /// <summary>Stands for the floor in the window of rewards; it gives nothing.</summary>
    public Reward m_Reward;
    public TowerOfChampionsModel m_Model;

    LevelData[] _levels;
    bool _isSafeFloor = true;

    public override RewardCollection Rewards { get; set; }
    public override bool EventIsActive => m_Model.Data.IsActive;

    public LocalizedString WarningText => m_Model.WarningText;
    public SceneObject RewardObject { get; private set; }
    bool IGameEventWarning.Enabled => EventIsActive && !_isSafeFloor;
    public int Order => 0;

    public override void Initialize(ImagineTable table, List<Module> modules)
    {
        if (m_Model.Data.CurrentFloor is not { } floor)
            return;
        m_Reward.Count = 0;
        Rewards = new() { m_Rewards = [m_Reward] };
        _isSafeFloor = floor.IsSafe;

        var loader = new TowerOfChampionsLevelLoader();
        loader.OnLoadLevels += OnLoadLevels;
        loader.LoadPack(m_Model.Data.CurrentPack.Id);

        var shields = new BehaviourFactory<TowerOfChampionsLoseWarningObject>(m_Model.GameLoseWarningShieldLoader, World.Find<WindowManager>().Transform);
        if (shields.Create() is not { } shield)
            return;
        shield.m_FloorNumber.Content = TowerFloor.Number.ToString(CultureInfo.InvariantCulture);
        RewardObject = shield.SceneObject;
        RewardObject.Active = false;
    }

    public override void AppendEventProgress(int progress)
    {
        m_Model.Data.CurrentFloorIndex++;
        m_Model.Save();
    }

    /// <summary>The level saves it with the rest of the loss.</summary>
    public override void DiscardProgressOnLose(bool spendLive)
    {
        if (_isSafeFloor)
            return;
        var tower = m_Model.Data;
        tower.CurrentFloorIndex = Math.Max(tower.CurrentFloorIndex - 1, 0);
        tower.ChooseLevelFrom(_levels);
    }

    void OnLoadLevels(LevelData[] levels) => _levels = levels;
}

/// <summary>What a floor of the tower is played before.</summary>
[Stored]
public sealed class TowerOfChampionsBackgroundStorageBackgroundSource : IBackgroundSource
{
    public EngineObjectStorage m_Storage;
    public string m_Key = "";
    public Color m_BackGroundColor = Color.White;

    public Task<Sprite> GetSprite() => Task.FromResult(TowerFloor.IsPlayed ? m_Storage.TryGetObject(m_Key, out Sprite _) : null);
    public Color GetColor() => m_BackGroundColor;
}
