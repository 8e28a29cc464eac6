using Vek.Core.Scheduling;
using Vek.Core.Time;

namespace Vek.Network.Web;

/// <summary>
/// Sends a web request and suspends a coroutine for up to 5 seconds until the response arrives, possibly on another thread.
/// </summary>
public sealed class YieldWaitForWebRequest<R> : IYieldInstruction
    where R : class
{
    private const long TimeoutMs = 4999;

    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private readonly WebRequest<R> _request;
    private volatile WebRequest<R>.Response? _response;

    public YieldWaitForWebRequest(WebRequest<R> request)
    {
        _request = request;
        _request.Load(OnResponse);
    }

    /// <summary>The response, or a "timeout" error if none arrived in time.</summary>
    public WebRequest<R>.Response Response => _response ?? WebRequest<R>.Response.CreateError("timeout");

    public bool IsFinished
    {
        get
        {
            if (_timer.ElapsedMilliseconds <= TimeoutMs)
                return _response != null;

            _request.Dispose();
            return true;
        }
    }

    public void Tick(TickType tickType)
    {
    }

    // Ignore a late response: the coroutine has already continued.
    private void OnResponse(WebRequest<R>.Response response)
    {
        if (!IsFinished)
            _response = response;
    }
}
