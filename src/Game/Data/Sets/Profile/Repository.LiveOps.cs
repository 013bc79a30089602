/*
 * Holds the remote settings as text in the profile and parses them when they are first asked for.
 * LiveOpsData keeps the parsed object until SetLiveOpsData stores a new answer, and ABTestData
 * takes the player's tests from it. Without readable text, ReadLiveOps builds defaults.
 */
using System.Text.Json;
using Engine;
using Game.Services;

partial class Repository
{
    const string ABTestKey = "aab_test";

    /// <summary>Testers see the settings that they typed in.</summary>
    public bool LiveOpsModeTestMode { get => m_useTestData; set => m_useTestData = value; }

    /// <summary>The remote settings of all features as they were last received.</summary>
    public LiveOpsResponceJsonContainer LiveOpsData => _liveOpsData ??= ReadLiveOps(m_useTestData ? m_TestLiveOpsResponceJsonContainer : m_LiveOpsResponceJsonContainer);

    /// <summary>The player's tests, the same for the whole run.</summary>
    public ABTestUserInfo ABTestData =>
        _aBTestUserInfo ??= LiveOpsData.GetLiveOpsParameters(ABTestKey, typeof(ABTestUserInfo), out var parameters, new Status200Validator())
            ? (ABTestUserInfo)parameters
            : new ABTestUserInfo();

    public void SetLiveOpsData(ILiveOpsServerResponse response)
    {
        // An answer of another type is only logged, and the settings stored before stay in force.
        if (response is not LiveOpsResponceJsonContainer container)
        {
            EngineLog.Error($"Repository: Can't set velm liveops {response}!");
            return;
        }
        m_LiveOpsResponceJsonContainer = container.ToJson();
        // The next read of LiveOpsData parses the new text. The tests in _aBTestUserInfo are left
        // alone, so they don't change in the middle of a run.
        _liveOpsData = null;
    }

    public void SetTestLiveOpsJson(string json) => m_TestLiveOpsResponceJsonContainer = json;

    LiveOpsResponceJsonContainer ReadLiveOps(string json)
    {
        try
        {
            if (!string.IsNullOrEmpty(json) && LiveOpsResponceJsonContainer.Parse(json) is { } stored)
                return stored;
        }
        catch (JsonException exception)
        {
            EngineLog.Error($"Repository: the stored settings can't be read: {exception.Message}");
        }
        var container = new LiveOpsResponceJsonContainer();
        container.CreateDefaultData();
        // Puts the tests kept in the profile among the defaults, so that ABTestData can find them
        // under the same key as in a remote answer.
        container.Add(ABTestKey, m_ABTestData?.ToUserInfo() ?? new ABTestUserInfo());
        return container;
    }
}
