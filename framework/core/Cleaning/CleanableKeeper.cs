using Vek.Core.Logging;

namespace Vek.Core.Cleaning;

/// <summary>Collects what must be undone at the end of a phase and undoes it with one call, in the order of adding.</summary>
public sealed class CleanableKeeper : ICleanable
{
    private readonly List<ICleanable> _cleanables = [];
    private readonly SynchronizationContext? _ownerContext = SynchronizationContext.Current;

    /// <summary>
    /// Owners call <see cref="Cleanup"/> themselves. A keeper that was forgotten still undoes everything, on the thread that made it
    /// when that thread takes posted work: what it cleans does not expect the finaliser's.
    /// </summary>
    ~CleanableKeeper()
    {
        if (_cleanables.Count == 0)
            return;

        if (_ownerContext != null)
            _ownerContext.Post(_ => CleanupForgotten(), null);
        else
            CleanupForgotten();
    }

    public void Add(ICleanable cleanable) => _cleanables.Add(cleanable);

    /// <summary>Takes out every entry that is this very object.</summary>
    public void Remove(ICleanable cleanable) => _cleanables.RemoveAll(entry => ReferenceEquals(entry, cleanable));

    /// <summary>Cleans what is in the list now, then empties it; what a clean-up adds meanwhile is dropped uncalled.</summary>
    public void Cleanup()
    {
        foreach (var cleanable in _cleanables.ToArray())
            cleanable.Cleanup();

        _cleanables.Clear();
    }

    private void CleanupForgotten()
    {
        try
        {
            Cleanup();
        }
        catch (Exception failure)
        {
            Log.Error("clean-up of a forgotten keeper failed");
            Log.Error(failure);
        }
    }
}
