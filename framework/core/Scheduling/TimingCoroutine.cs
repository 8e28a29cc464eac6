using System.Collections;

namespace Vek.Core.Scheduling;

/// <summary>
/// A coroutine that resumes on every tick of any type or, if it yielded an <see cref="IYieldInstruction"/>, when that has finished.
/// </summary>
public sealed class TimingCoroutine
{
    private IYieldInstruction? _lastYieldClass;

    public TimingCoroutine(IEnumerator? enumerator) => Enumerator = enumerator;

    public IEnumerator? Enumerator { get; }

    /// <summary>True once the coroutine has ended or <see cref="Complete"/> was called.</summary>
    public bool IsCompleted { get; private set; }

    /// <summary>Ends the coroutine, so that it is never resumed.</summary>
    public void Complete() => IsCompleted = true;

    public void Update(TickType updateType)
    {
        if (Enumerator == null || IsCompleted)
            return;

        if (_lastYieldClass != null)
        {
            _lastYieldClass.Tick(updateType);
            if (!_lastYieldClass.IsFinished)
                return;
        }

        _lastYieldClass = null;
        if (Enumerator.MoveNext())
            _lastYieldClass = Enumerator.Current as IYieldInstruction;
        else
            IsCompleted = true;
    }
}
