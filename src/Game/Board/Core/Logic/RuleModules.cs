namespace GameCore.Modules;

/// <summary>Makes the rule modules of a level from their stored form.</summary>
public static class RuleModules
{
    /// <summary>The rules alone, for who plays a level without its views.</summary>
    public static ImagineModule Read(SerrializedModule stored) =>
        AttributeManager.Data.GetData(stored.type).module.InitModule(stored.DataString);

    /// <summary>For the kind's view module; an empty text gives the defaults.</summary>
    public static T Read<T>(string data) where T : ImagineModule, new() =>
        Library.DeserializeFromString<T>(data) ?? new T();
}
