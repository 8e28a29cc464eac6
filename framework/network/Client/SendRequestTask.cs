using System.Collections;
using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Tasks;
using Vek.Core.Time;
using Vek.Network.GameServer;

namespace Vek.Network.Client;

/// <summary>Generates the IDs that match responses to requests: 1 to 255, then wrapping to 0.</summary>
public static class RequestCounter
{
    private static byte _counter;

    public static byte Next => ++_counter;
}

/// <summary>Sends a fire-and-forget request. Completion means only that it was sent.</summary>
public sealed class SendRequestTask : SubscribableTask<SendRequestTask>
{
    private readonly INetworkRequest _request;
    private readonly BaseNetworkEngine _networkEngine;

    public SendRequestTask(INetworkRequest request)
        : this(request, NetworkEngine.Instance)
    {
    }

    public SendRequestTask(INetworkRequest request, BaseNetworkEngine networkEngine)
    {
        _request = request;
        _networkEngine = networkEngine;
        _request.TemporaryIdentifier = RequestCounter.Next;
        _request.Retain();
    }

    /// <summary>Logs a request with missing parameters instead of sending it. The task then neither completes nor fails.</summary>
    protected override void Start()
    {
        if (_request.HasValidParams)
        {
            base.Start();
            return;
        }

        Log.Error("Request " + _request.GetType().Name + " has invalid params");
        _request.Release();
    }

    protected override void Activate()
    {
        base.Activate();
        if (_networkEngine.Send(_request))
            Complete();
        else
            Fail();

        _request.Release();
    }
}

/// <summary>Sends a request and waits for the response with the same operation code and request ID.</summary>
/// <typeparam name="T">The response class.</typeparam>
public sealed class SendRequestTask<T> : SubscribableTask<SendRequestTask<T>>
    where T : class, INetworkResponse
{
    private readonly INetworkRequest _request;
    private readonly BaseNetworkEngine _networkEngine;
    private TimingCoroutine? _responseTimeoutCoroutine;

    public SendRequestTask(INetworkRequest request)
        : this(request, NetworkEngine.Instance)
    {
    }

    public SendRequestTask(INetworkRequest request, BaseNetworkEngine networkEngine)
    {
        _request = request;
        _networkEngine = networkEngine;
        _request.TemporaryIdentifier = RequestCounter.Next;
    }

    /// <summary>Uses the longer timeout, for slow requests. Set before launching.</summary>
    public bool IncreasedTimeout { get; set; }

    /// <summary>
    /// With false, the task waits for as long as the connection lasts. That is for a caller with a timeout of its own, and for a purchase,
    /// which may still take effect after a timeout, so that the player would pay again. Set before launching.
    /// </summary>
    public bool HasTimeout { get; set; } = true;

    /// <summary>Suppresses the error log on timeout. Set before launching.</summary>
    public bool CanFailed { get; set; }

    /// <summary>The response. It returns to the pool after the completion handlers; retain it there to keep it.</summary>
    public T? Response { get; private set; }

    /// <summary>Logs a request with missing parameters instead of sending it. The task then neither completes nor fails.</summary>
    protected override void Start()
    {
        if (_request.HasValidParams)
            base.Start();
        else
            Log.Error("network request :: request " + _request.GetType().Name + " has invalid params");
    }

    protected override void Activate()
    {
        base.Activate();
        _request.Retain();
        _networkEngine.OnNetworkResponseReceived += OnResponse;
        _responseTimeoutCoroutine = TimingManager.Instance.StartCoroutine(FailAfterTimeout());

        // An in-process server responds during Send, so the task may already be done.
        if (!_networkEngine.Send(_request) && !IsDone)
            Abandon();
    }

    private void OnResponse(INetworkResponse response)
    {
        if (IsDone || response.OperationCode != _request.OperationCode || response.TemporaryIdentifier != _request.TemporaryIdentifier)
            return;

        if (response is not T expected)
        {
            Abandon();
            return;
        }

        Unsubscribe();
        Response = expected;
        Complete();
    }

    private IEnumerator FailAfterTimeout()
    {
        var timeout = IncreasedTimeout ? NetworkConfig.ResponseIncreasedTimeout : NetworkConfig.ResponseTimeout;
        var timer = Stopwatch.StartNew();
        do
            yield return new YieldWaitForEndOfFrame();
        while (_networkEngine.IsConnected() && (!HasTimeout || timer.ElapsedMilliseconds <= timeout));

        if (_networkEngine.IsConnected() && !CanFailed)
            Log.Error($"network request :: request failed after timeout type = {typeof(T).Name} {timeout}");

        Abandon();
    }

    private void Abandon()
    {
        Unsubscribe();
        Fail();
    }

    private void Unsubscribe()
    {
        _request.Release();
        _networkEngine.OnNetworkResponseReceived -= OnResponse;
        _responseTimeoutCoroutine?.Complete();
        _responseTimeoutCoroutine = null;
    }
}
