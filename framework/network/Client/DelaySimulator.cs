using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Time;

namespace Vek.Network.Client;

/// <summary>Simulates network latency by delaying operations, preserving their order.</summary>
public sealed class DelaySimulator
{
    private readonly Queue<(TimeSpan DueAt, Action Operation)> _operations = new();
    private TimeSpan _lastUpdate = Clock.Elapsed;

    public DelaySimulator() => _ = new TimingFixedUpdate(OnFixedUpdate);

    /// <summary>Runs a callback after <paramref name="delay"/> seconds, on the nearest fixed update.</summary>
    public void AddOperation(Action callback, float delay) => _operations.Enqueue((Clock.Elapsed + TimeSpan.FromSeconds(delay), callback));

    private void OnFixedUpdate(int deltaTimeInMs)
    {
        var now = Clock.Elapsed;
        var halfStep = (now - _lastUpdate) / 2;
        _lastUpdate = now;
        while (_operations.TryPeek(out var next) && next.DueAt <= now + halfStep)
        {
            _operations.Dequeue();
            try
            {
                next.Operation();
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }
        }
    }
}
