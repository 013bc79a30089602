using System;
using Engine;

namespace Meta.Rooms;

/// <summary>Something in a room that answers a tap. Of several, the one of the highest order counts, and then the nearest.</summary>
public interface IInteractible
{
    Action InteractionCallback { get; set; }
    bool IsInteractible { get; }
    float ZOrder { get; }
    int SortingOrder { get; }
}

/// <summary>Finds a picture of the room by its name.</summary>
public delegate bool SkinCallback(string sprite_name, out Sprite sprite);

public interface ILoadSkinFurniture
{
    void SetSkinCallback(SkinCallback callback);
}

/// <summary>One visible part of a piece of furniture: of the piece that is bought, or of what stands in its place before.</summary>
public abstract class FurnitureElementBase : Component, IInteractible
{
    /// <summary>True for a part of the bought piece, false for a placeholder.</summary>
    public bool m_TargetStatement = true;

    /// <summary>Stays as it is, on or off, whatever is bought.</summary>
    public bool m_disableActivation;

    [NotStored] public MaterialGetter m_MatGetter;

    protected FurnitureTransition currentFurnitureTransition;
    protected int currentSkinIndex = -1;

    public virtual Action InteractionCallback { get; set; }
    public bool TargetStatement => m_TargetStatement;
    public abstract bool IsInteractible { get; }
    public virtual float ZOrder => Transform.Position.Z;

    /// <summary>That of its picture, so that a tap goes to what is drawn on top.</summary>
    public virtual int SortingOrder => Get<Renderer>()?.Order ?? 0;

    /// <summary>Seconds from its coming, in the design that it has, until it is first seen to touch the room.</summary>
    public virtual float LandingTime => currentFurnitureTransition.IfAlive()?.system.LandingTime ?? 0;

    protected virtual ISettingsFurniture furnitureTransitionList => null;

    public void Initialize(MaterialGetter matGetter)
    {
        m_MatGetter = matGetter;
        OnInitialize();
    }

    public abstract void OnInitialize();

    /// <summary>The height of its middle in the world.</summary>
    public abstract float GetCenterPoint();

    public abstract float GetBottomPoint();

    public Material GetMaterial(MaterialSelection kind) => m_MatGetter.Get(kind);

    public virtual void SetActive(bool active)
    {
        if (!m_disableActivation)
            SceneObject.Active = active;
    }

    /// <summary>False for a part of the bought piece that has no such design.</summary>
    public virtual bool SetSkin(int index)
    {
        var previous = currentFurnitureTransition;
        if (furnitureTransitionList is { } designs)
        {
            if (designs.Count == 1)
                index = 0;
            currentFurnitureTransition = designs.GetTransition(index);
        }
        if (currentFurnitureTransition.IfAlive() is { } current)
        {
            current.SetDataComponent(new IndexFurnitureData { Index = index });
            currentSkinIndex = index;
            current.Init();
            current.SetEarlyTransition(previous);
        }
        previous?.SwitchOff();
        currentFurnitureTransition.IfAlive()?.Use();

        if (currentFurnitureTransition == null && m_TargetStatement)
            return false;
        LoadSkin();
        return true;
    }

    /// <summary>Begins to read the pictures of all designs, for a player who is about to try them.</summary>
    public virtual void PrepareSkins()
    {
        for (var i = 0; i < furnitureTransitionList?.Count; i++)
            furnitureTransitionList.GetTransition(i)?.system.Prepare();
    }

    /// <summary>Shows the design as if it had always been there.</summary>
    public void FinishTransition() => currentFurnitureTransition.IfAlive()?.system.Finish();

    public virtual void LoadSkin() { }
    public virtual void Select() { }
    public virtual void Deselect() { }
    public virtual void Highlight(float duration) { }
    public virtual void UnloadAll() => currentFurnitureTransition?.UnloadAll();

    /// <summary>Tells the transitions of all designs what they work on.</summary>
    protected void Introduce<T>(T general) where T : IFirnitureDataCompoonent
    {
        for (var i = 0; i < furnitureTransitionList?.Count; i++)
            furnitureTransitionList.GetTransition(i)?.SetDataComponent(general);
    }

    protected override void OnDestroyed()
    {
        UnloadAll();
        currentFurnitureTransition = null;
    }
}
