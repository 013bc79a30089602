using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace RarozUzod;

public enum InterfaceView { All = 0, Top = 1, Bottom = 2, None = 3 }

/// <summary>The root of an interface with a top and a bottom bar, which it fades.</summary>
public class InterfaceBase : Component
{
    const float FadeTime = 0.3f;

    static InterfaceBase m_instance;

    /// <summary>Stays within the safe area.</summary>
    public Rectangle MainPlace;
    public CanvasGroup m_TopCanvasGroups, m_BottomCanvasGroups;

    static InterfaceBase() => World.OnNewWorld(() => m_instance = null);

    public static InterfaceBase Instance => m_instance != null ? m_instance : m_instance = World.Current.Find<InterfaceBase>();
    public static CanvasGroup GetTopGroup => Instance.m_TopCanvasGroups;
    public static CanvasGroup GetBottomGroup => Instance.m_BottomCanvasGroups;

    public static void GlobalViewTop(bool active, bool forceActive = false) => Instance.ViewTop(active, forceActive);
    public static void GlobalViewBottom(bool active, bool forceActive = false) => Instance.ViewBottom(active, forceActive);
    public static CTween GlobalViewTopAction(bool active, bool forceActive = false) => Instance.ViewTopAction(active, forceActive);
    public static CTween GlobalViewBottomAction(bool active, bool forceActive = false) => Instance.ViewBottomAction(active, forceActive);
    public static CTween GlobalViewAllAction(bool active, bool forceActive = false) => Instance.ViewAllAction(active, forceActive);
    public static void GlobalGuiVisible(InterfaceView interfaceView, bool guiActive, bool forceActive = false) => Instance.GuiVisible(interfaceView, guiActive, forceActive);

    /// <param name="area">In pixels of the screen.</param>
    public void ApplySafeArea(Rect area) => MainPlace.SetAnchors(area.Min / World.ScreenSize, area.Max / World.ScreenSize);

    /// <summary>Nothing happens while a task plays, unless it is forced.</summary>
    public CTween ViewCanvasAction(CanvasGroup canvas_group, bool active, bool forceActive = false) => canvas_group == null || MetaHelpers.TaskIsPlaying && !forceActive
        ? CTween.Empty
        : CTween.Queue()
            .AppendCallback(() => canvas_group.BlocksPointer = false)
            .Append(canvas_group.DoFade(active ? 1 : 0, FadeTime))
            .AppendCallback(() => canvas_group.BlocksPointer = active);

    public CTween ViewTopAction(bool active, bool forceActive = false) => ViewCanvasAction(m_TopCanvasGroups, active, forceActive);
    public CTween ViewBottomAction(bool active, bool forceActive = false) => ViewCanvasAction(m_BottomCanvasGroups, active, forceActive);
    public CTween ViewAllAction(bool active, bool forceActive = false) => CTween.Group(ViewTopAction(active, forceActive), ViewBottomAction(active, forceActive));

    public void ViewTop(bool active, bool forceActive = false) => ViewTopAction(active, forceActive).Play();
    public void ViewBottom(bool active, bool forceActive = false) => ViewBottomAction(active, forceActive).Play();

    /// <summary>A bar that is named alone does the opposite of the other.</summary>
    public void GuiVisible(InterfaceView interfaceView, bool guiActive, bool forceActive = false)
    {
        if (interfaceView == InterfaceView.None)
            return;
        ViewTop(guiActive != (interfaceView == InterfaceView.Top), forceActive);
        ViewBottom(guiActive != (interfaceView == InterfaceView.Bottom), forceActive);
    }
}
