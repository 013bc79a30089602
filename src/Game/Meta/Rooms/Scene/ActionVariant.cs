using System;

namespace Meta.Rooms;

/// <summary>The pieces of furniture between which a story lets the player choose, and the one chosen.</summary>
[Serializable]
public struct ActionVariant
{
    public string[] m_VariantIds;
    public string m_SelectedId;

    public readonly string[] VariantIds => m_VariantIds;
    public readonly string SelectedId => m_SelectedId;

    public readonly bool IdIsSelected(string id) => m_SelectedId == id;
    public readonly bool HasSelection() => !string.IsNullOrEmpty(m_SelectedId);
    public readonly bool HasVariants() => m_VariantIds is { Length: > 0 };
    public readonly bool HasVariant(string id) => HasVariants() && Array.IndexOf(m_VariantIds, id) >= 0;

    public void SelectId(string id) => m_SelectedId = id;

    /// <summary>An index outside the list changes nothing.</summary>
    public void SelectId(int index)
    {
        if (m_VariantIds is not null && (uint)index < m_VariantIds.Length)
            m_SelectedId = m_VariantIds[index];
    }
}
