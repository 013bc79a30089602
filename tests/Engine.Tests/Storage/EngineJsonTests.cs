/*
 * Pins down which members EngineJson stores, in what form, and how it reads incomplete or broken
 * text. Sample has one member for each rule, and Rest makes the values that the written text
 * leaves out visible to the reading test.
 */
using System.Text.Json;
using Engine;

namespace Tests;

public class EngineJsonTests
{
    enum Color { Red, Blue }

    struct Cell { public int x, y; }

    class Base { public int first = 1; }

    class Sample : Base
    {
        public Color color = Color.Blue;
        public float chance = 0.4f;
        public string text = "\"é\" <b>";
        public string? none;
        public List<Cell> cells = [new() { x = 1, y = 2 }];
        /// <summary>
        /// The attributes overrule visibility: this private field is stored, while the public
        /// scratch is not.
        /// </summary>
        [Stored] bool hidden = true;
        [Stored] public int Automatic { get; private set; } = 5;
        [NotStored] public int scratch = 9;
        int own = 3;
        /// <summary>
        /// Public, but dictionaries, scene objects and delegates are left out all the same.
        /// </summary>
        public Dictionary<string, int> map = new() { ["a"] = 1 };
        public SceneObject? thing = new("thing");
        public Action? action = () => { };

        public string Rest => $"{hidden} {own} {scratch} {map.Count}";
    }

    const string Json = """{"first":1,"color":1,"chance":0.4,"text":"\"é\" <b>","none":null,"cells":[{"x":1,"y":2}],"hidden":true,"Automatic":5}""";

    [Fact]
    public void ShowsTheStoredFieldsInDeclaredOrder() => Assert.Equal(Json, EngineJson.Write(new Sample()));

    [Fact]
    public void ReadsWhatItFindsAndLeavesTheRest()
    {
        // The list is replaced, not added to, and the missing x becomes 0. The map is ignored, so
        // its count stays 1.
        var read = EngineJson.Read<Sample>("""{"color":0,"unknown":{"a":[1]},"cells":[{"y":7}],"hidden":false,"map":{"b":2}}""")!;

        Assert.Equal((Color.Red, 0.4f, "False 3 9 1"), (read.color, read.chance, read.Rest));
        Assert.Equal(new Cell { x = 0, y = 7 }, Assert.Single(read.cells));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"color\":")]
    [InlineData("{\"color\":\"blue\"}")]
    public void RefusesWhatIsNoSuchRecord(string json) => Assert.Throws<JsonException>(() => EngineJson.Read<Sample>(json));
}
