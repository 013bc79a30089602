using System.Collections.Generic;
using System.Linq;
using System.Text;
using Engine;
using Game.Delivery;

namespace Game.App;

/// <summary>Writes what a step of the start is about to run, by kinds.</summary>
public sealed class IdMapLogger(ILogger _logger)
{
    public void LogContentLoadingMap(IEnumerable<IHasId> operations, string mapPrefix, string mapName, bool displayOnlyId)
    {
        var map = new StringBuilder($"{mapPrefix} {mapName}:");
        foreach (var kind in operations.GroupBy(operation => operation.GetType().Name, operation => operation.Id))
            map.Append(kind.Distinct().ToArray() switch
            {
                [var id] => displayOnlyId ? $"\n\t{id}" : $"\n\t{InWords(kind.Key)}:\t{id}",
                var ids => $"\n\t{InWords(kind.Key)}\n\t\t{string.Join("\n\t\t", ids)}",
            });
        _logger.Log(map);
    }

    static string InWords(string name) => string.Concat(name.Select((letter, i) =>
        i > 0 && (char.IsAsciiLetterUpper(letter) || char.IsAsciiDigit(letter) && !char.IsAsciiDigit(name[i - 1])) ? $" {letter}" : $"{letter}"));
}
