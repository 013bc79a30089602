namespace GameCore;

public sealed class CollapseNotification
{
    public string key;
    public string value;

    public CollapseNotification(string key, string value)
    {
        this.key = key;
        this.value = value;
    }

    public CollapseNotification Copy() => new(key, value);
}
