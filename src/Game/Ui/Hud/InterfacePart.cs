using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Game.Ui;

[Flags]
public enum BaseAlignment { None = 0, Bottom = 1, Top = 2, Vertical = 3, Left = 4, Right = 8, Horizontal = 12 }

public static class BaseAlignments
{
    /// <summary>The way to that edge of the screen; none for what is no single edge.</summary>
    public static Vector2 Outwards(this BaseAlignment edge) => edge switch
    {
        BaseAlignment.Top => Vector2.UnitY,
        BaseAlignment.Bottom => -Vector2.UnitY,
        BaseAlignment.Left => -Vector2.UnitX,
        BaseAlignment.Right => Vector2.UnitX,
        _ => Vector2.Zero,
    };
}

/// <summary>A strip of the HUD: it lays those of its elements that are named in a row, and slides the others out.</summary>
public class InterfacePart : Component
{
    /// <summary>The edge that the row grows from.</summary>
    public BaseAlignment m_Alignment;
    public List<InterfaceElement> m_AllParts = [];
    public float m_Space = 60;

    /// <summary>In the order in which they were named last.</summary>
    protected List<InterfaceElement> m_Visible = [];

    List<InterfaceElement> m_Hidden = [];
    bool _destroyed;

    public IReadOnlyList<InterfaceElement> Visible => m_Visible;

    /// <summary>Whether one that is no longer named is still to be seen.</summary>
    public bool IsBeingLeft => m_Hidden.Exists(element => element.SceneObject.ActiveInScene);

    public virtual void Initialize()
    {
        foreach (var element in m_AllParts)
        {
            element.Initialize();
            element.HideImmediately();
        }
    }

    public void SetActiveInterfaces(string[] interfaceKeys) => SetVisible(interfaceKeys.Select(Find).Where(element => element is { IsDisabled: false }));

    /// <summary>Shows disabled elements too.</summary>
    public void SetActiveInterfaces(Type[] interfaceTypes) =>
        SetVisible(interfaceTypes.Select(type => m_AllParts.Find(element => element.GetType() == type)).OfType<InterfaceElement>());

    /// <summary>Lays the row out anew, as after an element changed its size.</summary>
    [Operation]
    public void ResetActiveInterfaces()
    {
        GroupAndSort(m_Visible);
        SlidePositionsParts(m_Visible);
    }

    public bool TryGetInterfaceElement(string key, out InterfaceElement element) => (element = Find(key)) is not null;

    public virtual void HideAll() => SetVisible([]);

    public virtual void ViewAll() => SetVisible(m_AllParts);

    public void OnInterfaceFocus(bool focus) => m_AllParts.ForEach(element => element.OnInterfaceFocus(focus));

    public void ForceDestroy()
    {
        if (_destroyed)
            return;
        _destroyed = true;
        foreach (var element in m_AllParts.Where(element => element != null))
            element.ForceDestroy();
    }

    protected virtual void GroupAndSort(List<InterfaceElement> elements)
    {
        var place = Vector2.Zero;
        foreach (var element in elements.OrderBy(element => element.Order))
        {
            element.SetElementTargetPosition(place);
            place -= (element.GetElementSize() + new Vector2(m_Space)) * m_Alignment.Outwards();
        }
    }

    protected virtual void SlidePositionsParts(List<InterfaceElement> elements) => elements.ForEach(element => element.SlideElementToTargetPosition());
    protected virtual void Show(List<InterfaceElement> elements) => elements.ForEach(element => element.Show());
    protected virtual void Hide(List<InterfaceElement> elements) => elements.ForEach(element => element.Hide());

    protected override void OnDestroyed() => ForceDestroy();

    InterfaceElement Find(string key) => m_AllParts.Find(element => element.InterfaceKey == key);

    void SetVisible(IEnumerable<InterfaceElement> named)
    {
        var previous = m_Visible;
        m_Visible = [.. named.Distinct()];
        List<InterfaceElement> leaving = [.. m_AllParts.Except(m_Visible).Except(m_Hidden)];
        m_Hidden = [.. m_AllParts.Except(m_Visible)];

        Hide(leaving);
        GroupAndSort(m_Visible);
        Show([.. m_Visible.Except(previous)]);
        SlidePositionsParts([.. previous.Except(leaving)]);
    }
}
