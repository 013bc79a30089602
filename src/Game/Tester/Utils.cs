using System;
using Engine;

namespace Testing.Extentions;

/// <summary>What the tools of testers tell the game. They set it; without them all is locked.</summary>
public static class Utils
{
    static Utils() => World.OnNewWorld(() => CheckPassword = () => false);

    public static Func<bool> CheckPassword { get; set; }

    /// <summary>Whether the tools are unlocked on this device.</summary>
    public static bool PasswordIsActual() => CheckPassword();
}
