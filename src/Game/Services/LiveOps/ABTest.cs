using System;

namespace Game.Services;

/// <summary>The groups of a test that compares two forms of a feature. The first two see the usual one.</summary>
public enum ABCohort { A1 = 0, A2 = 1, B = 2 }

/// <summary>The test that a player takes part in.</summary>
[Serializable]
public class ABTest
{
    public int m_ABTestID;
    public string m_TestKey = "unknown";
    public ABCohort m_Cohort;

    public ABTest() { }

    public ABTest(int id, string key, ABCohort cohort) => (m_ABTestID, m_TestKey, m_Cohort) = (id, key, cohort);

    public int Index => m_ABTestID;
    public string Key => m_TestKey;
    public ABCohort Cohort => m_Cohort;
}

/// <summary>What the service says of a player's tests.</summary>
public class ABTestUserInfo : ILiveOpsParams
{
    public int m_Participation;
    public ABTest m_Test = new();

    /// <summary>Tests that have ended well: their new form counts for everyone.</summary>
    public string[] m_ConfirmedTests = [];

    public ABTestUserInfo() { }

    public ABTestUserInfo(bool participation, ABTest test, string[] confirmedTests)
    {
        m_Participation = participation ? 1 : 0;
        m_Test = new ABTest(test.Index, test.Key, test.Cohort);
        m_ConfirmedTests = [.. confirmedTests ?? []];
    }

    public bool Participation => m_Participation == 1;
    public ABTest Test => m_Test ??= new ABTest();
    public string[] ConfirmedTests => m_ConfirmedTests;

    public bool Validate() => m_Participation is 0 or 1 && m_Test is not null;
}

/// <summary>How older versions kept a player's tests.</summary>
[Serializable]
public class VelmABTestData
{
    [Serializable]
    public class ABTestResponse
    {
        public int m_Participation;
        public ABTest m_Test;
        public string[] m_ConfirmedTests = [];
    }

    public ABTestResponse m_Data;
    public DateTime m_LastInfoReceiveDate;

    public ABTestUserInfo ToUserInfo()
    {
        var data = m_Data ?? new ABTestResponse();
        return new ABTestUserInfo(data.m_Participation == 1, data.m_Test ?? new ABTest(), data.m_ConfirmedTests);
    }
}

/// <summary>A feature that some players see in another form.</summary>
public interface IABTestImpl
{
    string ABTestKey { get; }

    void SetABTestCohort(ABCohort cohort);

    /// <summary>No test says anything about the feature.</summary>
    void SetDefaultStatement();
}
