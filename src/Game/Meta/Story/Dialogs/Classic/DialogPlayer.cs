/*
 * Builds the tween that shows a dialog, from the opening of the panel to its closing.
 * GetDialogAction queues the steps: Begin seats the first speakers, the panels open, a
 * DialogAction types the phrases, and the panels close before End clears up. Click only leaves a
 * flag, which the typing picks up through MoveNextPredicate, and each later phrase comes back
 * through SwitchCharacter. m_IsAnimated holds the typing while places change. The state belongs to
 * the component, so one dialog has to end before the next begins.
 */
using System;
using System.Linq;
using Engine;
using Game.Delivery;
using Game.Foundation;
using Game.Services;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;
using Testing.Extentions;

namespace Meta.Story;

/// <summary>Plays a dialog as one tween, in a panel with two places. A third speaker takes the place of whoever listens.</summary>
public class DialogPlayer : Component
{
    const float SpeakerScale = 1.1f, ListenerScale = 0.9f;
    const float Stagger = 0.1f;
    const int HastyTaps = 3;

    public Text m_PhraseText;
    public Text m_SkipText;
    public LocalizedString m_SkipString = new();
    public PopupPanel m_Panel;
    /// <summary>
    /// This array and the three below share one index, the place, so each needs two entries.
    /// </summary>
    public ImageSpriteSmoothChanger[] m_CharactersImages = new ImageSpriteSmoothChanger[2];
    public Text[] m_CharactersNameText = new Text[2];
    public CanvasGroup[] m_NameTextCanvasGroup = new CanvasGroup[2];
    public PopupPanel[] m_CharacterPanels = new PopupPanel[2];
    public AnalyticsEvent m_AnalyticsEvent;
    public float m_AnimationTime = 0.2f;

    /// <summary>The character in each place.</summary>
    readonly int?[] m_CharactersPlaces = new int?[2];

    DialogAsset record;
    int m_CurrentCharacter;
    bool m_IsAnimated;
    /// <summary>
    /// One tap at most waits here. A tap during an animation stays until the typing can use it.
    /// </summary>
    bool m_IsClicked;
    /// <summary>
    /// The typing tween, not the whole queue, so a skip still leaves the closing steps and End to
    /// run.
    /// </summary>
    Guid m_DialogID;

    /// <summary>Empty while taps aren't counted.</summary>
    string m_LastDialogName = "";
    int m_TapRate;
    CTween m_DelayCall;
    CTween speakerChange;

    CanvasGroup MainGroup => SceneObject.GetOrAdd<CanvasGroup>();

    public CTween GetDialogAction(DialogAsset asset)
    {
        // DialogAction reads the first phrase as it is built, so a dialog that is null or has no
        // characters or phrases must stop here.
        if (Utils.GetToggle(Utils.SkipDialogs) || asset is not { CharactersCount: > 0, m_Dialog.Count: > 0 })
            return CTween.Empty;
        var typing = new DialogAction(asset.GetDialog(), MoveNextPredicate, () => m_IsAnimated, text => m_PhraseText.Content = text, SwitchCharacter);
        var places = Enumerable.Range(0, Math.Min(asset.CharactersCount, 2)).ToArray();
        return CTween.Queue()
            .AppendCallback(() => Begin(asset, typing.ID))
            .Append(CTween.Group(m_Panel.ActivationTween(true)).Join(places.Select(place => Come(place).SetDelay(Stagger * (place + 1)))))
            .Append(CTween.Group(places.Select(place => place == 0 ? SelectSpeakerTween(place) : DeselectSpeakerTween(place))))
            .AppendCallback(() => m_IsAnimated = false)
            .Append(typing)
            .AppendCallback(StopAnimations)
            .Append(CTween.Group(m_Panel.ActivationTween(false).SetDelay(2 * Stagger)).Join(places.Select(place => Leave(place).SetDelay(Stagger * place))))
            .AppendCallback(End);
    }

    [Operation]
    public void Click()
    {
        m_IsClicked = true;
        // The flag is already set, so the tap still moves the dialog on even when it isn't
        // counted.
        if (m_LastDialogName == "")
            return;
        m_TapRate++;
        // The first tap of a burst starts the delay, and later ones only add to m_TapRate until it
        // ends.
        m_DelayCall ??= CTween.PlayDelayCall(1, OnDelayCompleted);
    }

    [Operation]
    public void SkipDialog()
    {
        // Cleared before the typing ends, so a pending delay call won't report a skip by button as
        // hasty tapping.
        m_LastDialogName = "";
        m_TapRate = 0;
        CTween.Destroy(m_DialogID, true);
    }

    /// <summary>Uses up a tap that waits.</summary>
    public bool MoveNextPredicate()
    {
        if (m_IsAnimated || m_Panel.IsChanging || !m_IsClicked)
            return false;
        m_IsClicked = false;
        return true;
    }

    protected override void OnStarted()
    {
        MainGroup.BlocksPointer = record != null;
        m_SkipText.Translate(m_SkipString);
    }

