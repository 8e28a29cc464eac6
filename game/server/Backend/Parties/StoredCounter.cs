using Grimtread.Server.Backend.Database;

namespace Grimtread.Server.Backend.Parties;

/// <summary>
/// A persistent counter that never repeats a number, even across restarts. It reserves numbers from the database in blocks.
/// </summary>
public sealed class StoredCounter(BackendStore store, string name)
{
    private const int BlockSize = 1000;

    private long _next;
    private long _end;

    public long Next()
    {
        if (_next == _end)
        {
            _next = store.ReserveNumbers(name, BlockSize);
            _end = _next + BlockSize;
        }

        return _next++;
    }
}
