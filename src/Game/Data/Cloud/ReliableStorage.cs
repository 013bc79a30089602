using Engine;

/// <summary>Small values that must not be lost: they are on disk when the call returns.</summary>
public static class ReliableStorage
{
    public static string GetString(string key, string default_value = "") => World.Current.Storage.Values.GetText(key, default_value);

    public static void SetString(string key, string value)
    {
        value ??= "";
        if (GetString(key, null) == value)
            return;
        World.Current.Storage.Values.Set(key, value);
        World.Current.Storage.Values.Save();
    }
}
