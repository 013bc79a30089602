using System.Numerics;
using Game.Ui;
using Meta.Story;
using RorirIzido;

namespace RarozUzod.MetaMovie;

/// <summary>A frame that happens at a point of the world.</summary>
public abstract class TutorialScenePointFrame : GameTutorialFrame
{
    public Vector3 m_Position;

    public Vector3 Position => m_Position;
}

/// <summary>One of several points along a way.</summary>
public abstract class TutorialSceneWaypointFrame : TutorialScenePointFrame
{
    public abstract string SortingKey { get; }
}

public class TutorialArrowFrame : TutorialScenePointFrame
{
    public bool m_IsActive;
    public TutorialArrow m_TutorialArrow;
    public float m_InTime = 0.7f;
    public float m_OutTime = 0.2f;
    public Vector2 m_Direction;

    public override CTween GetFrame() => m_IsActive ? m_TutorialArrow.ShowArrowTween(m_Position, m_Direction, m_InTime) : m_TutorialArrow.HideArrowTween(m_OutTime);
}

public class TutorialBoxFrame : GameTutorialFrame
{
    public TutorialMessageBox m_MessageBox;
    public bool m_Activate;
    public Vector2 m_Alignment;

    /// <summary>Shown as it is.</summary>
    public string m_Text = "";

    public override CTween GetFrame() => m_Activate ? m_MessageBox.OpenPanel(m_Text, m_Alignment, 0.3f) : m_MessageBox.ClosePanel(0.15f);
}

public class TutorialDialogFrame : GameTutorialFrame
{
    public DialogAsset m_DialogAsset;
    public DialogPlayer m_DialogController;

    public override CTween GetFrame() => m_DialogController.GetDialogAction(m_DialogAsset);
}

public class WaitForPanelFrame : GameTutorialFrame
{
    public PopupPanel m_Panel;
    public bool m_WaitForActivation;

    public override CTween GetFrame() => CTween.WaitUntil(() => m_Panel.IsActive == m_WaitForActivation);
}

public class PopupFrame : GameTutorialFrame
{
    public PopupPanel m_Panel;
    public bool m_Activate;
    public PopupAction.ActionType m_PopupActionType;

    public override bool CantAppendMultipleTask => false;

    public override CTween GetFrame() => new PopupAction(m_Panel, m_Activate, m_PopupActionType);
}
