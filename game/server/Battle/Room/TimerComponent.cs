/*
 * Runs two stopwatches, one for the whole round and one only while a countdown is active.
 * OnBattleStart has to come first, since it sets both lengths and starts the round. From then on
 * FastUpdate polls for the ends and raises each event behind a one-time flag, while Update repeats
 * the end times to the clients. Starting or stopping a countdown broadcasts at once.
 */
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>Measures the round and the optional countdown to a win, and sends their end times to the clients.</summary>
public sealed class TimerComponent(RoomContext room, RoomConfiguratorComponent configurator) : RoomComponent(room)
{
    private readonly Stopwatch _roundTimeWatch = new();
    private readonly Stopwatch _countdownWatch = new();
    private long _roundTime;
    private long _countdownLength;
    private bool _roundTimeEndRaised;
    private bool _countdownEndRaised;

    /// <summary>Raised when the round's time is up, once per battle.</summary>
    public event Action? OnRoundTimeEnd;

    /// <summary>Raised when the countdown ends; at most once per battle, however often it restarts.</summary>
    public event Action? OnCountdownEnd;

    /// <summary>Milliseconds since the battle started.</summary>
    public long RoundTimePassed => _roundTimeWatch.ElapsedMilliseconds;

    public bool IsRoundTimeEnd => RoundTimePassed >= _roundTime;

    /// <summary>
    /// A reset watch reads 0, so a stopped countdown doesn't count as ended as long as its length
    /// is positive.
    /// </summary>
    public bool IsCountdownEnd => _countdownWatch.ElapsedMilliseconds >= _countdownLength;

    public void OnBattleStart()
    {
        var mode = Application.Get<GameConfigStorage>().GetGameMode(configurator.GameMode);
        // A fly time of 2.5 and a round time of 120 seconds give 2,500 + 120,000 = 122,500 ms.
        _roundTime = (long)(mode.CameraFlyTime * 1000) + configurator.Map.RoundTime * 1000L;
        _countdownLength = (long)(mode.CountdownTime * 1000);
        _roundTimeWatch.Start();
        Broadcast();
    }

    public void StartCountdown()
    {
        _countdownWatch.Restart();
        Broadcast();
    }

    public void StopCountdown()
    {
        _countdownWatch.Reset();
        Broadcast();
    }

    [UpdateHandler(100)]
    public void FastUpdate()
    {
        // Both lengths are 0 before OnBattleStart, so both end checks would already be true and
        // the events would fire too early.
        if (!_roundTimeWatch.IsRunning)
            return;

        if (IsRoundTimeEnd && !_roundTimeEndRaised)
        {
            _roundTimeEndRaised = true;
            OnRoundTimeEnd?.Invoke();
        }

        if (IsCountdownEnd && !_countdownEndRaised)
        {
            _countdownEndRaised = true;
            OnCountdownEnd?.Invoke();
        }
    }

    [UpdateHandler(1000)]
    public void Update()
    {
        if (_roundTimeWatch.IsRunning)
            Broadcast();
    }

    private void Broadcast()
    {
        if (Room.PeersAmount == 0)
            return;

        var now = TimeInfo.GlobalTimestamp;
        var timer = NetworkPool.GetOperation<TimerEvent>();
        // At time 50,000 with a length of 10,000 and 4,000 elapsed, the end is 56,000. An idle or
        // ended countdown sets no timestamp.
        if (_countdownWatch.IsRunning && !IsCountdownEnd)
            timer.CountdownEndTimestamp.Value = now + _countdownLength - _countdownWatch.ElapsedMilliseconds;
        if (_roundTimeWatch.IsRunning && !IsRoundTimeEnd)
            timer.BattleEndTimestamp.Value = now + _roundTime - RoundTimePassed;

        Room.Broadcast(timer);
    }
}
