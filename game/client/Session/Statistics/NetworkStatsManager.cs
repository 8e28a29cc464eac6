using Grimtread.Client.Session.Scenes;
using Grimtread.Model.Messages;
using Vek.Core.Events;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Client;
using Vek.Simulation.Messages;
using Vek.Toolkit.Diagnostics;

namespace Grimtread.Client.Session.Statistics;

/// <summary>
/// The delay of the world updates and the round-trip time in the current battle, in milliseconds. The suffixes 50, 5 and 1 name the
/// value that the worst 50, 5 and 1 percent of the last 100 samples reach.
/// </summary>
public sealed class NetworkStatsManager : BaseManager<NetworkStatsManager>, INetworkStatistics
{
    private readonly Samples _delay = new();
    private readonly Samples _rtt = new();

    public NetworkStatsManager()
    {
        _ = new NetworkEventObserver<GameInfoEvent>(e => _delay.Add(TimeInfo.GlobalTimestamp - e.Timestamp.Value));
        _ = new NetworkEventObserver<BattleStartEvent>(_ => Clear());
        _ = new NetworkEventObserver<BattleFinishEvent>(_ => Clear());
        _ = new EventObserver<SceneContextEvent>(OnSceneContextEvent);
    }

    public long DelayCurrent => _delay.Current;

    public long Delay50 => _delay.Percentile(50);

    public long Delay5 => _delay.Percentile(95);

    public long Delay1 => _delay.Percentile(99);

    public long RttCurrent => _rtt.Current;

    public long Rtt50 => _rtt.Percentile(50);

    public long Rtt5 => _rtt.Percentile(95);

    public long Rtt1 => _rtt.Percentile(99);

    /// <summary>Takes a sample of the main connection's round-trip time.</summary>
    public void UpdateRtt() => UpdateRtt(NetworkEngine.Instance.Rtt);

    public void UpdateRtt(long rtt) => _rtt.Add(rtt);

    public void Clear()
    {
        _delay.Clear();
        _rtt.Clear();
    }

    private void OnSceneContextEvent(SceneContextEvent e) => Clear();

    /// <summary>A ring of the newest samples. They arrive with every world update and are sorted only when a percentile is read.</summary>
    private sealed class Samples
    {
        private const int MaxSamplesCount = 100;

        private readonly long[] _ring = new long[MaxSamplesCount];
        private long _added;

        public long Current => _added == 0 ? 0 : _ring[(_added - 1) % MaxSamplesCount];

        public void Add(long sample) => _ring[_added++ % MaxSamplesCount] = sample;

        public void Clear() => _added = 0;

        public long Percentile(int percent)
        {
            var count = (int)Math.Min(_added, MaxSamplesCount);
            if (count == 0)
                return 0;

            Span<long> sorted = stackalloc long[count];
            _ring.AsSpan(0, count).CopyTo(sorted);
            sorted.Sort();
            return sorted[count * percent / 100];
        }
    }
}
