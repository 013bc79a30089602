/*
 * Animates a list of panels whose order sets when each starts, both on opening and on closing.
 * Change builds the fade and the scaling of one panel, and the window staggers these by index and
 * joins the cross, if there is one. ResetPanels puts the panels into their small, clear state at
 * initialization, at the start of an opening and after a closing. CanvasGroupController carries
 * out the changes on a panel's own objects.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Game.Ui;

/// <summary>Opens its panels one after another, each growing from half its size.</summary>
public class ShopWindow : WindowManager.Window
{
    const float SmallScale = 0.5f;

    public List<CanvasGroupController> m_ViewGroup = [];
    public float m_PanelOpenTime = 0.2f;
    public float m_PanelCloseTime = 0.3f;
    public float m_PanelDelayTime = 0.04f;
    public float m_PanelDelayCloseTime = 0.05f;
    public CTweenEase m_OpenEase;
    public CTweenEase m_CloseEase;

    /// <summary>A close cross that comes and goes with the panels.</summary>
    public DirectionPopup m_FakeCross;

    public override void Initialize() => ResetPanels();

    public void ClearViewGroup() => m_ViewGroup.Clear();

    /// <summary>
    /// The index must lie between 0 and the present count; panels from there on move back by one
    /// and start later.
    /// </summary>
    public void AddToViewGroup(int index, CanvasGroupController canvasGroup) => m_ViewGroup.Insert(index, canvasGroup);

    /// <summary>
    /// The reset also keeps panels clear while they wait for their turn. With the default times the
    /// fourth panel (i = 3) starts after 0.12 and is done at 0.32.
    /// </summary>
    protected override CTween OnOpenEffects() => CTween.Group(CTween.Action(ResetPanels))
        .Join(m_ViewGroup.Select((panel, i) => Change(panel, 0, 1, 1, m_PanelOpenTime, m_OpenEase).SetDelay(m_PanelDelayTime * i)))
        .Join(m_FakeCross.IfAlive()?.ActivationTween(true));

    protected override CTween OnCloseEffects() => CTween.Group()
        .Join(m_ViewGroup.Select((panel, i) => Change(panel, 1, 0, SmallScale, m_PanelCloseTime, m_CloseEase).SetDelay(m_PanelDelayCloseTime * i)))
        .Join(m_FakeCross.IfAlive()?.ActivationTween(false))
        .AddListenerOnComplete(ResetPanels);

    /// <summary>
    /// The fade runs between given values, but the scale starts from what the panel has then: an
    /// opening grows from SmallScale only because ResetPanels has set it.
    /// </summary>
    static CTween Change(CanvasGroupController panel, float fromAlpha, float toAlpha, float scale, float time, CTweenEase ease) => CTween.Group(
        CTween.Do(fromAlpha, toAlpha, time, panel.SetAlpha).Of(panel),
        CTween.Do(panel.GetScale, panel.SetScale, scale, time).Of(panel).SetEase(ease));

    void ResetPanels()
    {
        foreach (var panel in m_ViewGroup.Where(panel => panel != null))
        {
            panel.SetAlpha(0);
            panel.SetScale(SmallScale);
        }
    }
}

/// <summary>The opacity and the size of one panel.</summary>
public class CanvasGroupController : Component
{
    public CanvasGroup m_Group;
    public Rectangle m_Rect;

    public CanvasGroup Group => m_Group != null ? m_Group : m_Group = SceneObject.GetOrAdd<CanvasGroup>();
    public Rectangle Rect => m_Rect != null ? m_Rect : m_Rect = Rectangle;

    public float GetAlpha() => Group.Alpha;
    public void SetAlpha(float value) => Group.Alpha = value;
    /// <summary>
    /// X stands for the whole size, as SetScale takes a single value.
    /// </summary>
    public float GetScale() => Rect.LocalScale.X;
    public void SetScale(float value) => Rect.SetScale(value);
}
