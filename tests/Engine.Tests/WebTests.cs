/*
 * Checks how a WebRequest passes through the world's WebTransport and how its result comes back to
 * the game. Typically a test sets world.Web with a Handler that answers in place of a network,
 * sends a request, steps the world and reads the result from the request. Transports with IsInStep
 * let a test control progress by steps and the world's clock. Without it requests carry on beside
 * the frames, which the tests with a socket or real delays rely on.
 */
using System.Net.Sockets;
using Engine;

namespace Tests;

public sealed class WebTests
{
    sealed class Handler(Func<CancellationToken, Task<HttpResponseMessage>> answer) : HttpMessageHandler
    {
        public List<string> Asked { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
        {
            // Noted before the answer is made, so Asked holds whatever reached the handler,
            // answered or not.
            Asked.Add(request.RequestUri!.AbsoluteUri);
            return answer(token);
        }
    }

    readonly World world = new();

    /// <summary>
    /// The task is already complete, and each call makes a new response, since its content is used
    /// up by one request.
    /// </summary>
    static Task<HttpResponseMessage> Good() => Task.FromResult(new HttpResponseMessage { Content = new StringContent("here") });

    [Fact]
    public void WithoutATransportNothingIsReachableAndNothingIsSent()
    {
        using var server = new LocalServer();
        var request = WebRequest.Get(server.Address).Send();
        world.Step(0);
        Assert.Equal((false, WebResult.ConnectionError), (world.IsOnline, request.Result));
        Assert.Empty(server.Asked);
    }

    [Fact]
    public void ATransportReachesItsOwnServiceOnlyAndAnswersInTheNextFrame()
    {
        var handler = new Handler(_ => Good());
        world.Web = new WebTransport(handler, "https://game.invalid/house/") { IsInStep = true };
        // Relative addresses go below the base path, with or without a leading slash. Absolute
        // ones must match its scheme and host: in the sixth, what stands before the @ is user
        // information and the host is other.invalid. The last can't be parsed. Refused requests
        // still finish, with empty text, and don't reach the handler.
        string[] addresses = ["api/time", "/api/time", "https://game.invalid/file", "http://game.invalid/file", "https://other.invalid/", "https://game.invalid@other.invalid/", "://"];
        var requests = addresses.Select(address => WebRequest.Get(address).Send()).ToArray();
        // The handler answers at once, yet a result may only show after a step.
        Assert.DoesNotContain(requests, request => request.IsDone);

        world.Step(0);
        Assert.Equal(["here", "here", "here", "", "", "", ""], requests.Select(request => request.Text));
        Assert.All(requests, request => Assert.True(request.IsDone));
        Assert.Equal(["https://game.invalid/house/api/time", "https://game.invalid/house/api/time", "https://game.invalid/file"], handler.Asked);
    }

    /// <summary>
    /// The fifth address only begins like the loopback address and names another host. When nothing
    /// is thrown, Record.Exception gives null, which is not an ArgumentException and so counts as
    /// taken.
    /// </summary>
    [Theory]
    [InlineData("https://game.invalid", true)]
    [InlineData("http://127.0.0.1:5080", true)]
    [InlineData("http://localhost:5080/", true)]
    [InlineData("http://game.invalid", false)]
    [InlineData("http://127.0.0.1.game.invalid", false)]
    [InlineData("ftp://127.0.0.1", false)]
    [InlineData("/etc/passwd", false)]
    public void PlainHttpIsForThisMachineOnly(string address, bool isTaken) =>
        Assert.Equal(isTaken, Xunit.Record.Exception(() => WebTransport.Http(address)) is not ArgumentException);

    /// <summary>The service does so after ten seconds, and loses what is sent just then.</summary>
    [Fact]
    public async Task TheGameClosesALineThatItNoLongerNeedsBeforeTheServiceDoes()
    {
        // Port 0 lets the system pick a free port, which LocalEndpoint then tells.
        using var service = new TcpListener(System.Net.IPAddress.Loopback, 0);
        service.Start();
        world.Web = WebTransport.Http($"http://{service.LocalEndpoint}");
        var request = WebRequest.Get("api/time").Send();
        using var line = await service.AcceptTcpClientAsync();
        var stream = line.GetStream();
        var asked = await stream.ReadAsync(new byte[1000]);
        await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nhere"u8.ToArray());
        // A read of 0 bytes means that the other side has closed the line. If that takes more than
        // nine seconds, WaitAsync throws and the test fails.
        var left = await stream.ReadAsync(new byte[1]).AsTask().WaitAsync(TimeSpan.FromSeconds(9));
        world.Step(0);
        Assert.Equal((true, 0, "here"), (asked > 0, left, request.Text));
    }

    sealed class Endless : MemoryStream
    {
        /// <summary>
        /// Claims a full buffer each time and never 0, the sign of the end, so the reader itself
        /// has to give up.
        /// </summary>
        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken token) => ValueTask.FromResult(buffer.Length);
    }

