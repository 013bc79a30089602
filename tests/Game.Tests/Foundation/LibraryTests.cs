using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Runtime.Serialization.Formatters.Binary;
using Engine;
using GameCore;
using GameCore.Modules;

namespace Game.Tests.Foundation;

public class LibraryTests
{
    readonly World world = new();

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    [InlineData(9, 0)]
    [InlineData(10, 2)]
    [InlineData(11, 1)]
    public void Bombs_take_turns(int turn, int index) => Assert.Equal(index, Library.getBombIndex(turn));

    [Theory]
    [InlineData(LevelDifficulty.Replay, -1, 2)]
    [InlineData(LevelDifficulty.Replay, 3, 2)]
    [InlineData(LevelDifficulty.Replay, 2, 1)]
    [InlineData(LevelDifficulty.Normal, -1, 3)]
    [InlineData(LevelDifficulty.Hard, 2, 2)]
    [InlineData(LevelDifficulty.VeryHard, 3, 2)]
    [InlineData(LevelDifficulty.Normal, 0, 1)]
    public void Elements_left_are_worth_coins(LevelDifficulty difficulty, int subtype, int coins) =>
        Assert.Equal(coins, Library.GoldByAttribute(difficulty, subtype));

    [Fact]
    public void Rules_of_an_element_are_kept_as_text()
    {
        var rules = new PureColorImagineModule { locked_colors = [new(1, 2)], win_conditions = [new WinCondition()] };
        using var genuine = new MemoryStream();
        new BinaryFormatter().Serialize(genuine, rules);

        var text = Library.SerializeToString(rules);

        Assert.Equal(Convert.ToBase64String(genuine.ToArray()), text);
        Assert.Equal(text, Library.SerializeToString(Library.DeserializeFromString<PureColorImagineModule>(text)));
        Assert.Null(Library.DeserializeFromString<PureColorImagineModule>(""));
        Assert.Throws<FormatException>(() => Library.DeserializeFromString<PureColorImagineModule>("no rules"));
        Assert.Throws<InvalidCastException>(() => Library.DeserializeFromString<RainbowImagineModule>(text));
    }

    [Fact]
    public void Directions_tell_how_a_chain_lies()
    {
        Assert.Equal(ChainType.Vertical, Library.ChainTypeByDirection(Direction.Down, Direction.Up));
        Assert.Equal(ChainType.Horizontal, Library.ChainTypeByDirection(Direction.Right, Direction.Left));
        Assert.Equal(ChainType.TType, Library.ChainTypeByDirection(Direction.Up, Direction.Up));
        Assert.Equal(ChainType.TType, Library.ChainTypeByDirection(Direction.Up, Direction.Left));
        Assert.Equal(Direction.Left, Library.InverseDirection(Direction.Right));
        Assert.Equal((Direction)7, Library.InverseDirection((Direction)7));
        Assert.Equal(ChainType.Rainbow, Library.InverseDirection(ChainType.Rainbow));
    }

    [Fact]
    public void Copies_stand_upright_where_they_are_told()
    {
        var template = new SceneObject("gem");
        template.Transform.LocalAngles = new Vector3(0, 0, 30);
        var parent = world.ActiveScene.Add(new SceneObject("board")).Transform;
        parent.LocalPosition = new Vector3(10, 0, 0);
        parent.LocalAngles = new Vector3(0, 0, 90);

        var copy = Library.InstantiateLocal(template, parent, new Vector3(1, 2, 0), 3).Transform;

        Assert.Equal((new Vector3(1, 2, 0), new Vector3(3), parent), (copy.LocalPosition, copy.LocalScale, copy.Parent));
        Assert.True(MathF.Abs(copy.Rotation.Z) < 1e-6f);
        Assert.Equal(new Vector3(4, 5, 0), Library.InstantiateGlobal(template, new Vector3(4, 5, 0), 2).Transform.Position);
        Assert.Equal(Quaternion.Identity, Library.CreateLocal(parent, Vector3.Zero, 1).Transform.LocalRotation);
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", true)]
    [InlineData("HTTP/1.1 503 Busy\r\nContent-Length: 0\r\n\r\n", false)]
    [InlineData(null, false)]
    public void The_web_is_there_when_a_page_comes_in_time(string answer, bool expected)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        if (answer is not null)
            _ = Answer(server, answer);
        bool? isConnected = null;
        var host = world.ActiveScene.Add(new SceneObject("host")).Add<Host>();

        world.Web = WebTransport.Http($"http://{server.LocalEndpoint}");
        host.StartRoutine(Library.CheckInternetConnection(result => isConnected = result));
        // A real answer takes real time; silence is waited for in the world's own.
        world.StepUntil(() => isConnected is not null, frame: answer is null ? 0.1f : 0);

        Assert.Equal(expected, isConnected);
    }

    static async Task Answer(TcpListener server, string answer)
    {
        using var client = await server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        await stream.ReadAtLeastAsync(new byte[4096], 1);
        await stream.WriteAsync(System.Text.Encoding.ASCII.GetBytes(answer));
    }

    class Host : Component;

    [Fact]
    public void Settings_of_an_element_are_wrapped_for_json()
    {
        Assert.Equal("""{"array":{"x":1,"y":2}}""", JsonHelper.Encoding(new Point(1, 2)));
        Assert.Equal(new Point(1, 2), JsonHelper.Decoding<Point>(JsonHelper.Encoding(new Point(1, 2))));
        Assert.Equal([3, 4], JsonHelper.Decoding<List<int>>("""{"array":[3,4]}"""));
        Assert.Null(JsonHelper.Decoding<List<int>>("{}"));
    }
}
