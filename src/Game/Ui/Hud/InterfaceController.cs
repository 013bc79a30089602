using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Game.Ui;

/// <summary>A scene's HUD. Whoever has the screen names the elements that are to be seen, by keys or by kinds; all others slide out.</summary>
public class InterfaceController : Component
{
    public InterfaceTypeCollection m_DefaultInterfaceStatement = new();
    public string[] m_DefaultInterfaceKeys = [];
    public List<InterfacePart> m_Parts = [];

    /// <summary>The part of the screen that the HUD leaves free.</summary>
    public Rectangle m_InterfaceFreeZone;

    bool m_Initilized;
    bool m_IsLocked;

    static Rectangle FreeZone => World.Current.Find<InterfaceController>()?.m_InterfaceFreeZone;

    public static Rect GetInterfaceFreeZone() => FreeZone.IfAlive()?.LocalRect ?? default;

    public static Bounds GetInterfaceWorldFreeZone() => FreeZone.IfAlive() is { } zone
        ? new(zone.Position, new(zone.Size / (Canvas.Above(zone.SceneObject)?.PixelsPerUnit ?? 1) / 4, 0))
        : default;

    public void Initilize()
    {
        if (m_Initilized)
            return;
        m_Initilized = true;
        m_Parts.ForEach(part => part.Initialize());
    }

    /// <summary>False, and nothing changes, while the HUD is locked.</summary>
    public bool SetActiveInterfaces(string[] interface_keys) => Set(part => part.SetActiveInterfaces(interface_keys));

    /// <inheritdoc cref="SetActiveInterfaces(string[])"/>
    public bool SetActiveInterfaces(Type[] interface_types) => Set(part => part.SetActiveInterfaces(interface_types));

    /// <summary>Shows these besides those that are there.</summary>
    public bool AddActiveInterfaces(IEnumerable<string> keys) =>
        SetActiveInterfaces([.. m_Parts.SelectMany(part => part.Visible).Select(element => element.InterfaceKey), .. keys]);

    [Operation] public void LockInterface(bool lock_interface) => m_IsLocked = lock_interface;

    public void SetDefaultStatement(string[] keys) => m_DefaultInterfaceKeys = keys;

    [Operation] public void DefaultStatement() => SetActiveInterfaces(m_DefaultInterfaceKeys);

    /// <summary>Also while the HUD is locked.</summary>
    [Operation] public void HideAll() => m_Parts.ForEach(part => part.HideAll());

    /// <summary>Hides the whole of the first strip that holds the element; also while the HUD is locked.</summary>
    public void HideInterfaceParts(string keyInterfaceElement) => m_Parts.Find(part => part.TryGetInterfaceElement(keyInterfaceElement, out _))?.HideAll();

    public bool TryGetInterfaceElement<T>(string key, out T element) where T : class
    {
        element = m_Parts.Select(part => part.TryGetInterfaceElement(key, out var found) ? found as T : null).FirstOrDefault(found => found is not null);
        return element is not null;
    }

    protected override void OnFocus(bool focused) => m_Parts.ForEach(part => part.OnInterfaceFocus(focused));

    protected override void OnDestroyed() => m_Parts.ForEach(part => part.ForceDestroy());

    bool Set(Action<InterfacePart> set)
    {
        if (m_IsLocked)
            return false;
        Initilize();
        m_Parts.ForEach(set);
        return true;
    }
}
