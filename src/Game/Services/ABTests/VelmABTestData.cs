/*
 * Stores a test answer together with the time it was received, and turns the stored form into an
 * ABTestUserInfo. Data and Test create an empty object on first reading if none was stored.
 */
using System;

namespace Game.Services;

// How older versions kept a player's tests.

public enum ABTestCohort { A1 = 0, A2 = 1, B = 2 }

[Serializable]
public class ABTestInfo
{
    public int m_ABTestID;
    public string m_TestKey = "unknown";
    public ABTestCohort m_Cohort;
}

[Serializable]
public class ABTestResponse
{
    public int m_Participation;
    public ABTestInfo m_Test;
    public string[] m_ConfirmedTests = [];

    /// <summary>
    /// Any number but 1 counts as not taking part.
    /// </summary>
    public bool Participation => m_Participation == 1;
    public ABTestInfo Test => m_Test ??= new ABTestInfo();
}

[Serializable]
public class ABTestSerializedData<T> where T : class, new()
{
    public T m_Data;
    public DateTime m_LastInfoReceiveDate;

    public T Data => m_Data ??= new T();

    public virtual void UpdateData(T data, DateTime now) => (m_Data, m_LastInfoReceiveDate) = (data, now);
}

[Serializable]
public class VelmABTestData : ABTestSerializedData<ABTestResponse>
{
    /// <summary>
    /// The group is cast by its number, so both enums must keep the same values. A null list of
    /// confirmed tests becomes an empty one in the constructor.
    /// </summary>
    public ABTestUserInfo ToUserInfo() =>
        new(Data.Participation, new ABTest(Data.Test.m_ABTestID, Data.Test.m_TestKey, (ABCohort)Data.Test.m_Cohort), Data.m_ConfirmedTests);
}

/// <summary>Holds what a tester chose, whatever the service says.</summary>
public class TestVelmABTestData : ABTestSerializedData<ABTestUserInfo>
{
    /// <summary>
    /// Takes the date alone and ignores the data; SetData is the way to replace that.
    /// </summary>
    public override void UpdateData(ABTestUserInfo data, DateTime now) => m_LastInfoReceiveDate = now;

    public void SetData(ABTestUserInfo data) => m_Data = data;
}
