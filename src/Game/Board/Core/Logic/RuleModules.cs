using System;
using System.Collections.Generic;

namespace GameCore.Modules;

/// <summary>Makes the rule modules of a level from their stored form.</summary>
public static class RuleModules
{
    static readonly Dictionary<AttributeType, Func<string, ImagineModule>> readers = new()
    {
        [AttributeType.PureColor] = Read<PureColorImagineModule>,
        [AttributeType.BangPowerup] = Read<BangPowerupImagineModule>,
        [AttributeType.Rainbow] = Read<RainbowImagineModule>,
        [AttributeType.Void] = _ => new VoidImagineModule(),
        [AttributeType.Teleport] = Read<TeleportImagineModule>,
        [AttributeType.PhysicalVoid] = Read<PhysicalVoidImagineModule>,
        [AttributeType.Bushes] = Read<BushesImagineModule>,
    };

    /// <summary>The module of a kind; an empty text gives one with its defaults. A kind without rules of its own gets a plain module.</summary>
    public static ImagineModule Read(AttributeType type, string data) =>
        readers.TryGetValue(type, out var read) ? read(data) : new ImagineModule();

    public static T Read<T>(string data) where T : ImagineModule, new() =>
        Library.DeserializeFromString<T>(data) ?? new T();
}
