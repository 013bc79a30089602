using Engine;
using Game.Delivery;

namespace Game.Tests.Content;

using global::Content;

public class TextCheckTests
{
    [Theory]
    [InlineData("a,1,2,3,4,5,6,7\nb,\"{0}, {1}\",{1}{0},{0}{1},{0}{1},{0:00}{1},{0}{1},{0}{1}", null)]
    [InlineData("a,1,2,,4,5,6", "t:2: a has nothing in JA, AR")]
    [InlineData("a,1,2,3,4,5,6,7\na,1,2,3,4,5,6,7", "t:3: a stands in line 2 already")]
    [InlineData("a,{0},{0},{0},{0},{1},{0},{0}", "t:2: a in DE has the places [{1}], but in EN [{0}]")]
    [InlineData("a,Well, well,2,3,4,5,6,7", "t:2: a has 9 cells")]
    [InlineData("a,1,2,3,猫,5,6,7", "t:2: a in FR uses 猫")]
    [InlineData("a,1,2,そして暖炉のそばで夢を見ていました,4,5,6,7", "t:2: a in JA needs a blank between the phrases of そして暖炉のそばで夢を見ていました")]
    [InlineData("a,1,2,3,Va\u00a0!,5,6,7\nb,1,2,3,Va !,5,6,7", "t:3: b in FR has a space that can break at \" !\"")]
    [InlineData("a,1,2,3,M.\u00a0Alder,5,6,7\nb,1,2,3,M. Alder,5,6,7", "t:3: b in FR has a space that can break at \"M. \"")]
    public void A_fault_in_a_table_is_named_with_its_key(string lines, string fault)
    {
        var found = TableCheck.Faults("t", $"KEY,EN,RU,JA,FR,DE,ES,AR\n{lines}\n").ToList();
        if (fault is null)
            Assert.Empty(found);
        else
            Assert.StartsWith(fault, Assert.Single(found));
    }

    [Fact]
    public void A_key_that_no_table_has_is_named()
    {
        var world = new World();
        var problems = new List<string>();
        var label = new SceneObject("Label");
        label.Add(new Translator { m_String = new("ui_general", "no/such") });
        new FieldCheck(world, problems).Look(label);
        Assert.EndsWith("the table ui_general has no text no/such", Assert.Single(problems));
    }

    [Theory]
    [InlineData("{}", null)]
    [InlineData("""{"mail":{"letters":[{"id":"welcome","body":"letters/celar"}]}}""", "\"mail.letters[0].body\" is \"letters/celar\"")]
    [InlineData("""{"mail":{"letters":[{"id":"welcome","title":"letters/celar"}]}}""", "\"mail.letters[0].title\" is \"letters/celar\"")]
    [InlineData("""{"live_ops":{"whats_new":{"text_id":"new_version"}}}""", "\"live_ops.whats_new.text_id\" is \"new_version\"")]
    public void A_letter_whose_words_no_table_has_is_named(string settings, string fault)
    {
        _ = new World();
        var found = Check.FaultsInLetters(new(settings)).ToList();
        if (fault is null)
            Assert.Empty(found);
        else
            Assert.Contains(fault, Assert.Single(found));
    }

    [Theory]
    [InlineData(700, true, null)]
    [InlineData(160, true, "shrinks from 30")]
    [InlineData(300, false, "needs ")]
    public void A_hidden_label_that_is_too_small_for_one_language_is_named(float width, bool shrinks, string fault)
    {
        var check = new LayoutCheck();
        TranslationManager.AddFile("KEY,EN,RU,JA,FR,DE,ES,AR\ngo,Go,Да,行,Va,Jetzt geht es aber wirklich und endlich los,Ya,هيا", "mine");
        var window = new SceneObject("Window", new Rectangle(800, 600));
        var label = window.AddChild("Label", new Rectangle(width, 40)).Add(new Text()).Translate(new("mine", "go"));
        label.Settings = new() { FontSize = 30, MaxSize = 30, BestFit = shrinks };
        label.SceneObject.Active = false;
        check.Add(window, "Window");

        var found = check.Faults().ToList();
        if (fault is null)
            Assert.Empty(found);
        else
            Assert.Matches($"^Window/Label: shorten mine go.*\n +DE .* {fault}.*$", Assert.Single(found));
    }
}
