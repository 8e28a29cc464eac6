using System.Collections;
using Vek.Core.Logging;

namespace Vek.Core.Scheduling;

/// <summary>The scheduler's running coroutines. Finished ones are swap-removed, so stepping doesn't allocate.</summary>
internal sealed class ActiveRoutines
{
    private readonly List<TimingCoroutine> _active = [];
    private readonly List<TimingCoroutine> _toRemove = [];

    public TimingCoroutine Start(IEnumerator enumerator)
    {
        var routine = new TimingCoroutine(enumerator);
        _active.Add(routine);
        return routine;
    }

    public void Stop(TimingCoroutine? routine)
    {
        if (routine != null)
            _toRemove.Add(routine);
    }

    public void Step(TickType tickType)
    {
        foreach (var routine in _toRemove)
            _active.Remove(routine);

        _toRemove.Clear();
        var count = _active.Count; // coroutines started in this pass wait for the next, unless swapped into a freed slot
        for (var i = 0; i < count;)
        {
            if (_active[i].IsCompleted)
            {
                _active[i] = _active[^1];
                _active.RemoveAt(_active.Count - 1);
                count--;
                continue;
            }

            try
            {
                _active[i].Update(tickType);
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }

            i++;
        }
    }
}
