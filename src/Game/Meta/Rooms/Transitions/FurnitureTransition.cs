using System;
using System.Linq;
using System.Reflection;
using Engine;

namespace Meta.Rooms;

/// <summary>Something that a transition is told: about the design, the piece or itself.</summary>
public interface IFirnitureDataCompoonent;

public interface ISetterDataComponent
{
    void SetDataComponent<T>(T component) where T : IFirnitureDataCompoonent;
}

public interface IFurnitureTransitionSystem
{
    void Init();
    void Use();
    void UnloadAll();
    void SwitchOff();

    /// <summary>Tells which one showed the design before.</summary>
    void EarlyTransitionSystem(IFurnitureTransitionSystem furnitureTransition);

    /// <inheritdoc cref="FurnitureElementBase.LandingTime"/>
    float LandingTime { get; }

    /// <summary>Begins to read the design's pictures, so that no frame waits for them.</summary>
    void Prepare();

    /// <summary>Jumps to the end of the change.</summary>
    void Finish();
}

/// <summary>How a mesh or a figure changes to one of its designs. Each serves one element of a room.</summary>
public abstract class FurnitureTransition : Record, ISetterDataComponent
{
    bool init;

    public abstract IFurnitureTransitionSystem system { get; }

    public virtual void SetDataComponent<T>(T component) where T : IFirnitureDataCompoonent
    {
        // The record may outlive its room: a new element needs its own set-up.
        if (component is GeneralObjectFurnitureData or GeneralSkeletalFurnitureData)
            init = false;
        (system as ISetterDataComponent)?.SetDataComponent(component);
    }

    public void Init()
    {
        if (init)
            return;
        init = true;
        OnInit();
        system.Init();
    }

    public void SetEarlyTransition(FurnitureTransition furnitureTransition)
    {
        if (furnitureTransition != null)
            system.EarlyTransitionSystem(furnitureTransition.system);
    }

    public void SwitchOff() => system.SwitchOff();
    public void Use() => system.Use();
    public virtual void UnloadAll() => system.UnloadAll();

    /// <summary>Hands the system the settings of the kind.</summary>
    protected virtual void OnInit() { }
}

public abstract class ObjectFurnitureTransition : FurnitureTransition;

public abstract class SkeletalFurnitureTransition : FurnitureTransition;

/// <summary>Settings that several transitions share.</summary>
public abstract class PresetFurnitureTransition : Record
{
    public abstract void LoadDataComponents(ISetterDataComponent setter);
}

/// <summary>Marks the field in which a system collects what it is told.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InjectAttribute : System.Attribute;

/// <summary>Does the work of a transition. What it is told lands in the field of that type of its record.</summary>
public abstract class FurnitureTransitionSystem : IFurnitureTransitionSystem, ISetterDataComponent
{
    readonly object data;

    protected FurnitureTransitionSystem()
    {
        var fields = GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        foreach (var field in fields.Where(field => field.IsDefined(typeof(InjectAttribute))))
        {
            data = field.GetValue(this) ?? Activator.CreateInstance(field.FieldType);
            field.SetValue(this, data);
        }
    }

    public virtual float LandingTime => 0;

    public virtual void Init() => OnInit();
    public virtual void Use() => OnUse();
    public virtual void UnloadAll() => OnUnloadAll();
    public virtual void SwitchOff() { }
    public virtual void EarlyTransitionSystem(IFurnitureTransitionSystem furnitureTransition) { }
    public abstract void Prepare();
    public virtual void Finish() { }

    public virtual void SetDataComponent<T>(T component) where T : IFirnitureDataCompoonent
    {
        foreach (var field in data?.GetType().GetFields().Where(field => field.FieldType == typeof(T)) ?? [])
        {
            field.SetValue(data, component);
            LoadData(component);
        }
    }

    protected abstract void OnInit();
    protected abstract void OnUse();
    protected abstract void OnUnloadAll();
    protected virtual void LoadData(IFirnitureDataCompoonent firnitureData) { }
}
