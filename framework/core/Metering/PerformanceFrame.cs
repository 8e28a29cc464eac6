using Vek.Core.Logging;

namespace Vek.Core.Metering;

/// <summary>Aggregates and logs the measurements that finished during one reporting interval.</summary>
internal sealed class PerformanceFrame
{
    private static readonly string HeadRule = new('#', 75);
    private static readonly string EndRule = new('#', 100);
    private static int _frameCounter;

    private readonly Dictionary<string, Accumulation> _data = [];

    public int FrameId { get; } = Interlocked.Increment(ref _frameCounter);

    public void Add(PerformancePoint point)
    {
        if (!_data.TryGetValue(point.Key, out var sum))
            _data.Add(point.Key, sum = new Accumulation(point.Enum));

        sum.Add(point);
    }

    public void Print()
    {
        Log.Performance($"performance meter :: frame index = {FrameId} accumulation info {HeadRule}");
        foreach (var (key, sum) in _data.OrderBy(entry => Convert.ToInt64(entry.Value.Enum)))
            Log.Performance($"performance meter :: {key} : {sum}");

        Log.Performance("performance meter :: frame end " + EndRule);
    }

    private sealed class Accumulation(Enum type)
    {
        private int _doneCount;
        private int _failedCount;
        private long _totalTime; // all in microseconds
        private long _maxTime;
        private long _minTime = long.MaxValue;

        public Enum Enum { get; } = type;

        public void Add(PerformancePoint point)
        {
            if (point.IsFailed)
                _failedCount++;
            else
                _doneCount++;

            var time = point.MicroTime;
            _totalTime += time;
            _maxTime = Math.Max(_maxTime, time);
            _minTime = Math.Min(_minTime, time);
        }

        public override string ToString()
        {
            var calls = _doneCount + _failedCount;
            var total = _totalTime / 1000f;
            return $"calls = {calls}; total = {total}ms; min = {_minTime / 1000f}ms; max = {_maxTime / 1000f}ms; "
                + $"avg = {total / calls}ms; fails = {_failedCount}";
        }
    }
}
