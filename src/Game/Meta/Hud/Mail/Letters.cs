using System.Linq;
using Engine;
using Game.Delivery;
using Game.Foundation;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Hud;

/// <summary>What all windows share that come in an envelope.</summary>
public static class Letters
{
    const string Table = "ui_general";
    const float UnsealTime = 0.3f;

    /// <summary>Whether there is a general text of that key.</summary>
    public static bool IsKey(string text) => text is not null && TranslationManager.FindTag(text) == Table;

    /// <summary>The general text of that key; without one, the words themselves.</summary>
    public static string TextOf(string key) => IsKey(key) ? new LocalizedString(Table, key) : key ?? "";

    /// <summary>False for the key of a text that only a newer game has. Nobody writes words like that.</summary>
    public static bool HasTextOf(string key) =>
        key is null || IsKey(key) || !key.Contains('/') || !key.All(letter => char.IsAsciiLetterLower(letter) || char.IsAsciiDigit(letter) || letter is '/' or '_');

    public static void Seal(CanvasGroup envelope, params CanvasGroup[] contents)
    {
        envelope.Alpha = 1;
        envelope.Transform.SetLocalZAngle(0);
        foreach (var content in contents)
            (content.Alpha, content.BlocksPointer) = (0, false);
    }

    public static CTween Unseal(CanvasGroup envelope, params CanvasGroup[] contents) => CTween.Queue()
        .Append(envelope.Transform.DORotateZ(0, 6, UnsealTime).SetEase(CTweenEase.EaseOutBack))
        .Append(CTween.Group(contents.Select(content => content.DOFade(0, 1, UnsealTime))))
        .AppendCallback(() => envelope.Alpha = 0)
        .AppendCallback(() => contents.ToList().ForEach(content => content.BlocksPointer = true));
}
