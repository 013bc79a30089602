using System.Collections;
using Engine;

namespace Game.Ui;

[Stored]
public class SRAnimation
{
    /// <summary>The object goes with the last frame; else the frames come round again.</summary>
    public bool destroy_after_anim;
    public Sprite[] sprite_sheet = [];

    /// <summary>Seconds of one frame.</summary>
    public float delay = 0.05f;
}

/// <summary>Shows the frames of a sheet on a sprite renderer.</summary>
public class SRAnimator : Component
{
    public SpriteRenderer sr;
    public SRAnimation sra;

    Routine anim;
    int nextFrame;

    public bool playing => anim is { IsRunning: true };

    public static SRAnimator Create(SpriteRenderer source, SRAnimation sra, bool and_play)
    {
        var animator = source.SceneObject.Add<SRAnimator>();
        animator.Init(source, sra, and_play);
        return animator;
    }

    public void Init(SRAnimation sra, bool and_play) => Init(Get<SpriteRenderer>(), sra, and_play);

    public void Init(SpriteRenderer source, SRAnimation sra, bool and_play)
    {
        Stop();
        sr = source;
        this.sra = sra;
        nextFrame = 0;
        if (and_play)
            Play();
    }

    /// <summary>Goes on where it stopped.</summary>
    [Operation]
    public void Play()
    {
        if (!playing)
            anim = StartRoutine(Frames());
    }

    [Operation] public void Stop() => anim?.Stop();

    protected override void OnDisabled() => Stop();

    IEnumerator Frames()
    {
        var pause = Wait.Seconds(sra.delay);
        while (sra.sprite_sheet.Length > 0)
        {
            sr.Sprite = sra.sprite_sheet[nextFrame];
            nextFrame = (nextFrame + 1) % sra.sprite_sheet.Length;
            if (nextFrame == 0 && sra.destroy_after_anim)
                SceneObject.Destroy();
            yield return pause;
        }
    }
}
