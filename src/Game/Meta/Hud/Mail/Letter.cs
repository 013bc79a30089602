using System.Collections.Generic;
using Rewards;

namespace Meta.Mail;

/// <summary>A letter as the service sends it.</summary>
public class Letter
{
    public string m_id;

    /// <summary>1 when the service knows that it was read.</summary>
    public int m_View;

    public string m_Title, m_Sender, m_Body;
    public SerializableRewardCollection m_RewardsCollection = [];

    public string ID => m_id;
    public string Title => m_Title;
    public string Sender => m_Sender;
    public string Body => m_Body;

    /// <summary>A new collection each time.</summary>
    public RewardCollection RewardCollection => m_RewardsCollection?.Deserialize() ?? new();

    public bool IsLetterViewed() => m_View == 1;
}

public class MailPack
{
    public List<Letter> m_Letters = [];

    public List<Letter> GetAllLetters() => m_Letters;
}
