namespace Content.Story;

/// <summary>The two movies before the house: the arrival, and what follows the living room.</summary>
static class StoryMovies
{
    public static void AddTo(StoryScene story)
    {
        var wizard = DialogStage.AddTo(story, story.Dialogs);
        story.Teller.m_IntroductionTutorial = new Screenplay(story, "Arrival").Wait(0.8f).Tell(wizard, "living-room", "arrival").Behaviour;
        story.Teller.m_ConclusionTutorial = new Screenplay(story, "Conclusion").Wait(0.8f).Tell(wizard, "living-room", "conclusion").Behaviour;
    }
}
