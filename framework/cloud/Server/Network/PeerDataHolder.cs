using Vek.Core.Logging;
using Vek.Network.Server;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Keeps a peer's data while the connection lives or a handler works with it. Each piece of data is disposed exactly once, however late it
/// comes.
/// </summary>
internal sealed class PeerDataHolder
{
    private readonly Lock _lock = new();
    private IPeerData? _value;
    private int _holders = 1; // the connection
    private bool _isCleared;

    public IPeerData? Value
    {
        get => Volatile.Read(ref _value);
        set
        {
            lock (_lock)
            {
                if (!_isCleared)
                {
                    _value = value;
                    return;
                }
            }

            Dispose(value);
        }
    }

    public void Retain() => Interlocked.Increment(ref _holders);

    /// <summary>True when nobody holds the data any more.</summary>
    public bool Release() => Interlocked.Decrement(ref _holders) == 0;

    /// <summary>Disposes the data. False when that was done before.</summary>
    public bool Clear()
    {
        IPeerData? value;
        lock (_lock)
        {
            if (_isCleared)
                return false;

            _isCleared = true;
            value = _value;
            _value = null;
        }

        Dispose(value);
        return true;
    }

    // Saving may fail; the peer ends all the same.
    private static void Dispose(IPeerData? value)
    {
        try
        {
            value?.Dispose();
        }
        catch (Exception failure)
        {
            Log.Error(failure);
        }
    }
}
