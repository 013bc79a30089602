using System.Linq;
using Engine;
using OvellPlugins.Tweens.Views;
using RorirIzido;

namespace Game.Ui;

/// <summary>Covers the screen while scenes change: it fades in while its pieces slide into place, in another order each time.</summary>
public class SwitchScenePanel : PopupPanel
{
    const float MoveTime = 0.45f;
    const float LatestMove = 0.25f;

    public float m_OpenDuration = 0.5f;
    public float m_CloseDuration = 0.3f;

    CanvasGroup _canvasGroup;
    CTweenMoveLocalView[] _moveView;

    public override void Initialize() => Prepare();

    protected override void OnCreated() => Prepare();

    protected override CTween OnOpenEffects() => CTween.Group(
        CTween.DoValue(m_OpenDuration, alpha => _canvasGroup.Alpha = alpha).SetEase(CTweenEase.EaseOutQuint).SetUnscaledDeltaTime(),
        CTween.Action(() => CTween.Group(_moveView.Select(view => view.CurrentTween)).Play()),
        CTween.Interval(_moveView.Length == 0 ? 0 : LatestMove + MoveTime).SetUnscaledDeltaTime());

    protected override CTween OnCloseEffects() => CTween.DoValueInvert(m_CloseDuration, alpha => _canvasGroup.Alpha = alpha).SetUnscaledDeltaTime();

    // A panel that is opened while its object is off has not been created yet.
    void Prepare()
    {
        if (_moveView is not null)
            return;
        _canvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        _moveView = [.. LinqExtention.Shuffle(SceneObject.FindAll<CTweenMoveLocalView>(inactiveToo: true))];
        foreach (var (i, view) in _moveView.Index())
        {
            view.SetPlayOnStart(false);
            view.SetTime(MoveTime);
            view.SetDelay(LatestMove * (i + 1) / _moveView.Length);
            view.SetRandomDelay(0);
        }
    }
}
