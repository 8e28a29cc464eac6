namespace Vek.Core.Scheduling;

/// <summary>A condition that a coroutine yields in order to suspend until it is met.</summary>
public interface IYieldInstruction
{
    /// <summary>Called on every tick while a coroutine is waiting on this instruction.</summary>
    void Tick(TickType tickType);

    bool IsFinished { get; }
}
