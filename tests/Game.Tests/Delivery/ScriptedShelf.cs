using System.Net;

namespace Game.Tests.Delivery;

/// <summary>Gives its answers in turn, the last one for ever; without any it never answers.</summary>
sealed class ScriptedShelf(params Func<HttpResponseMessage>[] answers) : HttpMessageHandler
{
    public List<string> Asked { get; } = [];

    public static Func<HttpResponseMessage> File(byte[] bytes) => () => new(HttpStatusCode.OK) { Content = new ByteArrayContent(bytes) };
    public static Func<HttpResponseMessage> Code(int code) => () => new((HttpStatusCode)code);

    protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken token)
    {
        Asked.Add(request.RequestUri.AbsoluteUri);
        if (answers.Length == 0)
            return new TaskCompletionSource<HttpResponseMessage>().Task;
        var answer = answers[Math.Min(Asked.Count, answers.Length) - 1];
        return Task.FromResult(answer());
    }
}
