namespace GameCore;

/// <summary>An element and where it stands.</summary>
public sealed class PointedAttribute
{
    public Point point;
    public Attribute attribute;

    public PointedAttribute(Point point, Attribute attribute)
    {
        this.point = point;
        this.attribute = attribute;
    }
}
