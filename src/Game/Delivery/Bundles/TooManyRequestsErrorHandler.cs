using System.Collections;
using Engine;

namespace Game.Delivery;

/// <summary>Says what a download does about one HTTP code. One serves all downloads, which so share its count.</summary>
public interface IErrorHandler
{
    long ErrorCode { get; }
    bool RetryRequestOnError { get; }
    int AttemptNumber { get; }

    void NextAttempt();

    /// <summary>The download waits for it.</summary>
    IEnumerator HandleError();

    void ClearAttemptsCount();
}

public sealed class TooManyRequestsErrorHandler(float _nextRequestCooldown) : IErrorHandler
{
    public long ErrorCode => 429;
    public bool RetryRequestOnError => true;
    public int AttemptNumber { get; private set; }

    public void NextAttempt() => AttemptNumber++;
    public void ClearAttemptsCount() => AttemptNumber = 0;

    public IEnumerator HandleError()
    {
        yield return Wait.RealSeconds(_nextRequestCooldown);
    }
}
