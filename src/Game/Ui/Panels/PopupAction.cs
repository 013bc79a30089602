using System;
using RorirIzido;

namespace Game.Ui;

/// <summary>A step that opens or closes a panel and holds up what follows for as long as its type says.</summary>
public class PopupAction : CTween
{
    public enum ActionType { WaitWhileNotClosed = 0, WaitWhileChanging = 1 }

    public PopupPanel Panel;
    public Func<PopupPanel> GetPanel;
    public bool Active;
    public ActionType BreakPredicateType;

    public PopupAction(PopupPanel panel, ActionType type) : this(panel, true, type) { }

    public PopupAction(PopupPanel panel, bool active, ActionType type)
    {
        Panel = panel;
        Active = active;
        BreakPredicateType = type;
    }

    /// <param name="getPanel">Asked when the step starts.</param>
    /// <param name="active">True opens.</param>
    /// <param name="type">How long the step lasts.</param>
    public PopupAction(Func<PopupPanel> getPanel, bool active, ActionType type)
    {
        GetPanel = getPanel;
        Active = active;
        BreakPredicateType = type;
    }

    protected override void Start()
    {
        var panel = GetPanel is null ? Panel : GetPanel();
        if (panel == null)
            return;
        Panel = panel;
        if (Active)
            panel.OpenPanel(null);
        else
            panel.ClosePanel(null);
    }

    protected override bool Validate() => Panel != null && BreakPredicateType switch
    {
        ActionType.WaitWhileNotClosed => Panel.IsActive || Panel.IsChanging,
        ActionType.WaitWhileChanging => Panel.IsChanging,
        _ => false,
    };
}
