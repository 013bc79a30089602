/*
 * Checks that the typed settings an attribute keeps in its special text survive being read and
 * written again, and that short or broken texts still give usable values. Each row of Texts pairs
 * a text with an action that copies one setting between two attributes; the first test runs it and
 * compares the texts. The second test only reads, with no write after it.
 */
using Attribute = GameCore.Attribute;

namespace Game.Tests.Board;

/// <summary>The texts in which levels keep the settings of single elements.</summary>
public class SpecialTextTests
{
    static Attribute Of(string text) => new(GameCore.AttributeType.None) { special = text };

    /// <summary>
    /// Each action names its property on both sides, so the getter parses the text and the setter
    /// writes it anew; copying special itself would prove nothing.
    /// </summary>
    public static TheoryData<string, Action<Attribute, Attribute>> Texts => new()
    {
        { "7:True:False:2", (from, to) => to.SpecialTeleport = from.SpecialTeleport },
        { "3:True", (from, to) => to.SpecialRoller = from.SpecialRoller },
        { "5:1:2", (from, to) => to.SpecialTargetCart = from.SpecialTargetCart },
        { "4", (from, to) => to.SpecialRefrigerator = from.SpecialRefrigerator },
        { "2:3:Red,Blue,Blue", (from, to) => to.SpecialBoombox = from.SpecialBoombox },
        { """{"array":[{"type":46,"subtype":2,"weight":10}]}""", (from, to) => to.SpecialGenerator = from.SpecialGenerator },
        { """{"array":{"Id":3,"Targets":[{"isColored":true,"color":2,"count":5}]}}""", (from, to) => to.SpecialBlanket = from.SpecialBlanket },
        { """{"Colors":[2,3]}""", (from, to) => to.SpecialCake = from.SpecialCake },
        { """{"Active":true,"BalloonRopeSides":[3]}""", (from, to) => to.SpecialBalloon = from.SpecialBalloon },
        { """{"avalibleAttributes":[7],"currentAttribute":1,"CountMoves":3,"attributes":[14]}""", (from, to) => to.SpecialDuck = from.SpecialDuck },
    };

    [Theory, MemberData(nameof(Texts))]
    public void Settings_are_written_as_they_were_read(string text, Action<Attribute, Attribute> copy)
    {
        var copied = Of("");
        copy(Of(text), copied);
        // Whitespace is taken out of the written text only, so the writer may indent its JSON, but
        // a row in Texts must hold none.
        Assert.Equal(text, string.Concat(copied.special.Where(sign => !char.IsWhiteSpace(sign))));
    }

    [Fact]
    public void Damaged_and_old_texts_keep_what_can_be_read()
    {
        Assert.Equal(7, Of("7:maybe").SpecialTeleport.ID);
        // The missing third number reads as 0. The var pattern matches whatever it gets and serves
        // only to read the property once.
        Assert.Equal((5, 1, 0), Of("5:1").SpecialTargetCart is var cart ? (cart.Id, cart.BigCnt, cart.SmallCnt) : default);
        Assert.Equal((12, true), Of("12:True").SpecialBlanket is var blanket ? (blanket.Id, blanket.Targets[0].isColored) : default);
        Assert.Equal(4, Of("{").SpecialCake.Colors.Count);
        Assert.Equal(2, Of(null).SpecialDuck.CountMoves);
    }
}
