using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Engine;

namespace Meta.Rooms;

public interface IFurniture
{
    FurnitureTransition Transition { get; }
}

/// <summary>The designs of one element.</summary>
public interface ISettingsFurniture
{
    int Count { get; }

    /// <summary>Null outside the list.</summary>
    FurnitureTransition GetTransition(int index);
}

/// <summary>One design, and how an element changes to it.</summary>
public class FurnitureInfo<TData, TTransition> : IFurniture where TData : IFirnitureDataCompoonent where TTransition : FurnitureTransition
{
    public TData m_Furniture;
    public TTransition m_Transition;

    public TData furnitureData => m_Furniture;

    /// <summary>Told of this design each time that it is asked for, so that designs may share one.</summary>
    public FurnitureTransition Transition
    {
        get
        {
            m_Transition.IfAlive()?.SetDataComponent(m_Furniture);
            return m_Transition;
        }
    }
}

public class ObjectFurniture : FurnitureInfo<ObjectFurnitureData, ObjectFurnitureTransition>;

public class SkeletalFurniture : FurnitureInfo<SkeletalFurnitureData, SkeletalFurnitureTransition>;

public class SettingFurniture<T> : ISettingsFurniture where T : class, IFurniture
{
    public List<T> furnitures = [];

    public int Count => furnitures.Count;

    public T GetFurniture(int index) => furnitures.ElementAtOrDefault(index);
    public FurnitureTransition GetTransition(int index) => GetFurniture(index)?.Transition;
}

public class SettingFurnitureObject : SettingFurniture<ObjectFurniture>;

public class SettingFurnitureSkeletal : SettingFurniture<SkeletalFurniture>;

public class DictionarySettingObject : Dictionary<string, SettingFurnitureObject>;

public class DictionarySettingSkeletal : Dictionary<string, SettingFurnitureSkeletal>;

/// <summary>Marks a map from the names of elements to their designs.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SettingFurniteresAttribute : System.Attribute;

/// <summary>The designs of a room's meshes and figures.</summary>
public abstract class RoomFurnituresBase : Record
{
    public Dictionary<string, T> GetDictonarySetting<T>() => GetType().GetFields()
        .Where(field => field.IsDefined(typeof(SettingFurniteresAttribute)))
        .Select(field => field.GetValue(this))
        .OfType<Dictionary<string, T>>()
        .FirstOrDefault();

    /// <summary>Null when there is none of that kind and name.</summary>
    public T GetSetting<T>(string name) where T : class => GetDictonarySetting<T>()?.GetValueOrDefault(name ?? "");
}

public class RoomFurnitures : RoomFurnituresBase
{
    [SettingFurniteres] public DictionarySettingSkeletal m_SkeletalFurnitures = [];
    [SettingFurniteres] public DictionarySettingObject m_ObjectFurnitures = [];
}
