/*
 * Holds the data of one conversation and answers questions about it; playing it is left to
 * DialogPresenter. DialogAsset joins the cast, their sides, the text replacements and a Dialog,
 * which passes its list calls on to Phrases. The presenter asks GetCharacter for each place in the
 * cast, reads the phrases by index and calls CompleteDialog when it closes. A phrase names its
 * speaker by index into m_Characters, so reordering that array changes who speaks.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.App;
using Game.Delivery;

namespace Meta.Story;

/// <summary>A conversation: who takes part, where they stand, and what they say.</summary>
public class DialogAsset : Record
{
    public record struct DialogCharacter(CharacterInfoAsset infoAsset, int side);

    static readonly string[] mainCharacters = ["main/character/tamsin_ovell", "main/character/imola_brecht"];

    public List<IReplaceInfo> m_Replaces = [];
    public bool m_DisableSkip;

    /// <summary>Seconds before anybody comes, in which the player still looks at what they will speak of.</summary>
    public float m_Pause;

    public CharacterInfoAsset[] m_Characters = [];

    /// <summary>0 is left, 1 right. Who has none here stands left as the first of two or as a main character.</summary>
    public int[] m_Sides;
    public Dialog m_Dialog = [];

    public List<IReplaceInfo> Replaces => m_Replaces;
    public bool DisableSkip => m_DisableSkip;
    public int CharactersCount => m_Characters.Length;

    public Dialog GetDialog() => m_Dialog;
    public bool Contains(CharacterInfoAsset character) => m_Characters.Contains(character);
    /// <summary>
    /// The cast to uint turns -1 into a huge number, so one comparison rejects indexes below zero
    /// and past the end. Those get the default value, whose infoAsset is null.
    /// </summary>
    public DialogCharacter GetCharacter(int i) => (uint)i < CharactersCount ? new(m_Characters[i], SideOf(i)) : default;

    int SideOf(int i)
    {
        // With no m_Sides the comparison is with null and so false, the same as for an array that
        // is too short. With sides [1] and three characters, the first stands right and the other
        // two are placed by the rules below.
        if (i < m_Sides?.Length)
            return m_Sides[i];
        if (CharactersCount == 2)
            return i;
        // A null character has a null key, which isn't in the list, so it gets 1.
        return mainCharacters.Contains(m_Characters[i]?.CharacterName.Key) ? 0 : 1;
    }
}

[Stored]
public class Dialog : IList<DialogPhrase>
{
    public List<DialogPhrase> Phrases = [];
    public SceneEvent m_OnCompleted;

    public int Count => Phrases.Count;
    public bool IsReadOnly => false;
    /// <summary>
    /// DialogPhrase is a struct, so the getter returns a copy; a changed phrase must be written
    /// back whole.
    /// </summary>
    public DialogPhrase this[int index] { get => Phrases[index]; set => Phrases[index] = value; }

    public void CompleteDialog() => m_OnCompleted?.Raise();

    public int IndexOf(DialogPhrase item) => Phrases.IndexOf(item);
    public void Insert(int index, DialogPhrase item) => Phrases.Insert(index, item);
    public void RemoveAt(int index) => Phrases.RemoveAt(index);
    public void Add(DialogPhrase item) => Phrases.Add(item);
    public void Clear() => Phrases.Clear();
    public bool Contains(DialogPhrase item) => Phrases.Contains(item);
    public void CopyTo(DialogPhrase[] array, int arrayIndex) => Phrases.CopyTo(array, arrayIndex);
    public bool Remove(DialogPhrase item) => Phrases.Remove(item);
    public IEnumerator<DialogPhrase> GetEnumerator() => Phrases.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public struct DialogPhrase
{
    /// <summary>The speaker's place among the dialog's characters.</summary>
    public int m_Character;
    public int m_Emotion;
    public LocalizedString m_Text;
    public SceneEvent m_OnStart;

    public readonly int Character => m_Character;
    public readonly int Emotion => m_Emotion;
    public readonly string Text => m_Text;
    public readonly string Key => m_Text?.Key;
    public readonly SceneEvent onStart => m_OnStart;
}
