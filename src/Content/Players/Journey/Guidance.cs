/*
 * Taps the middle of the screen if a dialog shows, and tells whether it did.
 */
using Meta.Story;

namespace Content.Journeys;

static class Guidance
{
    public static bool FollowGuidance(this HeadlessGame game)
    {
        if (game.World.Find<DialogView>() == null)
            return false;
        game.TapAt(game.World.ScreenSize / 2);
        return true;
    }
}
