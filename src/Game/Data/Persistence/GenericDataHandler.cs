using System;
using Engine;
using Game.Services;

namespace OvellPlugins.DataManagement;

/// <summary>Through which a feature reaches its saved record, so that it needn't know where that lies.</summary>
public abstract class GenericDataHandler<T> : Record, IDataHandler<T> where T : class, new()
{
    T _data;

    public virtual Type DataType => typeof(T);

    public virtual T Data
    {
        get
        {
            if (_data is null)
                Load(out _data);
            return _data;
        }
    }

    public virtual bool HasData => _data is not null;

    public virtual T CreateDefault() => new();
    public virtual void Save() => Save(Data);
    public abstract bool Load(out T data);
    public abstract void Save(T data);
}
