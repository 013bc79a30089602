/*
 * Keeps tuning numbers in a list that GetValue searches from the front, so the first of two
 * entries with the same key wins.
 */
using System.Collections.Generic;
using Engine;

namespace GameCore;

/// <summary>Numbers that tune an animation, by key.</summary>
public sealed class BehDataBox : Record
{
    /// <summary>The title in the developers' panel.</summary>
    public string box_name;

    public bool visible;
    public List<BehData> list = [];

    public float GetValue(string key)
    {
        foreach (var entry in list)
            if (entry.key == key)
                return entry.value;
        // A missing key throws instead of passing for 0.
        throw new KeyNotFoundException($"{Name} has no number \"{key}\"");
    }

    public sealed class BehData
    {
        public string key;
        public string label;
        public float value;
        public float default_value;
        public float min_value;
        public float max_value;

        /// <summary>
        /// The invariant culture keeps the decimal point: "speed" with 0.5 gives "speed: 0.50".
        /// </summary>
        public string GetLabel() => string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{label}: {value:F2}");
    }
}
