using System.Collections;
using Vek.Core.Time;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Network.Client;

namespace Vek.Toolkit.Diagnostics;

/// <summary>A graph on the screen that draws one point for each period.</summary>
public interface IDebugGraph
{
    /// <summary>Counts toward the mean of this period.</summary>
    void SetValue(long value);

    /// <summary>Counts toward the sum of this period.</summary>
    void AddValue(long value);

    /// <summary>Draws the period and begins the next.</summary>
    void Apply();
}

/// <summary>Round trips and delays of world events, in milliseconds: the latest, and what half, 95 and 99 of 100 stay below.</summary>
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

    /// <summary>Takes the present round trip as a sample.</summary>
    void UpdateRtt();
}

/// <summary>Shows how the connection is doing, over everything else. Its labels, panels and graphs are set in its template.</summary>
public sealed class NetworkDebug : Component
{
    private const float SecondsBetweenPoints = 1 / 30f;

    private static bool _isGraphSwitchedOn;

    private readonly Stopwatch _networkStopwatch = Stopwatch.StartNew();
    private long _networkMax;
    private long _networkSum;

    /// <summary>The overlay that stands now.</summary>
    public static NetworkDebug? Instance { get; private set; }

    /// <summary>A new overlay stays visible; set by the game from its build settings.</summary>
    public static bool ShowAtStart { get; set; }

    /// <summary>Where the figures come from; set by the game.</summary>
    public static INetworkStatistics? Statistics { get; set; }

    public required Text TextRtt { get; init; }

    public required Text TextNetwork { get; init; }

    public required Text TextDelay { get; init; }

    public required SceneObject Container { get; init; }

    public required SceneObject GraphContainer { get; init; }

    public required IDebugGraph WorldEventGraph { get; init; }

    public required IDebugGraph RttGraph { get; init; }

    /// <summary>Told of every datagram that comes in.</summary>
    public static void OnDataReceived(long size) => Instance?.Count(size);

    /// <summary>The text panel has no way back; the overlay is there from the start or not at all.</summary>
    public void Show()
    {
    }

    public void Hide()
    {
        Container.SetActive(false);
        if (!_isGraphSwitchedOn)
            GraphContainer.SetActive(false);
    }

    /// <summary>Hides the texts when they are there; otherwise brings the graphs, once in a run of the program.</summary>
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
            if (Statistics is not { } figures)
                continue;

            figures.UpdateRtt();
            TextRtt.Value = $"rtt:{figures.RttCurrent} 50%: {figures.Rtt50} 5%: {figures.Rtt5} 1%: {figures.Rtt1}";
            RttGraph.SetValue(figures.RttCurrent);
            RttGraph.Apply();
            TextDelay.Value = $"delay: {figures.DelayCurrent} 50%: {figures.Delay50} 5%: {figures.Delay5} 1%:{figures.Delay1}";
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
