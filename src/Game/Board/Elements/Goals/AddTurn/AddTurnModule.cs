using System.Linq;
using System.Numerics;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows flasks of moves: each breaks, and its spark flies to the moves' label, which counts it then.</summary>
public sealed class AddTurnModule : Module<AddTurnImagineModule>
{
    public SoundController m_DestructionSound, m_ConditionsAddSounds;
    public SceneObject m_TrailSample;

    /// <summary>Bursts at the label.</summary>
    public Particles m_EnergyExplosion;

    static LevelCondition Panel => LevelUIPanel.Instance.level_condition;

    public override Tween? ExecuteCollapse(CollapseResult collapse, RealTable table)
    {
        var giving = collapse.Of(Type).ConvertAll(broken => (Cell: table[broken.coordinates], Moves: AddTurnImagineModule.MovesOf(broken)));
        giving.RemoveAll(flask => flask.Moves == 0 || Panel.m_LimitType != LoseLimit.Turns);
        Panel.TurnsUnderWay += giving.Sum(flask => flask.Moves);
        var sequence = ShowHits(collapse, table, sound: _ => m_DestructionSound.PlayOneShotIfAny());
        foreach (var (number, (cell, moves)) in giving.Index())
            sequence?.InsertCallback(table.StrikeTimes.At(cell.coordinates) + 0.2f, () =>
            {
                var spark = m_TrailSample.Clone(cell.Transform.Position, Quaternion.Identity, table.SceneObject);
                FlyAwaySequence(spark, Panel.LoseLablePosition, 0.6f + 0.07f * number).AppendCallback(() => Arrive(moves));
            });
        return sequence;
    }

    public Sequence FlyAwaySequence(SceneObject moveble, Vector3 target, float duration)
    {
        var spark = moveble.Transform;
        spark.LocalScale = Vector3.Zero;
        return new Sequence()
            .Append(spark.ScaleTo(1, 0.4f * duration).Eased(Ease.OutBack))
            .Append(spark.ScaleTo(0.4f, 0.6f * duration).Eased(Ease.InExpo))
            .Join(spark.MoveTo(target, 0.6f * duration).Eased(Ease.InCirc))
            .AppendCallback(() => moveble.Destroy())
            .Of(this);
    }

    void Arrive(int moves)
    {
        Panel.TurnsUnderWay -= moves;
        Panel.LableBounceEffect();
        m_ConditionsAddSounds.PlayOneShotIfAny();
        Panel.UpdateTurnLableCount();
        m_EnergyExplosion.PlayCopy(Panel.LoseLablePosition);
    }
}

/// <summary>The view of a flask, with the number of its moves.</summary>
public sealed class AddTurnRealAttribute : RealAttribute
{
    /// <summary>The numbers, from 1 on.</summary>
    public Sprite[] sprites = [];

    public SpriteRenderer m_Flask, TurnsRenderer;
    public Particles JarExplosionPrefab;

    public override void Init(Attribute attribute)
    {
        ren = m_Flask;
        base.Init(attribute);
        SetSprite(attribute.SpecialInt);
    }

    /// <summary>A number that has no picture isn't shown.</summary>
    public void SetSprite(int count) => TurnsRenderer.Sprite = sprites.ElementAtOrDefault(count - 1);

    public override Tween? Destruction(float delay) => new Sequence().AppendCallback(() =>
    {
        Burst(JarExplosionPrefab);
        Destroy();
    });

    public override Tween? HideAttribute(float fadeTime)
    {
        TurnsRenderer.Enabled = false;
        return base.HideAttribute(fadeTime);
    }
}
