namespace Vek.Core.Scheduling;

/// <summary>What a resumable routine yields to stay parked until something has happened.</summary>
public interface IYieldInstruction
{
    /// <summary>Told of every tick while a routine is parked on it.</summary>
    void Tick(TickType tickType);

    bool IsFinished { get; }
}
