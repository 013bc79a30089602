using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;

namespace Meta.Story;

public interface ICharacterInfoAsset
{
    /// <summary>In the player's language.</summary>
    string Name { get; }

    bool GetEmotion(int index, out EmotionBase emotion);
    void UnloadAll();
}

/// <summary>Somebody in the story, with a picture for each of their faces.</summary>
public class CharacterInfoAsset : Record, ICharacterInfoAsset
{
    public LocalizedString CharacterName = new();

    /// <summary>The first is the calm one.</summary>
    public List<EmotionBase> Emotions = [];

    public string[] EmotionNames => [.. Emotions.Select(emotion => emotion.Name)];

    string ICharacterInfoAsset.Name => CharacterName;

    public bool GetEmotion(int index, out EmotionBase emotion) => (emotion = Emotions?.ElementAtOrDefault(index)) is not null;
    public void UnloadAll() => Emotions.ForEach(emotion => emotion.Unload());

    /// <summary>Dresses the character for a season, as far as their emotions have such a skin.</summary>
    public void SetSkin(string skinId)
    {
        foreach (var emotion in Emotions.OfType<EmotionWithSkins>())
            emotion.SetSkin(skinId);
    }
}

/// <summary>The field holds the number of an emotion of the character in the named field beside it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CharacterEmotionAttribute(string fieldName) : System.Attribute
{
    public string FieldName => fieldName;
}
