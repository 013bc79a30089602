/*
 * Draws a picture and its shadow from a stored sprite, rotation and depth: each setter stores a
 * value, and the matching Apply method carries it to both images. The object's own rectangle holds
 * the place on the table, and lifting moves only the picture relative to it. Placement measures
 * the turned picture, so the order is sprite and rotation first, then alignment, then depth.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;
using RorirIzido;

namespace Game.Ui;

/// <summary>A thing on the table, with its shadow. The higher it is lifted, the larger, fainter and further out it is seen.</summary>
public class TableThing : Component
{
    public Image m_Thing, m_Shadow;
    public Color m_ShadowColor = new(0, 0, 0, 66 / 255f);
    public Sprite m_Sprite;

    /// <summary>Degrees.</summary>
    public float m_Rotation;
    public float m_DropValue, m_MaxHeight = 10;
    public Vector2 m_ShadowOffset = new(-8, 0);

    /// <summary>0 on the table, 1 at the highest.</summary>
    public float m_Depth;
    public float m_CenterDisplacementPower = 10;

    /// <summary>How much larger it is at the highest.</summary>
    public float m_MaxScale;
    public CTweenEase m_Ease;

    public float Rotation { get => m_Rotation; set => SetRotation(value); }
    public Rectangle rectTransform => Rectangle;
    public Rectangle table => SceneObject.Parent.Rectangle;
    public Vector2 center => Vector2.Zero;

    /// <summary>
    /// Only place, scale and sprite are set here; rotation and depth stay as the clone brings them.
    /// </summary>
    public static TableThing CreateFrom(TableThing sample, Sprite sprite, Transform parent)
    {
        var thing = sample.SceneObject.Clone(parent.SceneObject).Get<TableThing>();
        thing.Transform.LocalPosition = Vector3.Zero;
        thing.Transform.LocalScale = Vector3.One;
        thing.SetSprite(sprite);
        return thing;
    }

    /// <summary>The corners after the turn, and after the matrix unless that is all zero.</summary>
    public static Vector3[] RectPoints(Rect rect, Quaternion rotation, Matrix4x4 matrix) => RectReplativePoints(rect, rotation, matrix == default ? Matrix4x4.Identity : matrix);

    /// <summary>
    /// The turn comes before the matrix, so a shift in the matrix is not turned with the corners.
    /// The matrix is used as given: an all-zero one would put all four corners at the origin.
    /// </summary>
    public static Vector3[] RectReplativePoints(Rect rect, Quaternion rotation, Matrix4x4 matrix)
    {
        var corners = new Vector2[4];
        rect.GetCorners(corners);
        return [.. corners.Select(corner => Vector3.Transform(Vector3.Transform(new Vector3(corner, 0), rotation), matrix))];
    }

    /// <summary>
    /// Dimension 0 is x, 1 is y and 2 is z.
    /// </summary>
    public static float Min(int dimension, Rect rect, Quaternion rotation, Matrix4x4 matrix) => RectPoints(rect, rotation, matrix).Min(point => point[dimension]);
    public static float Max(int dimension, Rect rect, Quaternion rotation, Matrix4x4 matrix) => RectPoints(rect, rotation, matrix).Max(point => point[dimension]);

    public void SetSprite(Sprite sprite)
    {
        m_Sprite = sprite;
        ApplySprite();
    }

    /// <summary>
    /// Writing the field alone would change what Borders measures but not what is drawn.
    /// </summary>
    public void SetRotation(float r)
    {
        m_Rotation = r;
        ApplyRotation();
    }

    public void SetDepth(float d)
    {
        m_Depth = d;
        ApplyDepth();
    }

    /// <summary>Turns the whole, so that the shadow's side turns too.</summary>
    public void SetContentRotation(float r) => Rectangle.SetLocalZAngle(r);

    public void ApplyAll()
    {
        ApplySprite();
        ApplyRotation();
        ApplyDepth();
    }

    public void ApplySprite()
    {
        m_Thing.Sprite = m_Shadow.Sprite = m_Sprite;
        // Without a sprite both images are cleared but keep their last size.
        if (m_Sprite == null)
            return;
        // This size is what Borders measures, so a new sprite calls for a new alignment.
        m_Thing.SetNativeSize();
        m_Shadow.SetNativeSize();
    }

    public void ApplyRotation() => m_Thing.Transform.LocalAngles = m_Shadow.Transform.LocalAngles = new(0, 0, m_Rotation);

    public void ApplyDepth()
    {
        // Opacity, falling as the depth rises. If the ease gives 0.5, the picture is half opaque
        // and the shadow has half of its own alpha.
        var there = 1 - CTween<float>.GetEasedMethod(m_Ease)(m_Depth);
        m_Shadow.Transform.LocalPosition = new(m_ShadowOffset, 0);
        // Pushes the picture away from the table's middle, in proportion to its place: at depth
        // 0.5 and power 10, a thing at (30, 0) is drawn 150 further right. The place must
        // therefore be set before the depth; at depth 0 it makes no difference.
        m_Thing.Transform.LocalPosition = new(Rectangle.AnchoredPosition * m_Depth * m_CenterDisplacementPower, 0);
        m_Thing.Transform.SetScale(1 + m_Depth * m_MaxScale);
        m_Thing.Color = Color.White.WithAlpha(there);
        m_Shadow.Color = m_ShadowColor.WithAlpha(m_ShadowColor.A * there);
    }

    /// <summary>The box around the turned picture.</summary>
    public Rect Borders(Matrix4x4 matrix = default)
    {
        var rect = m_Thing.Rectangle.LocalRect;
        var turn = Angles.ToRotation(new(0, 0, m_Rotation));
        // A picture of 100 by 40 turned by 90 degrees gives a box of 40 by 100.
        return Rect.FromCorners(new(Min(0, rect, turn, matrix), Min(1, rect, turn, matrix)), new(Max(0, rect, turn, matrix), Max(1, rect, turn, matrix)));
    }

    public void SetAliginment(Vector2 alignment) => SetAliginment(table.LocalRect, alignment);

    /// <summary>From -1 for the left or lower edge of the parent to 1 for the other.</summary>
    public void SetAliginment(Rect parent, Vector2 alignment)
    {
        // Measured before the size below is changed, from the picture's own rectangle and the
        // stored rotation.
        var borders = Borders();
        Rectangle.Size = borders.Size;
        Rectangle.AnchoredPosition = AlignmentAttribute.RecalculateAlignment(borders, parent, alignment);
        m_Shadow.Transform.LocalPosition = new(m_ShadowOffset, 0);
    }
}
