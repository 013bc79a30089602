using Engine;

namespace Game.Ui;

/// <summary>A keyed piece within an element, shown and hidden at once.</summary>
public class PartGroupInterfaceElement : Component
{
    public bool m_IsActive = true;
    public string m_InterfaceKey = "";

    public string InterfaceKey => m_InterfaceKey;

    public virtual void ShowImmediately() => m_IsActive = SceneObject.Active = true;
    public virtual void HideImmediately() => m_IsActive = SceneObject.Active = false;
}

/// <summary>Notes how far an object is meant to stay from an edge of another.</summary>
public class MarginElement : Component
{
    public Rectangle m_Target;
    public float m_Offset;
    public BaseAlignment m_Alignment;
}

/// <summary>Marks the object that holds the home's elements.</summary>
public class MetaInterfaceCollection : Component;
