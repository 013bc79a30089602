using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Game.Foundation;
using Game.Services;
using Meta.Story;
using OvellPlugins.ContentManagement;

namespace Game.Events;

/// <summary>Who is dressed for a holiday, and when. The holiday's room has dates of its own.</summary>
public class HolidayEventInfo : ILiveOpsParams
{
    public bool m_Enabled;

    /// <summary>The id of the skin.</summary>
    public string m_ActiveEvent;

    public Dictionary<string, TimeRange> m_Targets;

    public bool Validate() => m_Enabled && !string.IsNullOrEmpty(m_ActiveEvent) && m_Targets is { Count: > 0 };

    public bool TryGetActivityRangeForTarget(string targetKey, out TimeRange range)
    {
        range = default;
        return m_Targets?.TryGetValue(targetKey, out range) == true;
    }
}

/// <summary>Dresses characters for a holiday, as far as they have a skin for it.</summary>
public class HolidayEventLiveOpsImpl : Component, ILiveOpsImpl
{
    public string m_ImplKey = "holiday_event", m_TargetSkinKey = "main_characters";
    public List<ContentLoader> m_CharacterLoaders = [];

    /// <summary>Tells the skin; an empty text for none.</summary>
    public TextEvent m_OnSetEventKey = new();

    readonly List<CharacterInfoAsset> _characterInfoAssets = [];
    bool isRegistered;

    public string ImplKey => m_ImplKey;
    public Type ParametersType => typeof(HolidayEventInfo);

    public void UpdateParameters(ILiveOpsParams liveOpsParams)
    {
        if (liveOpsParams is not HolidayEventInfo info || !info.Validate()
            || !info.TryGetActivityRangeForTarget(m_TargetSkinKey, out var range) || !range.Contains(TimeHelper.Now))
        {
            SetDefaultParameters();
            return;
        }
        _characterInfoAssets.ForEach(character => character?.SetSkin(info.m_ActiveEvent));
        m_OnSetEventKey.Raise(info.m_ActiveEvent);
    }

    public void SetDefaultParameters() => m_OnSetEventKey.Raise("");

    protected override void OnStarted() => StartRoutine(Register());

    protected override void OnDestroyed()
    {
        if (isRegistered)
            LiveOpsPresenter.UnregisterImpl(this);
    }

    IEnumerator Register()
    {
        foreach (var loader in m_CharacterLoaders)
            yield return loader.LoadRoutine((content, _) => _characterInfoAssets.Add(content as CharacterInfoAsset));
        isRegistered = true;
        LiveOpsPresenter.RegisterImpl(this, true);
    }
}
