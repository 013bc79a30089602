using System.Collections.Generic;
using System.Linq;
using Engine;

namespace GameCore;

/// <summary>The catalogue of element kinds: loads the settings of a kind when they are first asked for.</summary>
public sealed class AttributeManager
{
    static AttributeManager m_data;

    public string attributes_path = "Attributes";

    /// <summary>The loaded settings by the number of their kind.</summary>
    public Dictionary<int, AttributeData> AvailableAttributes = [];

    static AttributeManager() => World.OnNewWorld(() => m_data = null);

    public static AttributeManager Data => m_data ??= new AttributeManager();

    /// <summary>The kind's settings, or null when it has none.</summary>
    public AttributeData GetData(AttributeType type)
    {
        if (AvailableAttributes.TryGetValue((int)type, out var data))
            return data;
        if (TryLoadAttribute(type, out data))
            AvailableAttributes.Add((int)type, data);
        return data;
    }

    public bool TryLoadAttribute(AttributeType type, out AttributeData attribute)
    {
        attribute = World.Current.Resources.Load<AttributeData>($"{attributes_path}/{type}");
        return attribute != null;
    }

    /// <summary>The name of a kind whose settings are loaded; otherwise the empty text.</summary>
    public string GetName(AttributeType type) =>
        AvailableAttributes.TryGetValue((int)type, out var data) ? data.title : "";

    /// <summary>Forgets the kinds that the level doesn't use.</summary>
    public void SetAttributeList(LevelData level)
    {
        if (level == null)
        {
            EngineLog.Error("ATTRIBUTES MANAGER LOG: current level is null, impossible to set attributes!");
            return;
        }
        var used = level.modules.Select(module => module.type).ToHashSet();
        foreach (var (kind, data) in AvailableAttributes.ToArray())
        {
            if (used.Contains(data.type))
                continue;
            AvailableAttributes.Remove(kind);
            World.Current.Resources.Unload(data);
        }
    }
}
