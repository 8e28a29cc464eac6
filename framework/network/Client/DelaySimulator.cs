using Vek.Core.Logging;
using Vek.Core.Scheduling;
using Vek.Core.Time;

namespace Vek.Network.Client;

/// <summary>Holds operations back, as a slow network would, and lets them go in the order in which they came.</summary>
public sealed class DelaySimulator
{
    private readonly Queue<(TimeSpan DueAt, Action Operation)> _operations = new();
    private TimeSpan _lastUpdate = Clock.Elapsed;

    public DelaySimulator() => _ = new TimingFixedUpdate(OnFixedUpdate);

    /// <summary>Runs the callback after the delay in seconds, at the nearest fixed step.</summary>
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
