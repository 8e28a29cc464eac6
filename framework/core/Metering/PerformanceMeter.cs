using Vek.Core.Logging;
using Vek.Core.Threading;

namespace Vek.Core.Metering;

/// <summary>
/// Profiles sections of server code and logs a report at a fixed interval. Disabled until configured. Call <see cref="Register{T}"/> before
/// a section and <see cref="PerformancePoint.Done"/> after it.
/// </summary>
public static class PerformanceMeter
{
    private static readonly Lock Configuring = new();
    private static readonly Lock Sync = new();
    private static readonly AutoResetEvent SwitchedOff = new(false);
    private static volatile bool _enabled;
    private static volatile int _frameSize;
    private static volatile Enum[] _mask = [];
    private static List<PerformancePoint> _pendingPoints = [];
    private static VekThread? _thread;

    public static bool Enabled => _enabled;

    /// <summary>Milliseconds between two reports.</summary>
    public static int FrameSize => _frameSize;

    /// <summary>Starts or stops the meter. A frame size of 0 disables it; an empty mask measures all types.</summary>
    public static void Configurate(bool enabled, int frameSize, IEnumerable<Enum>? mask = null)
    {
        lock (Configuring)
        {
            Log.Info($"performance meter :: configured, enabled = {enabled}, frame size = {frameSize}");
            _mask = mask?.ToArray() ?? [];
            _frameSize = frameSize;
            _enabled = enabled && frameSize != 0;
            if (_enabled && _thread == null)
            {
                SwitchedOff.Reset();
                _thread = new VekThread(WorkCycle) { Name = "performance meter" };
                _thread.Start();
            }
            else if (!_enabled && _thread != null)
            {
                SwitchedOff.Set();
                _thread.Join();
                _thread = null;
            }
        }
    }

    public static bool IsAvailable(Enum type) => _mask.Length == 0 || _mask.Contains(type);

    /// <summary>Starts a measurement. Returns null if the meter is disabled or the type is filtered out.</summary>
    public static PerformancePoint? Register<T>(T type, string? data = null)
        where T : struct, Enum
    {
        if (!_enabled || !IsAvailable(type))
            return null;

        var point = new PerformancePoint(type, data);
        lock (Sync)
            _pendingPoints.Add(point);

        return point;
    }

    private static void WorkCycle()
    {
        Log.Info("performance meter :: frame thread started");
        while (_enabled && !VekThread.IsAborting)
        {
            ProcessFrame();
            SwitchedOff.WaitOne(_frameSize);
        }
    }

    private static void ProcessFrame()
    {
        List<PerformancePoint> points;
        lock (Sync)
        {
            points = _pendingPoints;
            _pendingPoints = [];
        }

        var frame = new PerformanceFrame();
        var unfinished = new List<PerformancePoint>();
        foreach (var point in points)
        {
            if (point.IsDone || point.IsFailed)
                frame.Add(point);
            else
                unfinished.Add(point);
        }

        frame.Print();
        lock (Sync)
            _pendingPoints.AddRange(unfinished);
    }
}
