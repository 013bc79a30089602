/*
 * Keeps a fit mode for each axis and, when asked to arrange one, hands its own rectangle and that
 * axis's mode to SizeFitter.
 */
using Engine;

namespace Game.Ui;

/// <summary>Makes its rectangle exactly as large as its text asks for.</summary>
public class TextContentSizeFilter : LayoutPart, ILayoutArranger
{
    public FitMode m_HorizontalFit, m_VerticalFit;

    /// <summary>
    /// Writing the field directly skips Change.
    /// </summary>
    public FitMode HorizontalFit { get => m_HorizontalFit; set => Change(ref m_HorizontalFit, value); }
    public FitMode verticalFit { get => m_VerticalFit; set => Change(ref m_VerticalFit, value); }

    bool ILayoutArranger.ArrangesItself => true;

    void ILayoutArranger.Arrange(Axis axis) => SizeFitter.Fit(Rectangle, axis, axis == Axis.Horizontal ? m_HorizontalFit : m_VerticalFit);
}
