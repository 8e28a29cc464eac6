namespace Vek.Core.Cleaning;

/// <summary>A resource that needs explicit cleanup, such as a subscription, a timing handle or a pool.</summary>
public interface ICleanable
{
    void Cleanup();
}

/// <summary>Wraps a delegate as an <see cref="ICleanable"/>.</summary>
public sealed class Cleaner(Action onCleanup) : ICleanable
{
    public void Cleanup() => onCleanup();
}
