using System.Linq;
using System.Numerics;
using Engine;
using RorirIzido;

namespace Game.Ui;

public class TableThingsCollection : Record
{
    public Sprite[] m_Sprites = [];

    public Sprite[] GetSprites() => m_Sprites;
}

/// <summary>A table on which things drop, or slide in, each time in other places.</summary>
public class TableThingsViewer : Component
{
    const float FarAway = 5000;

    public TableThing[] m_TableThings = [];
    public float m_FallDuration = 0.4f, m_MoveDuration = 0.6f;

    /// <summary>Seconds from one thing's start to the next one's.</summary>
    public float m_Interval;
    public string m_FolderInResources = "";
    public ContentReference m_AssetsCollectionReference = new();
    public bool m_UseCurve;

    /// <summary>Degrees by which a sliding thing may be turned at first.</summary>
    public float m_MovementRotationRange = 20;

    /// <summary>The chance that a thing slides.</summary>
    public float m_FromFallToMovementProbability;
    public CTweenEase m_FallEaseType = CTweenEase.EaseOutQuad, m_MoveEaseType = CTweenEase.EaseOutExpo, m_RotEaseType;
    public Curve m_FallCurve = Curve.Line(0, 1);

    public void LoadData() => m_AssetsCollectionReference.Load<TableThingsCollection>().WhenDone(load =>
    {
        if (IsDestroyed || load.Result is not TableThingsCollection { m_Sprites.Length: > 0 } collection)
            return;
        var sprites = collection.GetSprites().Mix();
        var order = new QueueRandom(int.Min(sprites.Count, m_TableThings.Length), true);
        foreach (var thing in m_TableThings)
            thing.SetSprite(sprites[order.Next()]);
    });

    /// <summary>Each thing gets a cell of its own, in two rows.</summary>
    public void PlacementThingsByCells()
    {
        var table = Rectangle.LocalRect;
        var cell = table.Size / new Vector2((m_TableThings.Length + 1) / 2, 2);
        foreach (var (i, thing) in m_TableThings.Index())
        {
            thing.SetRotation(World.Random.Range(0, 360));
            thing.SetAliginment(new Rect(table.Min + cell * new Vector2(i / 2, i % 2), cell), RandomAliginment());
        }
    }

    /// <summary>Lifts all things off the table at once; the tween brings them down.</summary>
    public CTween GetAnimation()
    {
        PlacementThingsByCells();
        return CTween.Group(m_TableThings.Select((thing, i) =>
        {
            thing.SetDepth(1);
            return (RandomBoolean() ? Fall(thing) : Slide(thing)).SetDelay(m_Interval * i);
        }));
    }

    public Vector2 RandomAliginment() => new(World.Random.Range(-1f, 1f), World.Random.Range(-1f, 1f));

    /// <summary>True for a fall.</summary>
    public bool RandomBoolean() => World.Random.Value >= m_FromFallToMovementProbability;

    CTween Fall(TableThing thing)
    {
        var fall = CTween.DoValueInvert(m_FallDuration, thing.SetDepth);
        return m_UseCurve ? fall.SetEase(m_FallCurve) : fall.SetEase(m_FallEaseType);
    }

    CTween Slide(TableThing thing)
    {
        var rest = thing.rectTransform.AnchoredPosition;
        var far = thing.rectTransform.AnchoredPosition = FarAway * (rest == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(rest));
        var turn = World.Random.Range(-m_MovementRotationRange, m_MovementRotationRange);
        return CTween.Group(
            CTween.Action(() => thing.SetDepth(0)),
            CTween.Do(() => far, place => thing.rectTransform.AnchoredPosition = place, rest, m_MoveDuration).SetEase(m_MoveEaseType),
            CTween.Do(turn, 0, m_MoveDuration, thing.SetContentRotation).SetEase(m_RotEaseType));
    }
}
