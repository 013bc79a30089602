using System;
using System.Globalization;

namespace DataManagement;

/// <summary>A piece of furniture that the player has bought, and its designs.</summary>
[Serializable]
public class FurnitureData
{
    const char Separator = ',';

    /// <summary>As it was called when it was bought; for logs.</summary>
    string m_FurnitureName;

    /// <summary>The design that is shown.</summary>
    int m_SkinIndex;

    /// <summary>The designs bought later: digits without anything between them, and numbers from 10 on with a comma on both sides.</summary>
    string m_Skins = "";

    public FurnitureData(string name, int skin) => (m_FurnitureName, m_SkinIndex) = (name, skin);

    public string FurnitureName => m_FurnitureName;
    public int SkinIndex => m_SkinIndex;

    public FurnitureData Copy() => (FurnitureData)MemberwiseClone();

    public void SetDesignIndex(int index)
    {
        if (!DesignWasBought(index))
            m_Skins += Written(index);
        m_SkinIndex = index;
    }

    public bool DesignWasBought(int index)
    {
        var parts = (m_Skins ?? "").Split(Separator);
        for (var i = 0; i < parts.Length; i++)
        {
            // Every other part stands between commas.
            var isNumber = int.IsOddInteger(i);
            if (isNumber ? parts[i] == Digits(index) : index < 10 && parts[i].Contains(Digits(index), StringComparison.Ordinal))
                return true;
        }
        return false;
    }

    static string Written(int index) => index < 10 ? Digits(index) : $"{Separator}{Digits(index)}{Separator}";
    static string Digits(int index) => index.ToString(CultureInfo.InvariantCulture);
}
