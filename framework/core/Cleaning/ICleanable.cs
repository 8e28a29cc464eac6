namespace Vek.Core.Cleaning;

/// <summary>Something to undo at the end of a phase: a subscription, a timing handle, a pool.</summary>
public interface ICleanable
{
    void Cleanup();
}

/// <summary>Makes any action something to clean up.</summary>
public sealed class Cleaner(Action onCleanup) : ICleanable
{
    public void Cleanup() => onCleanup();
}
