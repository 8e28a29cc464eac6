using Vek.Core.Logging;

namespace Vek.Core.Cleaning;

/// <summary>Collects <see cref="ICleanable"/> objects and cleans them all up with one call, in insertion order.</summary>
public sealed class CleanableKeeper : ICleanable
{
    private readonly List<ICleanable> _cleanables = [];
    private readonly SynchronizationContext? _ownerContext = SynchronizationContext.Current;

    /// <summary>
    /// Fallback for an owner that didn't call <see cref="Cleanup"/>. Posts the cleanup to the creating thread's synchronization context, if
    /// it had one, because the entries don't expect to run on the finalizer thread.
    /// </summary>
    ~CleanableKeeper()
    {
        if (_cleanables.Count == 0)
            return;

        if (_ownerContext != null)
            _ownerContext.Post(_ => CleanupFromFinalizer(), null);
        else
            CleanupFromFinalizer();
    }

    public void Add(ICleanable cleanable) => _cleanables.Add(cleanable);

    /// <summary>Removes all occurrences of the object, compared by reference.</summary>
    public void Remove(ICleanable cleanable) => _cleanables.RemoveAll(entry => ReferenceEquals(entry, cleanable));

    /// <summary>Cleans up all entries and clears the list. Entries added during the call are dropped without cleanup.</summary>
    public void Cleanup()
    {
        foreach (var cleanable in _cleanables.ToArray())
            cleanable.Cleanup();

        _cleanables.Clear();
    }

    private void CleanupFromFinalizer()
    {
        try
        {
            Cleanup();
        }
        catch (Exception exception)
        {
            Log.Error("cleanable keeper :: cleanup from the finalizer failed");
            Log.Error(exception);
        }
    }
}
