/*
 * Holds options that can be chosen, and answers questions about their selection as a whole.
 * OptionDataList keeps no state but m_Options and passes the list work on to it, so range checks
 * and exceptions are those of List. The selection questions run IsSelected or IsUnselected over
 * the options and store nothing, so a changed flag shows in the next answer.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;

namespace OvellPlugins.UI;

/// <summary>One thing that can be chosen.</summary>
[Stored]
public class OptionData
{
    public bool m_Selected;
    public string m_Test = "";
    public Sprite m_Image;

    public OptionData() { }
    public OptionData(bool selected, string text, Sprite image = null) => (m_Selected, m_Test, m_Image) = (selected, text, image);
    public OptionData(bool selected, Sprite image) : this(selected, "", image) { }

    public bool selected { get => m_Selected; set => m_Selected = value; }
    public string text { get => m_Test; set => m_Test = value; }
    public Sprite image { get => m_Image; set => m_Image = value; }
}

[Stored]
public class OptionDataList : IList<OptionData>
{
    public List<OptionData> m_Options = [];

    /// <summary>
    /// The setter takes over the given list itself, not a copy, so later changes to that list show
    /// here.
    /// </summary>
    public List<OptionData> options { get => m_Options; set => m_Options = value; }
    public int Count => m_Options.Count;
    public bool IsReadOnly => false;

    public OptionData this[int index] { get => m_Options[index]; set => m_Options[index] = value; }

    public static bool IsSelected(OptionData option) => option.selected;
    public static bool IsUnselected(OptionData option) => !option.selected;

    /// <summary>False for an empty list.</summary>
    public bool TrueForAll(Predicate<OptionData> predicate) => Count > 0 && m_Options.TrueForAll(predicate);

    /// <summary>
    /// An empty list gives false here and in AllUnselected, and so does a mixed one; neither is the
    /// opposite of the other.
    /// </summary>
    public bool AllSelected() => TrueForAll(IsSelected);
    public bool AllUnselected() => TrueForAll(IsUnselected);
    public bool AnySelected() => m_Options.Exists(IsSelected);

    /// <summary>
    /// OptionData defines no equality, so this, Contains and Remove look for the same object, not
    /// for equal text.
    /// </summary>
    public int IndexOf(OptionData item) => m_Options.IndexOf(item);
    public void Insert(int index, OptionData item) => m_Options.Insert(index, item);
    public void RemoveAt(int index) => m_Options.RemoveAt(index);
    public void Add(OptionData item) => m_Options.Add(item);
    public void Clear() => m_Options.Clear();
    public bool Contains(OptionData item) => m_Options.Contains(item);
    public void CopyTo(OptionData[] array, int arrayIndex) => m_Options.CopyTo(array, arrayIndex);
    public bool Remove(OptionData item) => m_Options.Remove(item);
    public IEnumerator<OptionData> GetEnumerator() => m_Options.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
