using Vek.Core.Logging;
using Vek.Network.Server;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Keeps a peer's data alive while the connection is open or a handler is using it. The data is disposed exactly once, even if it is set
/// after cleanup.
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

    /// <summary>Releases a reference and returns true if it was the last.</summary>
    public bool Release() => Interlocked.Decrement(ref _holders) == 0;

    /// <summary>Disposes the data. Returns false if it was already disposed.</summary>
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

    // Disposing saves the data and may throw; the peer must still be cleaned up.
    private static void Dispose(IPeerData? value)
    {
        try
        {
            value?.Dispose();
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }
}
