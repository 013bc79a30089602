using System;
using Engine;

namespace Game.Ui;

/// <summary>A row that comes to rest with one child in the middle. The others are smaller.</summary>
public class ClampedScrollRect : ScrollView
{
    /// <summary>Of the children beside the middle one.</summary>
    public float m_SideScale = 0.85f;

    public ClampedScrollRect()
    {
        Horizontal = true;
        Vertical = false;
        SnapsToChildren = true;
    }

    public int currentChildren => CurrentChild;
    public int ChildCount => Content.SceneObject.Children.Count;

    public void SetTo(int childIndex)
    {
        ShowChild(Math.Min(childIndex, ChildCount - 1), smoothly: false);
        ForceUpdateChildScale();
    }

    public void SmoothSlideTo(int childIndex) => ShowChild(childIndex);

    public void ForceUpdateChildScale()
    {
        foreach (var child in Content.SceneObject.Children)
        {
            var away = Math.Abs(Content.LocalPosition.X + child.Transform.LocalPosition.X) / child.Rectangle.Width;
            child.Transform.LocalScale = new(float.Lerp(1, m_SideScale, Math.Min(away, 1)));
        }
    }

    protected override void OnCreated() => OnScrolled.Add(_ => ForceUpdateChildScale());
}
