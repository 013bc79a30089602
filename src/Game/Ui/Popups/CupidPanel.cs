using System.Numerics;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>A cupid that spins in along one curve, and out along another.</summary>
public class CupidPanel : PopupPanel
{
    public CTweenBezier3View m_BezierOpen, m_BezierClose;

    public override void Initialize() { }

    protected override CTween OnOpenEffects() => Flight(m_BezierOpen, 1, 1);
    protected override CTween OnCloseEffects() => CTween.Queue(Flight(m_BezierClose, -1, 2)).AppendInterval(3);

    CTween Flight(CTweenBezier3View path, int facing, float spinTime) => CTween.Group(
        CTween.Action(() => Transform.LocalScale = new Vector3(facing, 1, 1)),
        path.GetTween(Transform, 1),
        Transform.DORotateZ(720 * facing, spinTime));
}
