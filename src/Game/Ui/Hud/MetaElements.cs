/*
 * Gives HUD elements types of their own, by which InterfacePart finds them and
 * InterfaceTypeCollection lists them. With m_Namespace set to Interfaces.Meta, FormatType turns
 * the full name of EventInterfacePart into "Event".
 */
using Engine;
using Game.Ui;

namespace Interfaces.Meta;

/// <summary>An element of the HUD that rewards fly to.</summary>
public interface IHasBodyInterface
{
    SceneObject GetBody();
}

public class DefaultInterfaceElement : InterfaceElement;
public class EventInterfacePart : InterfaceElement;
public class TowerOfChampionsInterfacePart : InterfaceElement;
public class WinstrikeInterfacePart : InterfaceElement;

public class PlayButtonInterfacePart : InterfaceElement, IHasBodyInterface
{
    /// <summary>
    /// GetBody hands this out as it is, so it is null until it has been assigned.
    /// </summary>
    public SceneObject m_PlayButtonBody;

    public SceneObject GetBody() => m_PlayButtonBody;
}

public class ProfileInterfacePart : InterfaceElement
{
    public Button m_OpenButton;
    public Button m_CloseButton;
    public WindowManager.Window m_ProfileWindow;

    [Operation] public void CloseProfileWindow() => m_ProfileWindow.TryCloseWindow();
}
