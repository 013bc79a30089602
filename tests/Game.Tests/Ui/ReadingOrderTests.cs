using Engine;
using Game.Delivery;

namespace Game.Tests.Ui;

using global::Content;

public class ReadingOrderTests : StageTest
{
    [Fact]
    public void In_Arabic_a_row_begins_on_the_right_with_its_icon_and_its_arrow_and_words_follow()
    {
        TranslationManager.Initialize();
        var row = stage.Screen.Paper(600, 80);
        var icon = row.Icon(Art.Ui.IconMail, 60, -250);
        var words = row.Label("12", 26, 300, 40, -60, alignment: TextAnchor.MiddleLeft);
        var arrow = row.Picture(Art.Ui.IconRight, 40, 250).LeadingOn();
        var counter = stage.Screen.Plate(Art.Ui.PlateCurrency, 200, 60).Icon(Art.Ui.IconCoin, 60, -80);
        Enter();
        var before = Places();
        Assert.True(before is { Icon: < 0, Words: < 0, Arrow: > 0, Turn: 1, Counter: < 0 });

        TranslationManager.SetLanguage(PlatformLanguage.Arabic);
        world.Run(0.1f);
        Assert.Equal((-before.Icon, -before.Words, -before.Arrow, -1, before.Counter), Places());

        TranslationManager.SetLanguage(PlatformLanguage.English);
        world.Run(0.1f);
        Assert.Equal(before, Places());

        (float Icon, float Words, float Arrow, float Turn, float Counter) Places()
        {
            var line = words.Letters.Lines[0];
            var start = TranslationManager.CurrentLanguage == PlatformLanguage.Arabic ? line.Left + line.Width : line.Left;
            return (icon.Transform.LocalPosition.X, words.Transform.LocalPosition.X + start, arrow.Transform.LocalPosition.X, arrow.Transform.LocalScale.X,
                counter.Transform.LocalPosition.X);
        }
    }
}
