using Content;
using Content.Rooms;
using Engine;
using Meta.Story;

namespace Game.Tests.Story;

public class CharacterTests
{
    const string Picture = "ui/icon-coin";

    [Fact]
    public void Every_kind_of_emotion_answers_once_with_its_picture_or_without_one()
    {
        using var game = new HeadlessGame { Service = null, FailsOnErrors = false, Save = PreparedSave.AtLevel(3) }.Start();
        (EmotionBase Emotion, bool IsThere)[] cases =
        [
            (new Emotion { m_EmotionFolderName = "ui", m_EmotionFileName = "icon-coin" }, true),
            (new Emotion { m_EmotionFolderName = "ui", m_EmotionFileName = "nothing" }, false),
            (new EmotionAddressables { m_EmotionAsset = new(Picture) }, true),
            (new EmotionAddressables { m_EmotionAsset = new("nothing") }, false),
            (new EmotionBundle { m_BundleName = House.Kitchen.OwnerBundle, m_EmotionName = RoomPlan.PortraitName }, true),
            (new EmotionBundle { m_BundleName = "nowhere", m_EmotionName = RoomPlan.PortraitName }, false),
            (new EmotionReference(), false),
        ];
        Assert.All(cases, one =>
        {
            var answers = new List<bool>();
            one.Emotion.WhenLoaded(picture => answers.Add(picture != null));
            one.Emotion.WhenLoaded(picture => answers.Add(picture != null));
            game.Run(0.5f);
            Assert.Equal([one.IsThere, one.IsThere], answers);
            one.Emotion.Unload();
            Assert.Null(one.Emotion.EmotionSprite);
        });
    }

    [Fact]
    public void A_season_dresses_those_emotions_that_have_its_skin()
    {
        _ = new World { Resources = ContentFolder.Open() };
        var face = new EmotionWithSkins
        {
            m_DefaultEmotion = new EmotionReference { m_Avatar = Art.Ui.IconCoin },
            m_EmotionsDictionary = { ["winter"] = new EmotionReference { m_Avatar = Art.Ui.IconStar } },
        };
        var who = new CharacterInfoAsset { Emotions = [new EmotionReference(), face] };
        who.SetSkin("winter");
        Assert.Same(Art.Ui.IconStar, face.EmotionSprite);
        who.SetSkin("summer");
        Assert.Same(Art.Ui.IconCoin, face.EmotionSprite);
    }

    [Fact]
    public void An_animated_character_loops_its_emotion_plays_an_instant_one_once_and_ignores_what_it_lacks()
    {
        var world = new World { Resources = ContentFolder.Open() };
        Demonstration.Enter(world, "match-movie");
        world.Run(0.5f);
        var wizard = world.Find<DialogAnimatedCharacterWizard>();
        var figure = wizard.m_CharacterView.m_SkeletonAnimation;
        (string, bool) Playing() => (figure.Track(0).Animation.Name, figure.Track(0).Loops);
        Assert.Equal((("cheer", true), Color.White), (Playing(), figure.Color));

        wizard.Manager.SetEmotion(Array.IndexOf(wizard.m_CharacterAsset.EmotionNames, "sigh"), CharacterPresenter.Instant);
        wizard.Manager.SetEmotion(99);
        Assert.Equal(("sigh", false), Playing());

        wizard.Dispose();
        world.Run(0.1f);
        Assert.True(figure == null && wizard.m_CharacterAsset._skeletonDataLoader.Asset is null);
    }
}
