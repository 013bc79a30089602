using System;
using Engine;
using Game.Delivery;
using Game.Ui;

namespace Game.Services;

/// <summary>An act of the cat's, a tip and a countdown. It begins when it is made, and goes by itself.</summary>
public sealed class InterludeView : Component
{
    public PopupPanel Panel;
    public float Seconds;
    public Skeleton Theatre;
    public string[] Acts = [];
    public Text Tip;
    public LocalizedString[] Tips = [];
    public Image Sand;
    public Text Count;

    float left;
    bool isOver;

    /// <summary>Told once, whatever ends it: whether it was watched to its end.</summary>
    public event Action<bool> Ended;

    [Operation]
    public void Leave() => End(isWatched: false);

    // Acts and tips take turns, so that who watches again sees something new.
    protected override void OnStarted()
    {
        var watched = Profile.RewardAdsCount;
        left = Seconds;
        Panel.OpenPanel();
        Theatre.Play(Acts[watched % Acts.Length]);
        Tip.Translate(Tips[watched % Tips.Length]);
    }

    protected override void OnFrame()
    {
        if (isOver)
            return;
        left -= World.Time.RealDelta;
        Sand.FillAmount = Math.Max(left / Seconds, 0);
        Count.Content = $"{Math.Max(MathF.Ceiling(left), 1)}";
        if (left > 0)
            return;
        Panel.ClosePanel();
        End(isWatched: true);
    }

    protected override void OnDestroyed() => End(isWatched: false);

    void End(bool isWatched)
    {
        if (isOver)
            return;
        isOver = true;
        SceneObject.Destroy(after: 0.3f);
        Ended?.Invoke(isWatched);
    }
}