    void Begin(DialogAsset asset, Guid typing)
    {
        // Seat reads the characters from record, so it is set first.
        record = asset;
        m_LastDialogName = asset.Name;
        m_TapRate = 0;
        m_DialogID = typing;
        MainGroup.BlocksPointer = true;
        m_IsAnimated = true;
        m_PhraseText.Content = "";
        // One phrase for each speaker, in order of first appearance. Speakers A, A, B, C give A,
        // B, C: A gets place 0, B place 1, and C waits for SwitchCharacter.
        var openers = asset.GetDialog().DistinctBy(phrase => phrase.Character).ToArray();
        m_CurrentCharacter = openers[0].Character;
        for (var place = 0; place < 2; place++)
        {
            m_CharactersImages[place].Transform.SetScale(1);
            m_NameTextCanvasGroup[place].Alpha = 0;
            m_CharactersPlaces[place] = null;
            if (place < openers.Length)
                Seat(place, openers[place].Character, openers[place].Emotion);
        }
    }

    void End()
    {
        // The images drop their sprites before the emotions are unloaded, so none shows a picture
        // that is gone.
        Array.ForEach(m_CharactersImages, picture => picture.SetSprite(null));
        Array.ForEach(record.m_Characters, character => character.UnloadAll());
        record = null;
        m_LastDialogName = "";
        m_IsAnimated = false;
        MainGroup.BlocksPointer = false;
    }

    // A dialog that is skipped while a speaker comes in would open that place again.
    void StopAnimations()
    {
        speakerChange?.Destroy(false);
        // Taps stay unused while the panels close; End lifts this again.
        m_IsAnimated = true;
    }

    void SwitchCharacter(int character, int emotion)
    {
        var speaker = Array.IndexOf(m_CharactersPlaces, m_CurrentCharacter);
        var place = Array.IndexOf(m_CharactersPlaces, character);
        var change = CTween.Queue();
        if (place < 0)
        {
            // The listener makes way. With A speaking in place 0 and B in 1, C gets 1 - 0 = 1; if
            // B then answers, B gets 1 - 1 = 0 and A leaves. Seat runs while the panel is shut, so
            // the swap isn't seen.
            place = 1 - speaker;
            change.Append(CTween.Group(DeselectSpeakerTween(speaker), m_CharacterPanels[place].ActivationTween(false)))
                .AppendCallback(() => Seat(place, character, emotion))
                .Append(m_CharacterPanels[place].ActivationTween(true))
                .Append(SelectSpeakerTween(place));
        }
        else
        {
            WithFace(character, emotion, picture => m_CharactersImages[place].Change(picture, m_AnimationTime).Play());
            change.Append(place == speaker ? CTween.Interval(m_AnimationTime) : CTween.Group(SelectSpeakerTween(place), DeselectSpeakerTween(speaker)));
        }
        // Holds the typing until the change is over, so the next phrase finds the places up to
        // date.
        m_IsAnimated = true;
        m_CurrentCharacter = character;
        speakerChange = change.AppendCallback(() => m_IsAnimated = false);
        speakerChange.Play();
    }

    void Seat(int place, int character, int emotion)
    {
        m_CharactersPlaces[place] = character;
        m_CharactersNameText[place].Content = record.GetCharacter(character).infoAsset.IfAlive()?.CharacterName;
        WithFace(character, emotion, m_CharactersImages[place].SetSprite);
    }

    void WithFace(int character, int emotion, Action<Sprite> show)
    {
        if (record.GetCharacter(character).infoAsset.IfAlive() is not { } who)
            return;
        // An unknown emotion falls back to emotion 0. Without that one too, the image keeps what
        // it shows.
        if (who.GetEmotion(emotion, out var face) || who.GetEmotion(0, out face))
            face.WhenLoaded(show);
    }

    CTween SelectSpeakerTween(int place) => Step(place, SpeakerScale, nameAlpha: 1);
    CTween DeselectSpeakerTween(int place) => Step(place, ListenerScale, nameAlpha: 0);

    CTween Step(int place, float scale, float nameAlpha) => CTween.Group(
        m_CharactersImages[place].Transform.DoScale(scale, m_AnimationTime),
        m_NameTextCanvasGroup[place].DoFade(nameAlpha, m_AnimationTime));

    CTween Come(int place) => m_CharacterPanels[place].ActivationTween(true);

    CTween Leave(int place) => CTween.Group(
        m_CharacterPanels[place].ActivationTween(false),
        m_CharactersImages[place].Transform.DoScale(1, 2 * Stagger).SetEase(CTweenEase.EaseInBack));

    // A player who taps this fast isn't reading. That is told once for a dialog.
    void OnDelayCompleted()
    {
        if (m_TapRate >= HastyTaps && m_LastDialogName != "")
        {
            m_AnalyticsEvent?.Log(new AnalyticsArgs("SkipDialog", new() { ["Dailog"] = m_LastDialogName, ["Rate"] = m_TapRate, ["SkipByButton"] = false }));
            // An empty name stops the counting until the next Begin. Two taps within the delay are
            // not told, three are.
            m_LastDialogName = "";
        }
        m_DelayCall = null;
        m_TapRate = 0;
    }
}
