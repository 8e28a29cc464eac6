/*
 * Measures the connection's delay in a coroutine that starts when the network status becomes
 * Connected and stops on any other status. Each round launches a PingTask, waits for its answer or
 * a timeout, and adds the result to a stack of samples. The median goes to Hero, which reports it
 * to the server while in a room.
 */
using System.Collections;
using Vek.Cloud.Client.Players;
using Vek.Core.Collections;
using Vek.Core.Registry;
using Vek.Core.Scheduling;
using Vek.Network.Client;
using Vek.Network.Client.Ping;

namespace Vek.Cloud.Client.TimeSync;

/// <summary>Pings whichever server the client is connected to. This also keeps the server from dropping the client as idle.</summary>
public sealed class PingManager : BaseManager<PingManager>
{
    private const int SampleCount = 20;
    private const long PingTimeoutMs = 5000;

    private readonly MedianStack<long> _pingResultStack = new(SampleCount);
    private TimingCoroutine? _pingRoutine;

    public PingManager() => NetworkEngine.Instance.OnSetStatus += OnSetStatus;

    /// <summary>The median of the last 20 samples, each half a round trip, in milliseconds; 0 before the first.</summary>
    public int Ping { get; private set; }

    public void StartUpdate()
    {
        // Ends a routine that is still running, so a repeated call doesn't leave two of them
        // pinging.
        StopUpdate();
        _pingRoutine = TimingManager.Instance.StartCoroutine(PingRoutine());
    }

    public void StopUpdate()
    {
        _pingRoutine?.Complete();
        _pingRoutine = null;
    }

    public void PushPing(long ping)
    {
        _pingResultStack.AddSample(ping);
        // The median keeps one slow answer from moving the ping: samples of 40, 42 and 900 give
        // 42.
        Ping = (int)_pingResultStack.MedianValue;
        Hero.Instance.SetPing(Ping);
    }

    private void OnSetStatus(NetworkStatus status, int code)
    {
        if (status == NetworkStatus.Connected)
            StartUpdate();
        else
            StopUpdate();
    }

    private IEnumerator PingRoutine()
    {
        while (true)
        {
            var task = new PingTask();
            var answer = new YieldWaitForTask<PingTask>(task);
            var timeout = new YieldWaitForMilliseconds(PingTimeoutMs);
            while (!answer.IsFinished && !timeout.IsFinished)
                yield return null;

            // A ping that failed or timed out adds no sample, so Ping keeps its last value.
            if (answer.IsTaskCompleted)
                PushPing(task.PingResult);
            else
                task.Cancel();

            // The pause starts after the answer or the timeout, so the routine has one ping under
            // way at a time.
            yield return new YieldWaitForMilliseconds(CloudConfig.Common.PingPeriodTimestamp);
        }
    }
}
