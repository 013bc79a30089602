using System;
using System.Globalization;

namespace Game.Services;

/// <summary>An answer, whatever it carries.</summary>
public interface IServerResponse
{
    string Error { get; }

    bool ValidateStatus();
}

/// <summary>What the backend wraps every answer in.</summary>
public class DefaultServerResponseJson<T> : IServerResponse
{
    public string status = "0";
    public string error;
    public T data;

    public string Error => error;
    public T Data => data;

    /// <summary>The backend did what it was asked to.</summary>
    public bool IsGood => ValidateStatus() && string.IsNullOrEmpty(error);

    /// <summary>The status as a number. An empty one counts as 0.</summary>
    public virtual bool GetStatus(out int number)
    {
        if (string.IsNullOrEmpty(status))
            status = "0";
        return int.TryParse(status, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
    }

    public bool ValidateStatus() => GetStatus(out var number) && number == 0;

    public virtual void CreateDefaultData() => data = Activator.CreateInstance<T>();
}

public interface IStatusValidator
{
    bool IsValidStatus(int status);
}

/// <summary>For the backend.</summary>
public class Status0Validator : IStatusValidator
{
    public bool IsValidStatus(int status) => status == 0;
}

/// <summary>For the live-ops service.</summary>
public class Status200Validator : IStatusValidator
{
    public bool IsValidStatus(int status) => status == 200;
}
