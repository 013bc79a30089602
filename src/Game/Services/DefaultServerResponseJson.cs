namespace Game.Services;

/// <summary>What the backend wraps every answer in.</summary>
public class DefaultServerResponseJson<T>
{
    public string status;
    public string error;
    public T data;
}
