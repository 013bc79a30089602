using System;
using System.Collections;
using System.Collections.Generic;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace Rewards;

/// <summary>Rewards as they are stored and sent.</summary>
[Serializable, JsonConverter(typeof(JsonForm))]
public class SerializableRewardCollection : IList<SerializableReward>, IGameContentCollection
{
    public List<SerializableReward> m_Rewards = [];

    public SerializableRewardCollection() { }
    public SerializableRewardCollection(IEnumerable<SerializableReward> rewards) => m_Rewards.AddRange(rewards);

    public int Count => m_Rewards.Count;
    public bool IsReadOnly => false;
    public SerializableReward this[int index] { get => m_Rewards[index]; set => m_Rewards[index] = value; }

    /// <summary>All that can be made into rewards, in order.</summary>
    public RewardCollection Deserialize() => Deserialize(m_Rewards);

    /// <summary>All of them or none: false when there is none, or one of an unknown kind.</summary>
    public bool TryDeserialize(out RewardCollection rewards)
    {
        rewards = Deserialize();
        if (Count == 0 || rewards.Count < Count)
            rewards = null;
        return rewards is not null;
    }

    internal static RewardCollection Deserialize(List<SerializableReward> stored)
    {
        var rewards = new RewardCollection();
        foreach (var entry in stored ?? [])
            if (entry is not null && entry.TryDeserialize(out var reward))
                rewards.m_Rewards.Add(reward);
        return rewards;
    }

    public void Add(SerializableReward item) => m_Rewards.Add(item);
    public void Clear() => m_Rewards.Clear();
    public bool Contains(SerializableReward item) => m_Rewards.Contains(item);
    public void CopyTo(SerializableReward[] array, int arrayIndex) => m_Rewards.CopyTo(array, arrayIndex);
    public int IndexOf(SerializableReward item) => m_Rewards.IndexOf(item);
    public void Insert(int index, SerializableReward item) => m_Rewards.Insert(index, item);
    public bool Remove(SerializableReward item) => m_Rewards.Remove(item);
    public void RemoveAt(int index) => m_Rewards.RemoveAt(index);

    public IEnumerator<SerializableReward> GetEnumerator() => m_Rewards.GetEnumerator();
    IEnumerator<IGameContent> IEnumerable<IGameContent>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>An object around the list; some services send the list alone.</summary>
    sealed class JsonForm : JsonConverter<SerializableRewardCollection>
    {
        public override SerializableRewardCollection Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using var read = JsonDocument.ParseValue(ref reader);
            var list = read.RootElement;
            if (list.ValueKind == JsonValueKind.Object && !list.TryGetProperty(nameof(m_Rewards), out list))
                return [];
            return new(EngineJson.Read<SerializableReward[]>(list.GetRawText()) ?? []);
        }

        public override void Write(Utf8JsonWriter writer, SerializableRewardCollection value, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            writer.WritePropertyName(nameof(m_Rewards));
            writer.WriteRawValue(EngineJson.Write(value.m_Rewards));
            writer.WriteEndObject();
        }
    }
}
