using Vek.Core.Logging;
using Vek.Core.Threading;

namespace Vek.Core.Scheduling;

/// <summary>
/// An <see cref="IThreadPool"/> without threads: work queued from any thread runs in order on the client's next update. Used by servers
/// that run inside the client process.
/// </summary>
public sealed class TimingThreadPool : IThreadPool
{
    private const int Capacity = 1024;

    private readonly Lock _sync = new();
    private readonly string _name;

    private Action?[] _queue = new Action?[Capacity];
    private Action?[] _pass = new Action?[Capacity];
    private int _queueIndex;
    private volatile TimingUpdate? _timingUpdate;

    public TimingThreadPool(string name)
    {
        _name = name;
        _timingUpdate = new TimingUpdate(RunPass, instantStart: true);
    }

    public event Action<IThreadPool>? OnDispose;

    /// <summary>Queues work for the next update; a stopped pool discards it. The index is ignored.</summary>
    public void AddOperation(int index, Action operation)
    {
        if (_timingUpdate == null)
            return;

        lock (_sync)
        {
            if (_queueIndex < Capacity - 1)
            {
                _queue[_queueIndex++] = operation;
                return;
            }
        }

        Log.Error("timing thread pool :: operations overflow");
    }

    public void Stop()
    {
        if (_timingUpdate == null)
            return;

        _timingUpdate.Stop();
        _timingUpdate = null;
        OnDispose?.Invoke(this);
    }

    public override string ToString() => _name;

    private void RunPass(int deltaTimeInMs)
    {
        int count;
        lock (_sync)
        {
            (_queue, _pass) = (_pass, _queue);
            count = _queueIndex;
            _queueIndex = 0;
        }

        for (var i = 0; i < count; i++)
        {
            var operation = _pass[i]!;
            _pass[i] = null;
            if (_timingUpdate == null)
                continue; // stopped since it was queued

            try
            {
                operation();
            }
            catch (Exception exception)
            {
                // The remaining operations are unrelated and must still run.
                Log.Error(exception);
            }
        }
    }
}
