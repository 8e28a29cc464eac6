using System.Collections;
using Vek.Core.Time;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Network.Client;

namespace Vek.Toolkit.Diagnostics;

/// <summary>An on-screen graph that plots one point per period.</summary>
public interface IDebugGraph
{
    /// <summary>Adds a sample to the current period's average.</summary>
    void SetValue(long value);

    /// <summary>Adds a value to the current period's sum.</summary>
    void AddValue(long value);

    /// <summary>Plots the current period and starts the next.</summary>
    void Apply();
}

/// <summary>Round-trip times and world event delays in milliseconds: the latest value and the 50th, 95th and 99th percentiles.</summary>
public interface INetworkStatistics
{
    long RttCurrent { get; }

    long Rtt50 { get; }

    long Rtt5 { get; }

    long Rtt1 { get; }

    long DelayCurrent { get; }

    long Delay50 { get; }

    long Delay5 { get; }

    long Delay1 { get; }

    /// <summary>Samples the current round-trip time.</summary>
    void UpdateRtt();
}

/// <summary>Network diagnostics overlay. Its labels, panels and graphs are assigned by its template.</summary>
public sealed class NetworkDebug : Component
{
    private const float SecondsBetweenPoints = 1 / 30f;

    private static bool _isGraphSwitchedOn;

    private readonly Stopwatch _networkStopwatch = Stopwatch.StartNew();
    private long _networkMax;
    private long _networkSum;

    /// <summary>The current overlay, or null.</summary>
    public static NetworkDebug? Instance { get; private set; }

    /// <summary>Whether a new overlay starts visible. Set by the game from its build settings.</summary>
    public static bool ShowAtStart { get; set; }

    /// <summary>The source of the statistics. Set by the game.</summary>
    public static INetworkStatistics? Statistics { get; set; }

    public required Text TextRtt { get; init; }

    public required Text TextNetwork { get; init; }

    public required Text TextDelay { get; init; }

    public required SceneObject Container { get; init; }

    public required SceneObject GraphContainer { get; init; }

    public required IDebugGraph WorldEventGraph { get; init; }

    public required IDebugGraph RttGraph { get; init; }

    /// <summary>Records the size in bytes of a received datagram.</summary>
    public static void OnDataReceived(long size) => Instance?.Count(size);

    /// <summary>Does nothing: once hidden, the text panel can't be shown again.</summary>
    public void Show()
    {
    }

    public void Hide()
    {
        Container.SetActive(false);
        if (!_isGraphSwitchedOn)
            GraphContainer.SetActive(false);
    }

    /// <summary>Hides the text panel if it is visible. Otherwise shows the graphs, once per run of the program.</summary>
    public void Toggle()
    {
        if (Container.IsActive)
        {
            Hide();
        }
        else if (!_isGraphSwitchedOn)
        {
            _isGraphSwitchedOn = true;
            GraphContainer.SetActive(true);
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        ClientPeer.OnTraffic += OnDataReceived;
        if (!ShowAtStart)
            Hide();
    }

    protected override void OnStarted()
    {
        StartRoutine(EverySecond());
        StartRoutine(EveryPoint());
    }

    protected override void OnDestroyed()
    {
        ClientPeer.OnTraffic -= OnDataReceived;
        Instance = null;
    }

    private IEnumerator EverySecond()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            if (Statistics is not { } statistics)
                continue;

            statistics.UpdateRtt();
            TextRtt.Value = $"rtt:{statistics.RttCurrent} 50%: {statistics.Rtt50} 5%: {statistics.Rtt5} 1%: {statistics.Rtt1}";
            RttGraph.SetValue(statistics.RttCurrent);
            RttGraph.Apply();
            TextDelay.Value = $"delay: {statistics.DelayCurrent} 50%: {statistics.Delay50} 5%: {statistics.Delay5} 1%:{statistics.Delay1}";
        }
    }

    private IEnumerator EveryPoint()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenPoints);
            WorldEventGraph.Apply();
            WorldEventGraph.SetValue(0);
        }
    }

    private void Count(long size)
    {
        WorldEventGraph.AddValue(size);
        if (_networkStopwatch.ElapsedMilliseconds > 1000)
        {
            TextNetwork.Value = $"net: {_networkMax} / {_networkSum / 1024f:0.00} kbps";
            _networkStopwatch.Restart();
            _networkMax = _networkSum = 0;
        }

        _networkMax = Math.Max(_networkMax, size);
        _networkSum += size;
    }
}
