using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace GameCore;

/// <summary>Shows falls, one step of the rules at a time. The next step begins while the last one still lands.</summary>
partial class RealTable
{
    /// <summary>Seconds of one step of a fall.</summary>
    [NotStored] public float tr_time;

    // From fall_box too; seconds, and units of the board.
    float down_dist, down_time, down_scale_x, down_scale_y, up_time, normalize_time;

    /// <summary>The latest step of a fall.</summary>
    Tween fallSequence;

    void InitAnimatrionParameters()
    {
        tr_time = fall_box.GetValue("transaction_time");
        down_dist = fall_box.GetValue("down_dist");
        down_time = fall_box.GetValue("down_time");
        down_scale_x = fall_box.GetValue("down_scale_x");
        down_scale_y = fall_box.GetValue("down_scale_y");
        up_time = fall_box.GetValue("up_time");
        normalize_time = fall_box.GetValue("normalize_time");
    }

    /// <summary>The next step has to wait: the latest hasn't gone far enough, or the player's turn hasn't struck yet.</summary>
    public bool IsStepInFlight { get; private set; }

    /// <returns>Null while the level's end is skipped.</returns>
    public Sequence? PlayFall(List<TransactionGroup> transactionGroups)
    {
        if (skipTweenStarted)
            return null;
        IsTurnPlaying = IsStepInFlight = true;
        var fall = new Sequence().InsertCallback(tr_time, () =>
        {
            IsStepInFlight = false;
            TellStepEnd();
        });
        fallSequence = fall;
        SwitchGenerators(transactionGroups, turnOff: false);
        foreach (var group in transactionGroups.OrderByDescending(group => group.transactionOrder))
            fall.Insert(0, CreateSingleFallTween(group));
        if (Math.Abs(fall.Duration - tr_time) < 1e-5f)
            return fall;
        return fall.AppendCallback(() =>
        {
            TellStepEnd();
            SwitchGenerators(transactionGroups, turnOff: true);
        });
    }

    /// <summary>The way of one cell's content in this step.</summary>
    public Sequence CreateSingleFallTween(TransactionGroup group)
    {
        var sequence = new Sequence();
        var cell = this[group.EndPoint];
        var created = group.StartsFromOutside ? Enter(group, cell, sequence) : null;
        if (created == null)
        {
            var start = this[group.StartPoint];
            cell.SwapMovable(start);
            start.Movable.Center();
        }

        if (TransactionCalculator.isDebugEnabled)
            EngineLog.Info($"movable at - {cell.coordinates} priority {group.transactions[0].tag}");
        var time = tr_time / group.Distance;
        var content = cell.MoveTrans;
        for (var i = 0; i < group.transactions.Count; i++)
        {
            var transaction = group.transactions[i];
            if (transaction.tag == Transaction.Tag.Teleport)
            {
                foreach (var module in modules_dict.Values)
                    sequence.Append(module.OverrideMotion(group, i, this, time));
                continue;
            }
            if (transaction.IsOutside)
            {
                time -= 0.01f;
                sequence.AppendInterval(time * (transaction.distance - 1));
            }
            sequence.Append(content.MoveTo(this[transaction.end].Transform.Position, time).Eased(Ease.Linear));
            if (transaction.IsOutside)
                sequence.Join(Reveal(created, time));
        }
        if (group.isDroppingBreaks && !group.isDroppingEnds)
            sequence.Append(content.ScaleTo(1, 0));
        Occupy(cell.coordinates, AnimationType.Transition, sequence);
        if (group.isDroppingEnds)
            sequence.Append(DropAnimation(cell));
        return sequence;
    }

    /// <summary>Makes the views of new elements, unseen half a cell above their entry.</summary>
    RealAttribute Enter(TransactionGroup group, RealCell cell, Sequence sequence)
    {
        RealAttribute created = null;
        cell.Clear();
        foreach (var attribute in group.moved_attributes)
            modules_dict[attribute.type].CreateAttributeTween(attribute, cell, out created);
        cell.Movable.position = this[group.OutsideStartPoint].Transform.PointToWorld(new Vector3(0, cell_size / 2, 0));
        created.Transform.LocalScale = Vector3.Zero;
        if (FadesIn(created))
        {
            created.Renderer.Color = created.Renderer.Color.WithAlpha(0);
            sequence.AppendInterval(0.01f);
        }
        return created;
    }

    static Tween Reveal(RealAttribute created, float time) => FadesIn(created)
        ? new Sequence().Append(created.Transform.ScaleTo(1, 0)).Join(created.Renderer.FadeTo(1, time))
        : created.Transform.ScaleTo(1, time);

    /// <summary>A single picture fades in; a figure, or what is made of several, grows.</summary>
    static bool FadesIn(RealAttribute view) => view.Renderer != null && view.SceneObject.FindAll<Renderer>().Count() == 1;

    /// <summary>What has fallen gives way a little and comes up again.</summary>
    public Sequence DropAnimation(RealCell cell)
    {
        var content = cell.MoveTrans;
        var sequence = new Sequence()
            .Append(Press(content, 0, 1, down_time).Eased(Ease.OutCirc))
            .AppendCallback(PlayLanding)
            .Append(Press(content, 1, 0, up_time + normalize_time).Eased(drop_ease_curve));
        // Not before it has come down: until then its fall keeps the cell busy.
        return sequence.WhenStarted(() => Occupy(cell.coordinates, AnimationType.Drop, sequence));
    }

    /// <summary>Presses content down and together, from one depth to another: 0 not at all, 1 as far as it goes.</summary>
    Tween Press(Transform content, float from, float to, float time) => Tween
        .Value(from, to, time, depth =>
        {
            content.LocalPosition = new Vector3(0, depth * down_dist, 0);
            content.LocalScale = Vector3.Lerp(Vector3.One, new Vector3(down_scale_x, down_scale_y, 1), depth);
        })
        .Of(content);

    void PlayLanding()
    {
        if (FallSound != null && !FallSound.IsPlaying())
            FallSound.Play();
    }

    /// <summary>Slides out the switches of the generators that feed the step, or back.</summary>
    public void SwitchGenerators(List<TransactionGroup> transactions, bool turnOff)
    {
        foreach (var group in transactions)
            foreach (var transaction in group.transactions)
                if (transaction.IsOutside && this[transaction.end].GetAttribute(AttributeType.Generator) is GeneratorRealAttribute generator)
                    generator.MoveSwitch(turnOff);
    }
}
