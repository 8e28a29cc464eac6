using Vek.Network.Encryption;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Transport;

/// <summary>
/// What a peer sends, one datagram at a time: deferred operations wait here for the next one that is not, and all leave together with
/// the strongest delivery wishes among them. One thread at a time.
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

    /// <summary>Encrypts every datagram as a whole from the moment it is set.</summary>
    public IEncryptor? Encryptor { get; set; }

    /// <summary>
    /// Counts, frames and, unless it is deferred, sends the operation. False when it is larger than a datagram can be. The operation itself
    /// stays as it is: other peers may be sending it too.
    /// </summary>
    public bool Send(INetworkOperation operation)
    {
        _lastCounter = _lastCounter == short.MaxValue ? (short)1 : (short)(_lastCounter + 1);
        if (!TryWrite(operation))
            return false;

        _isReliable |= operation.IsReliable;
        _isOrdered |= operation.IsOrdered;
        if (!operation.IsDeferred)
            Flush();

        return true;
    }

    // Deferred operations that have taken the room go first.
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