    [Fact]
    public void AnEndlessAnswerIsAFailure()
    {
        var handler = new Handler(_ => Task.FromResult(new HttpResponseMessage { Content = new StreamContent(new Endless()) }));
        world.Web = new WebTransport(handler) { IsInStep = true };
        var request = WebRequest.Get("all").Send();
        world.Step(0);
        // What was read before the failure is not handed out: Data is empty.
        Assert.Equal((WebResult.ConnectionError, 0), (request.Result, request.Data.Length));
    }

    /// <summary>Whoever reads waits until something is given.</summary>
    sealed class Trickle : MemoryStream
    {
        /// <summary>
        /// Each read puts a new source here and Give completes it. The first one is there before
        /// any read, so IsAwaited starts out true. Give needs a read that is waiting: a second call
        /// without a new read in between throws.
        /// </summary>
        volatile TaskCompletionSource<int> next = new();

        public bool IsAwaited => !next.Task.IsCompleted;

        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken token) => new((next = new()).Task);

        public void Give(int count) => next.SetResult(count);
    }

    [Fact]
    public void ADownloadMayTakeLongAsLongAsItIsAlive()
    {
        var body = new Trickle();
        world.Web = new WebTransport(new Handler(_ => Task.FromResult(new HttpResponseMessage { Content = new StreamContent(body) }))) { IsInStep = true };
        var request = WebRequest.Get("large").Send();
        // Four silences of 10 seconds make 40, more than the 15 that the next test expects for a
        // limit of 0. Each piece has to start the count anew. Stepping until the next read is
        // waiting keeps Give from completing the same source twice.
        for (var i = 0; i < 4; i++)
        {
            world.Run(10);
            body.Give(1);
            world.StepUntil(() => body.IsAwaited);
        }
        // Zero bytes end the stream, so Data holds the four given one by one.
        body.Give(0);
        world.StepUntil(() => request.IsDone);
        Assert.Equal((WebResult.Success, 4), (request.Result, request.Data.Length));
    }

    /// <summary>
    /// A limit of 0 stands for 15 seconds. The handler's task never completes, so only the limit
    /// can end the request, and it has to run on although the time scale is 0.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(0, 15)]
    public void SilenceEndsARequestOnTheWorldsClock(float timeLimit, float expected)
    {
        world.Time.Scale = 0;
        world.Web = new WebTransport(new Handler(_ => new TaskCompletionSource<HttpResponseMessage>().Task)) { IsInStep = true };
        var request = new WebRequest(HttpMethod.Get, "slow") { TimeLimit = timeLimit };
        var ends = 0;
        request.Completed += _ => ends++;
        request.Send();
        world.Run(expected - 0.1f);
        Assert.False(request.IsDone);
        // Runs well past the limit, so that a second Completed would be counted too.
        world.Run(20);
        Assert.Equal((WebResult.ConnectionError, 1), (request.Result, ends));
    }

    [Fact]
    public void RequestsRunBesideTheFramesAndTheLastOneStillArrives()
    {
        // No managed thread has the id 0, so 0 means that the handler has not got past its sleep.
        // There is no step after Send: Quit itself has to wait for the request.
        var (frameThread, handlerThread) = (Environment.CurrentManagedThreadId, 0);
        world.Web = new WebTransport(new Handler(_ =>
        {
            Thread.Sleep(50);
            handlerThread = Environment.CurrentManagedThreadId;
            return Good();
        }));
        WebRequest.Get("farewell").Send();
        world.Quit();
        Assert.NotEqual(0, handlerThread);
        Assert.NotEqual(frameThread, handlerThread);
    }

    sealed class Conversation : Component
    {
        /// <summary>
        /// The routine starts from posted work, after OnQuit has returned, and sends its second
        /// request only when the first has ended. Quit therefore has to keep running posted work,
        /// routines and requests until both are through.
        /// </summary>
        protected internal override void OnQuit() => World.Post(() => StartRoutine(Talk()));

        static System.Collections.IEnumerator Talk()
        {
            foreach (var words in (string[])["hello", "farewell"])
                yield return WebRequest.Get(words).Send();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatOutlivesScenesMayFinishAConversationAsTheGameEnds(bool isInStep)
    {
        var handler = new Handler(async _ =>
        {
            // A delay of 0 is complete at once, so the in-step case needs no real time.
            await Task.Delay(isInStep ? 0 : 50);
            return await Good();
        });
        world.Web = new WebTransport(handler) { IsInStep = isInStep };
        world.Kept.Add(new SceneObject()).Add<Conversation>();
        world.Step(0);
        world.Quit();
        // A transport made without a base address puts relative addresses under built-in.invalid.
        Assert.Equal(["http://built-in.invalid/hello", "http://built-in.invalid/farewell"], handler.Asked);
    }
}
