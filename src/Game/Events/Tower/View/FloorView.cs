using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace Velmora.TowerOfChampions.View;

/// <param name="Index">From 1.</param>
/// <param name="IsSafe">A loss here costs no floor.</param>
/// <param name="IsCompleted">The player is above it.</param>
public readonly record struct FloorInfo(int Index, bool IsSafe, bool IsCompleted);

public enum BalconyViewState { Ready = 0, Safe = 1, Completed = 2 }

/// <summary>One floor, with its balcony on the left if its number is odd, and a window on the other side.</summary>
public class FloorView : Component
{
    public Dictionary<BalconyViewState, Sprite> m_BalconySprites = [];
    public Transform m_RightView, m_LeftView;

    /// <summary>They take turns from floor to floor.</summary>
    public Sprite[] m_Walls = [], m_Windows = [];
    public Image m_Wall, m_Window;
    public BalconyView m_BalconySample;

    FloorInfo _floorInfo;
    BalconyView _view;

    public Transform AvatarRoot => _view.AvatarView;

    public BalconyViewState GetState()
    {
        if (_floorInfo.IsSafe)
            return BalconyViewState.Safe;
        return _floorInfo.IsCompleted ? BalconyViewState.Completed : BalconyViewState.Ready;
    }

    public void SetView(FloorInfo info)
    {
        _floorInfo = info;
        _view = _view.IfAlive() ?? SpawnFloor();
        UpdateImage();
    }

    BalconyView SpawnFloor()
    {
        var index = _floorInfo.Index;
        var (side, other) = index % 2 == 0 ? (m_RightView, m_LeftView) : (m_LeftView, m_RightView);
        m_Wall.Sprite = m_Walls[index % m_Walls.Length];
        m_Window.Sprite = m_Windows[index % m_Windows.Length];
        m_Window.SceneObject.SetParent(other.SceneObject, keepWorld: false);
        return m_BalconySample.SceneObject.Clone(side.SceneObject).Get<BalconyView>();
    }

    void UpdateImage()
    {
        var (index, isSafe, isCompleted) = _floorInfo;
        _view.ImageView.Sprite = m_BalconySprites[GetState()];
        _view.FloorIndexText.Content = index.ToString(CultureInfo.InvariantCulture);
        _view.FloorIndexText.SceneObject.Active = !isCompleted;
        _view.ImageFloorIndex.SceneObject.Active = isSafe && !isCompleted;
        _view.ImageComplete.SceneObject.Active = isSafe && isCompleted;
    }
}

public class BalconyView : Component
{
    public Image ImageView;

    /// <summary>Where the player's picture stands.</summary>
    public Transform AvatarView;
    public Text FloorIndexText;

    /// <summary>The badges of a safe floor: behind its number, and in its place once the floor is climbed.</summary>
    public Image ImageFloorIndex, ImageComplete;
}
