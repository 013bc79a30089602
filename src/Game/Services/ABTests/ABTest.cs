using System;

namespace Game.Services;

/// <summary>The groups of a test that compares two forms of a feature. The first two see the usual one.</summary>
public enum ABCohort { A1 = 0, A2 = 1, B = 2 }

public interface IABTestInfo
{
    int Index { get; }
    string Key { get; }
    int Cohort { get; }
}

public interface IABTestUserInfo
{
    bool Participation { get; }
    IABTestInfo Test { get; }
    string[] ConfirmedTests { get; }
}

/// <summary>The test that a player takes part in.</summary>
[Serializable]
public class ABTest : IABTestInfo
{
    public int m_ABTestID;
    public string m_TestKey = "unknown";
    public ABCohort m_Cohort;

    public ABTest() { }

    public ABTest(int id, string key, ABCohort cohort)
    {
        m_ABTestID = id;
        m_TestKey = key;
        m_Cohort = cohort;
    }

    public ABTest(IABTestInfo test) : this(test.Index, test.Key, (ABCohort)test.Cohort) { }

    public int Index => m_ABTestID;
    public string Key => m_TestKey;
    public ABCohort Cohort => m_Cohort;
    int IABTestInfo.Cohort => (int)m_Cohort;
}

/// <summary>What the service says of a player's tests.</summary>
public class ABTestUserInfo : IABTestUserInfo, ILiveOpsParams
{
    public int m_Participation;
    public ABTest m_Test = new();

    /// <summary>Tests that have ended well: their new form counts for everyone.</summary>
    public string[] m_ConfirmedTests = [];

    public ABTestUserInfo() { }

    public ABTestUserInfo(bool participation, IABTestInfo test, string[] confirmedTests)
    {
        m_Participation = participation ? 1 : 0;
        m_Test = new ABTest(test);
        m_ConfirmedTests = [.. confirmedTests ?? []];
    }

    public bool Participation => m_Participation == 1;
    public ABTest Test => m_Test ??= new ABTest();
    public string[] ConfirmedTests => m_ConfirmedTests;
    IABTestInfo IABTestUserInfo.Test => Test;

    public bool Validate() => m_Participation is 0 or 1 && m_Test is not null;

    public override string ToString() => $"{nameof(ABTestUserInfo)}\n{Converter.Extended.Serialize(this)}";
}

/// <summary>A feature that some players see in another form.</summary>
public interface IABTestImpl
{
    string ABTestKey { get; }

    void SetABTestCohort(ABCohort cohort);

    /// <summary>No test says anything about the feature.</summary>
    void SetDefaultStatement();
}

/// <summary>For a feature that only wants to look its group up. It stays registered for the rest of the run.</summary>
public class ABTestImpl : IABTestImpl
{
    public ABCohort Cohort;

    public ABTestImpl(string key)
    {
        ABTestKey = key;
        ABTestPresenter.RegisterImpl(this, updateCohort: true);
    }

    public string ABTestKey { get; }

    public void SetABTestCohort(ABCohort cohort) => Cohort = cohort;
    public void SetDefaultStatement() => Cohort = ABCohort.A1;
}
