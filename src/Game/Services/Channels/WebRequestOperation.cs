/*
 * Runs a POST through WebManager as a LoadingOperation; the content must be set before Run, which
 * passes progress and result on to the base class.
 */
using Game.Delivery;

namespace Game.Services;

public interface IWebRequestOperation;

/// <summary>A request among other downloads.</summary>
public class WebRequestOperation<T>(string url, ulong size) : LoadingOperation, IWebRequestOperation
{
    object _content;

    public override string Id => url;
    public override ulong Size => size;
    public T Output { get; private set; }

    public void SetRequestContent(object content) => _content = content;

    public override void Run() => WebManager.PostRequest<T>(_content, url, (output, result, _) =>
    {
        // Set before Complete, so that Output is there when completion is told; after a failure it
        // is the default of T.
        Output = output;
        Complete(result);
    }, onProgress: progress => Progress = progress);
}
