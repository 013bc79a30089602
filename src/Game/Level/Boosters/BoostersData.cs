/*
 * Looks up a booster's icon, name and description in three parallel lists, in which one index must
 * mean the same booster. An entry inserted into one list therefore needs its partners in the
 * others.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Delivery;

namespace GameCore;

public interface IBoosterModel
{
    Sprite Icon { get; }
    string BoosterName { get; }
    string BoosterDescription { get; }
}

public readonly record struct BoosterModelTemp(Sprite Icon, string BoosterName, string BoosterDescription) : IBoosterModel;

/// <summary>Pictures and words of the boosters, by their indexes.</summary>
public sealed class BoostersData : Record
{
    public List<Sprite> m_BoosterIcons = [];
    public List<LocalizedString> m_BoosterName = [];
    public List<LocalizedString> m_Description = [];

    public bool TryGetBoosterInfo(int index, out IBoosterModel model)
    {
        // The first part that is missing ends the search: with four icons but three names, index 3
        // gives null and false.
        model = GetIcon(index, out var icon) && GetBoosterName(index, out var name) && GetBoosterDescription(index, out var words)
            ? new BoosterModelTemp(icon, name, words)
            : null;
        return model is not null;
    }

    /// <summary>
    /// An index below zero or past the end gives null instead of throwing.
    /// </summary>
    public bool GetIcon(int index, out Sprite icon) => (icon = m_BoosterIcons.ElementAtOrDefault(index)) != null;

    public bool GetBoosterName(int index, out string text) => (text = m_BoosterName.ElementAtOrDefault(index)?.ToString()) is not null;

    public bool GetBoosterDescription(int index, out string text) => (text = m_Description.ElementAtOrDefault(index)?.ToString()) is not null;
}
