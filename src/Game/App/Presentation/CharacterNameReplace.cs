/*
 * Swaps several spellings of a placeholder for the stored user name.
 */
using System.Linq;
using DataManagement;
using Engine;

namespace Game.App;

public interface IReplaceInfo
{
    string Replace(string input);
}

/// <summary>Puts the player's name into a text.</summary>
[Stored]
public sealed class CharacterNameReplace : IReplaceInfo
{
    public string[] ToReplace => ["[player_name]", "<player_name>", "{player_name}"];
    public string Value => DataManager<Repository>.Data.UserName;

    /// <summary>
    /// Each step works on the result of the last; a null input stays null.
    /// </summary>
    public string Replace(string input) => ToReplace.Aggregate(input, (text, placeholder) => text?.Replace(placeholder, Value));
}
