using System;
using System.Collections.Generic;
using Engine;

namespace Meta.Mail;

/// <summary>A letter that has come.</summary>
[Serializable]
public class LetterData
{
    public string m_LetterId;
    public DateTime m_LocalReceiveDate;

    public LetterData() { }

    public LetterData(string id)
    {
        m_LetterId = id;
        m_LocalReceiveDate = World.Current.Time.LocalNow;
    }

    public bool CompareId(string id) => m_LetterId == id;
}

[Serializable]
public class MailHistory : List<LetterData>
{
    public bool Contains(string letterId) => Exists(letter => letter.CompareId(letterId));
}
