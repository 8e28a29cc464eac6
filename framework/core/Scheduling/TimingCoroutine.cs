using System.Collections;

namespace Vek.Core.Scheduling;

/// <summary>
/// A body that runs up to its next yield at every tick of any kind, or, when it yields an <see cref="IYieldInstruction"/>, as soon as
/// that has finished.
/// </summary>
public sealed class TimingCoroutine
{
    private IYieldInstruction? _lastYieldClass;

    public TimingCoroutine(IEnumerator? enumerator) => Enumerator = enumerator;

    public IEnumerator? Enumerator { get; }

    /// <summary>True once the body has ended or <see cref="Complete"/> was called.</summary>
    public bool IsCompleted { get; private set; }

    /// <summary>Ends the routine from outside; its body is never resumed.</summary>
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
