using System;

namespace Meta.RemoveProfile;

/// <summary>Whether the player has asked for the profile's end, and when that is due.</summary>
[Serializable]
public class RemoveProfileData
{
    /// <summary>True while nothing is pending.</summary>
    public bool m_IsProfileRemoved = true;

    /// <summary>As <see cref="DateTime.ToBinary"/> writes dates.</summary>
    public long m_RemoveProfileDate;

    public bool IsDue => !m_IsProfileRemoved && TimeHelper.Now >= RemoveProfileDate;

    public bool IsProfileRemoved { get => m_IsProfileRemoved; set => m_IsProfileRemoved = value; }

    public DateTime RemoveProfileDate
    {
        get => DateTime.FromBinary(m_RemoveProfileDate);
        set
        {
            m_RemoveProfileDate = value.ToBinary();
            m_IsProfileRemoved = false;
        }
    }
}
