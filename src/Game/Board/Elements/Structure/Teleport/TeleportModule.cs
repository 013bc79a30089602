using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows teleports: what passes sinks into the entrance while it rises out of the exit.</summary>
public sealed class TeleportModule : Module<TeleportImagineModule>
{
    const string FlipTextureKey = "_FadeTranspositionsTex";
    const float minScale = 1 / 1.5f;

    public SoundController Sound;

    /// <summary>Dissolves a picture along a pattern, the dark parts first.</summary>
    public Material m_Wipe;

    /// <summary>Seconds of one pass. Once a belt has used a teleport, all take as long as its step.</summary>
    public float CollapseTime = GameDefines.collapse_transaction_time;

    readonly Dictionary<Direction, Texture> gradients = [];

    public override Tween? OverrideMotion(TransactionGroup group, int transactionIndex, RealTable table, float time)
    {
        var transaction = group.transactions[transactionIndex];
        if (transaction.tag == Transaction.Tag.Teleport)
            return Pass(table[group.EndPoint].MoveTrans, transaction, table).WhenStarted(() => Sound.PlayOneShotIfAny());
        EngineLog.Info("there is no teleport Tag");
        return null;
    }

    /// <summary>The pass of what a belt carries.</summary>
    public Tween GetTPTween(Transform movableGroup, Transaction transaction, RealTable table, float time)
    {
        CollapseTime = time;
        return Pass(movableGroup, transaction, table);
    }

    Sequence Pass(Transform holder, Transaction transaction, RealTable table)
    {
        var (startPort, endPort) = (PortAt(transaction.start), PortAt(transaction.end));
        return startPort.IsVisible()
            ? NewAnimation(holder, startPort, endPort)
            : OldAnimation(holder, startPort.Transform.Position, endPort.Transform.Position);

        TeleportRealAttribute PortAt(Point point) => (TeleportRealAttribute)table[point].GetAttribute(Type);
    }

    Sequence NewAnimation(Transform holder, TeleportRealAttribute startPort, TeleportRealAttribute endPort)
    {
        var time = CollapseTime;
        var start = startPort.Transform.Position;
        var end = endPort.Transform.Position;
        var beyondExit = end + GetVectorFromDirection(endPort.GetDirection());
        return new Sequence()
            .AppendCallback(() =>
            {
                var copy = LeaveCopy(holder, start, minScale);
                copy.MoveTo(start + GetVectorFromDirection(startPort.GetDirection()) / 2, time);
                Wipe(copy, startPort.GetDirection(), 0, 1);
                Wipe(holder, endPort.GetDirection(), 1, 0);
            })
            .Append(Tween.Value(beyondExit, end, time, place => holder.Position = place).Of(holder))
            .Join(Tween.Value(minScale, 1, time, scale => holder.LocalScale = new Vector3(scale)).Of(holder));
    }

    /// <summary>Without portals it shrinks at one end and grows at the other.</summary>
    Sequence OldAnimation(Transform holder, Vector3 start, Vector3 end) => new Sequence()
        .AppendCallback(() =>
        {
            LeaveCopy(holder, start, 0);
            holder.Position = end;
        })
        .Append(Tween.Value(0, 1, CollapseTime, scale => holder.LocalScale = new Vector3(scale)).Of(holder));

    /// <summary>A copy at the entrance, which shrinks to that scale and goes.</summary>
    Transform LeaveCopy(Transform holder, Vector3 place, float scale)
    {
        var copy = holder.SceneObject.Clone(place, Quaternion.Identity, SceneObject);
        copy.Transform.ScaleTo(scale, CollapseTime).WhenCompleted(() => copy.Destroy());
        return copy.Transform;
    }

    /// <summary>Pictures with a material of their own keep it. What is no single picture, such as a figure, fades as a whole.</summary>
    void Wipe(Transform holder, Direction portal, float from, float to)
    {
        foreach (var part in holder.SceneObject.FindAll<Renderer>().Where(part => part is not SpriteRenderer))
        {
            var alpha = part.Color.A;
            part.Color = part.Color.WithAlpha(alpha * (1 - from));
            part.FadeTo(alpha * (1 - to), CollapseTime);
        }
        foreach (var picture in holder.SceneObject.FindAll<SpriteRenderer>().Where(picture => picture.Material == null || picture.Material == m_Wipe))
        {
            picture.Material = m_Wipe;
            picture.Parameters.Set(FlipTextureKey, GetTextureFromDirection(portal));
            picture.SetFade(from);
            picture.FillCell(from, to, CollapseTime).WhenCompleted(() => picture.Material = null);
        }
    }

    /// <summary>Dark at the side of the portal.</summary>
    public Texture GetTextureFromDirection(Direction direction)
    {
        if (!gradients.TryGetValue(direction, out var gradient))
            gradients[direction] = gradient = TextureGenerator.CreateGradientTexture(Point.FromDirection(direction).ToVector3().AsVector2(), 32, 32);
        return gradient;
    }

    public static Vector3 GetVectorFromDirection(Direction direction) => Point.FromDirection(direction).ToVector3();
}
