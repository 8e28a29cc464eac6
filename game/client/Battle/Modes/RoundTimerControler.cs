using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model.Messages;
using Vek.Core.Time;
using Vek.Network.Client;

namespace Grimtread.Client.Battle.Modes;

/// <summary>Keeps the end times of the round and of its countdown.</summary>
public sealed class RoundTimerControler : ILifecycleListener
{
    private const float NoCountdown = 999;
    private const float NoRoundEnd = -999;

    private NetworkEventObserver<TimerEvent>? _timerObserver;
    private long? _battleEndTimestamp;
    private long? _countdownEndTimestamp;

    public bool HasCountdownTime => _countdownEndTimestamp != null;

    /// <summary>Seconds until the countdown ends, or 999 without one.</summary>
    public float CountdownTimeLeft => SecondsUntil(_countdownEndTimestamp) ?? NoCountdown;

    /// <summary>Seconds until the round ends, or -999 while its end is unknown.</summary>
    public float RoundTimeLeft => SecondsUntil(_battleEndTimestamp) ?? NoRoundEnd;

    public void OnStart()
    {
        _battleEndTimestamp = _countdownEndTimestamp = null;
        _timerObserver = new NetworkEventObserver<TimerEvent>(OnTimer);
    }

    public void OnStop() => _timerObserver?.Unsubscribe();

    private static float? SecondsUntil(long? timestamp) =>
        timestamp is { } end ? Math.Max(0, end - TimeInfo.GlobalTimestamp) / 1000f : null;

    private void OnTimer(TimerEvent e)
    {
        _battleEndTimestamp = e.BattleEndTimestamp.IsInitialized ? e.BattleEndTimestamp.Value : null;
        _countdownEndTimestamp = e.CountdownEndTimestamp.IsInitialized ? e.CountdownEndTimestamp.Value : null;
    }
}
