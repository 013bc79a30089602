using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;
using RorirIzido.Extentions;
using Velmora.TowerOfChampions.Model;

namespace Velmora.TowerOfChampions.View;

public interface IToolTipView
{
    void InitData(TowerOfChampionsViewData viewData, TowerOfChampionsData eventData);
    bool IsAvailable();
    void ShowToolTip(Vector3 position);
}

/// <summary>Tells a player who has just climbed to a safe floor that it is one.</summary>
public class ToolTipAnimationCTween : Component, IToolTipView
{
    const float HoldTime = 4.5f, HideTime = 0.5f;

    public SceneObject m_ToolTip;

    TowerOfChampionsViewData _towerViewData;
    TowerOfChampionsData _towerEventData;
    CTween showing;

    public void InitData(TowerOfChampionsViewData viewData, TowerOfChampionsData eventData)
    {
        _towerViewData = viewData;
        _towerEventData = eventData;
        m_ToolTip.Active = false;
    }

    public bool IsAvailable() => _towerEventData.FloorIndexDelta >= 1 && _towerViewData.Floors.ElementAtOrDefault(_towerViewData.CurrentFloorIndex) is { IsSafe: true };

    public void ShowToolTip(Vector3 position)
    {
        if (m_ToolTip.Active)
            return;
        m_ToolTip.Active = true;
        m_ToolTip.Transform.Position = position;
        m_ToolTip.Transform.SetScale(1);
        showing = CTween.Queue()
            .AppendInterval(HoldTime)
            .Append(m_ToolTip.Transform.DoScale(1, 0, HideTime).SetEase(CTweenEase.EaseInBack))
            .AppendCallback(() => m_ToolTip.Active = false);
        showing.Play();
    }

    protected override void OnDestroyed() => showing?.Destroy(false);
}
