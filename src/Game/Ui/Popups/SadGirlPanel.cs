using System.Collections;
using System.Numerics;
using Engine;
using Game.Foundation;
using MatchAudio;
using RorirIzido;
using RorirIzido.Extentions;

namespace Game.Ui;

/// <summary>Mourns a lost level: the girl slides in, a heart breaks, and sad music takes the place of the level's.</summary>
public class SadGirlPanel : PopupPanel
{
    const float HeartAside = 700;

    public Rectangle SadGirl, HeartContainer, Heart;

    /// <summary>The half that breaks off.</summary>
    public Rectangle BrokenHeart;
    public Rectangle MinusOneText;
    public Particles BrokeParticles;
    public SoundController Broken_Heart_Sound;
    public MusicController Lose_Music;
    public Image InfinityLifeImage;
    public Curve MoveCurve = Curve.Smooth(0, 1), RotationCurve = Curve.Smooth(0, 1);
    public FinishGirlSkeletonAnimation m_GirlAnim;

    // Where they rest.
    Vector2 GirlPosition, HeartPosition;
    Routine m_LoadAndShowCoroutine;

    static bool LivesAreUnlimited => Wallet.GetCurrency<Currency.Live>().IsUnlimited();

    Vector2 GirlOut => SadGirl.AnchoredPosition with { X = -SadGirl.Width };
    Vector2 HeartOut => HeartPosition - new Vector2(HeartAside, 0);

    public override void Initialize()
    {
        GirlPosition = SadGirl.AnchoredPosition;
        HeartPosition = HeartContainer.AnchoredPosition;
        (SadGirl.AnchoredPosition, HeartContainer.AnchoredPosition) = (GirlOut, HeartOut);
    }

    protected override CTween OnOpenEffects() => CTween.Queue()
        .AppendCallback(Prepare)
        .AppendInterval(0.1f)
        .Append(CTween.Group(
            SadGirl.DOAnchoredMove(GirlPosition, 0.4f).SetEase(CTweenEase.EaseOutCirc),
            HeartContainer.DOAnchoredMove(HeartPosition, 0.5f).SetEase(CTweenEase.EaseOutBack).SetDelay(0.1f),
            HeartContainer.DORotateZ(15, 0, 0.5f).SetEase(CTweenEase.EaseOutBack, 4).SetDelay(0.1f)))
        .AppendCallback(Break)
        .Append(LivesAreUnlimited ? Mending() : Parting(new(-80, 0)));

    protected override CTween OnCloseEffects() => CTween.Group(
        CTween.Action(() =>
        {
            if (Lose_Music != null && Lose_Music.IsPlaying())
                Lose_Music.FadeVolume();
        }),
        SadGirl.DOAnchoredMove(GirlOut, 0.4f).SetEase(CTweenEase.EaseInCirc),
        HeartContainer.DOAnchoredMove(HeartOut, 0.5f).SetEase(CTweenEase.EaseInBack));

    protected override void OnDisabled() => m_LoadAndShowCoroutine?.Stop();

    void Prepare()
    {
        Heart.SceneObject.Active = MinusOneText.SceneObject.Active = true;
        BrokenHeart.AnchoredPosition = MinusOneText.AnchoredPosition = Vector2.Zero;
        BrokenHeart.LocalRotation = MinusOneText.LocalRotation = Quaternion.Identity;
        InfinityLifeImage.SetAlpha(0);
        if (Lose_Music != null)
            Lose_Music.Play();
        CTween.PlayDelayCall(0.1f, () => AudioManager.Music.GetMusicByType(MusicType.GameFon)?.FadeVolume());
        if (m_GirlAnim != null)
            m_LoadAndShowCoroutine = StartRoutine(LoadAndShow());
    }

    IEnumerator LoadAndShow()
    {
        yield return m_GirlAnim.LoadAnimation();
        m_GirlAnim.OpenPanel();
        m_GirlAnim.PlayFinishAnimations();
    }

    void Break()
    {
        BrokeParticles.Play();
        Broken_Heart_Sound.PlayIfAny();
        Heart.SceneObject.Active = LivesAreUnlimited;
    }

    /// <summary>No life is lost: the half only jolts, and comes back.</summary>
    CTween Mending() => CTween.Queue()
        .AppendCallback(() => MinusOneText.SceneObject.Active = false)
        .Append(CTween.Group(BrokenHeart.DOAnchoredMove(new(-40, 0), 0.1f).SetEase(CTweenEase.EaseOutCirc), InfinityLifeImage.DOFade(0, 1, 0.1f)))
        .Append(CTween.Group(Parting(Vector2.Zero), BrokenHeart.DORotateZ(5, 0, 0.5f).SetEase(RotationCurve)));

    CTween Parting(Vector2 half) => CTween.Group(
        BrokenHeart.DOAnchoredMove(half, 0.5f).SetEase(MoveCurve),
        HeartContainer.DOAnchoredMove(HeartPosition + new Vector2(0, 2000), 1).SetEase(CTweenEase.EaseInBack).SetDelay(5));
}
