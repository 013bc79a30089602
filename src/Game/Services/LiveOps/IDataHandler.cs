using System;

namespace Game.Services;

/// <summary>Keeps the record of one feature, wherever that is.</summary>
public interface IDataHandler<T>
{
    T Data { get; }
    Type DataType { get; }
    bool HasData { get; }

    T CreateDefault();
    bool Load(out T data);
    void Save(T data);
    void Save();
}
