using System.Numerics;
using Content.Levels;
using Engine;
using GameCore;
using Meta.Hud;
using Meta.Rooms;
using Meta.Story;

namespace Content;

// What a player does who is told what to do.
public sealed partial class HeadlessGame
{
    /// <summary>What the player answers when the story asks: the number of an option, and a name.</summary>
    public (int Option, string Name) Answers { get; set; } = (0, "Robin");

    /// <summary>A dialog, a tutorial or one of its questions is on the screen.</summary>
    public bool IsGuided => Scene >= 0 && (World.Find<TutorialManager>() is { IsRunning: true } || World.Find<NotEnoughCurrencyController>() is { IsActive: true }
        || Has<DialogView>() || Has<TutorialMessageBox>() || Has<PointerShield>() || Has<IntroduceYourselfField>() || Has<InteractiveActionButton>()
        || World.FindAll<TutorialPointer>().Exists(hand => hand.GetAlpha() > 0));

    /// <summary>
    /// Does one thing that the guidance on the screen asks: taps through a dialog, presses a message's button, follows the arrow or the
    /// hand, answers a question, or makes a level's step. While guidance goes on but asks nothing yet, it lets a frame pass.
    /// </summary>
    /// <returns>False when nothing guides the player.</returns>
    public bool FollowGuidance()
    {
        if (!IsGuided)
            return false;
        var box = World.Find<TutorialMessageBox>();
        var hand = World.FindAll<TutorialPointer>().Find(hand => hand.GetAlpha() == 1);
        var triggers = World.FindAll<Follower>().Select(follower => follower.Get<EventTrigger>()).OfType<EventTrigger>().ToList();
        var arrow = World.FindAll<TutorialArrow>().Find(arrow => arrow.Alpha == 1);
        // A message is read before it is obeyed.
        if (box is { Alpha: < 1 })
            Step();
        else if (World.Find<TutorialManager>() is { IsRunning: true } level)
        {
            if (level.Shown is not null && !level.RealTable.IsPlaying)
                new ScenePlayer(this, followsTutorial: false).FollowStep();
        }
        else if (Has<DialogView>() || arrow is null && triggers.Count > 0)
            TapAt(World.ScreenSize / 2);
        else if (arrow is not null && triggers.Count > 0)
            TapAt(PixelAt(arrow.Transform));
        else if (hand is { Way: var (from, to) })
            Drag(PixelAt(from), PixelAt(to), frames: 8);
        else if (hand is not null)
            TapAt(PixelAt(hand.Transform));
        else if (World.Find<IntroduceYourselfField>() is { } field)
            Introduce(field);
        else if (World.FindAll<InteractiveActionButton>().ElementAtOrDefault(Answers.Option) is { } option)
            TapIfWithinReach(option);
        else if (World.Find<NotEnoughCurrencyController>() is { IsActive: true } hint)
            TapIfWithinReach(hint.m_FakePlayButton);
        else if (box is { m_ContinueButton.SceneObject.Active: true })
            TapIfWithinReach(box.m_ContinueButton);
        else if (box != null && World.Find<FurnitureShopsManager>() is { PurchaseInProgress: true })
            TapIfWithinReach(World.Find<FurnitureCustomizationManager>()!.DesignBehaviourController.View.TriggerRect);
        Step();
        return true;
    }

    /// <summary>Follows all guidance, until there has been none for that many seconds.</summary>
    public void FollowAllGuidance(float quiet = 1, float limit = 180)
    {
        var last = World.Time.RealNow;
        WaitUntil(() =>
        {
            if (FollowGuidance() || Scene < 0)
                last = World.Time.RealNow;
            return World.Time.RealNow - last > quiet;
        }, "the guidance to end", limit);
    }

    bool Has<T>() where T : Component => World.Find<T>() != null;

    Vector2 PixelAt(Transform place) => World.Camera.WorldToScreen(place.Position);

    void TapIfWithinReach(Component part)
    {
        if (PixelOf(part.SceneObject) is { } pixel)
            TapAt(pixel);
    }

    void Introduce(IntroduceYourselfField field)
    {
        if (field.m_InputTextField.Text != "")
            TapIfWithinReach(field.SceneObject.FindAll<Button>().Last());
        else if (field.m_InputTextField.IsEditing)
            World.Input.Type(Answers.Name);
        else
            TapIfWithinReach(field.m_InputTextField);
    }
}
