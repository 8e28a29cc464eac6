using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Transport;

/// <summary>
/// Batches a peer's outgoing operations into datagrams. Deferred operations wait for the next non-deferred one, and the batch is sent with
/// the strongest delivery guarantees among them. Not thread-safe.
/// </summary>
public sealed class OperationBatch
{
    private readonly BinaryCacheWriter _writer = new(NetworkConfig.MessageMaxSize);
    private readonly SendDatagram _send;
    private short _lastCounter;
    private bool _isReliable;
    private bool _isOrdered;

    public OperationBatch(SendDatagram send) => _send = send;

    /// <summary>Sends one datagram. The data is valid only during the call.</summary>
    public delegate void SendDatagram(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered);

    /// <summary>When set, encrypts each datagram as a whole.</summary>
    public IEncryptor? Encryptor { get; set; }

    /// <summary>
    /// Appends an operation with the next sequence number, and flushes unless it is deferred. Returns false if it is too large for a
    /// datagram. Doesn't modify the operation, which other peers may be sending too.
    /// </summary>
    /// <param name="operation">The operation to send.</param>
    /// <param name="frame">Holds the operation's frame for the other peers that get it, or null.</param>
    public bool Send(INetworkOperation operation, SharedFrame? frame = null)
    {
        _lastCounter = _lastCounter == short.MaxValue ? (short)1 : (short)(_lastCounter + 1);
        if (frame?.TryWrite(_writer, operation, _lastCounter) != true && !TryWrite(operation))
            return false;

        _isReliable |= operation.IsReliable;
        _isOrdered |= operation.IsOrdered;
        if (!operation.IsDeferred)
            Flush();

        return true;
    }

    // If deferred operations have used up the space, flush them and retry.
    private bool TryWrite(INetworkOperation operation)
    {
        if (NetworkOperationFactory.TrySerialize(_writer, operation, _lastCounter))
            return true;

        if (_writer.Position > 0)
            Flush();

        return NetworkOperationFactory.Serialize(_writer, operation, _lastCounter);
    }

    private void Flush()
    {
        var data = _writer.Written;
        var (isReliable, isOrdered) = (_isReliable, _isOrdered);
        _writer.Reset(); // the bytes stay until the next write
        _isReliable = false;
        _isOrdered = false;
        _send(Encryptor == null ? data : Encryptor.EncryptDatagram(data), isReliable, isOrdered);
    }
}
