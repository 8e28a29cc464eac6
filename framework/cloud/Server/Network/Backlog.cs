using System.Collections.Concurrent;

namespace Vek.Cloud.Server.Network;

/// <summary>Counts what a client has sent and the server hasn't handled yet. Thread-safe.</summary>
internal sealed class Backlog
{
    /// <summary>The maximum number of waiting datagrams and requests.</summary>
    public const int MaxCount = 2000;

    /// <summary>The maximum bytes that wait: several times what a busy client sends while its context hangs.</summary>
    public const int MaxBytes = 512 * 1024;

    /// <summary>The limit before the client has authenticated. In memory, a request can take 15 times its size.</summary>
    public const int MaxBytesOfStranger = 4 * 1024;

    private readonly ConcurrentQueue<int> _requests = new(); // their sizes; only the sum matters, so the order may differ
    private int _count;
    private int _bytes;

    public void AddDatagram(int bytes) => Add(1, bytes);

    public void RemoveDatagram(int bytes) => Add(-1, -bytes);

    public void AddRequest(int bytes)
    {
        _requests.Enqueue(bytes);
        Add(1, bytes);
    }

    public void RemoveRequest()
    {
        if (_requests.TryDequeue(out var bytes))
            Add(-1, -bytes);
    }

    public bool Exceeds(int maxBytes) => Volatile.Read(ref _count) > MaxCount || Volatile.Read(ref _bytes) > maxBytes;

    private void Add(int count, int bytes)
    {
        Interlocked.Add(ref _count, count);
        Interlocked.Add(ref _bytes, bytes);
    }
}
