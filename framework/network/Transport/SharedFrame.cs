using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Transport;

/// <summary>
/// The frame of an operation that is being sent to several peers, so that it is serialized only once. Reusable after
/// <see cref="Clear"/>. Not thread-safe.
/// </summary>
public sealed class SharedFrame
{
    private readonly BinaryCacheWriter _writer = new(NetworkConfig.MessageMaxSize);

    /// <summary>Removes the frame. Call it before the first peer gets the next operation.</summary>
    public void Clear() => _writer.Reset();

    /// <summary>Appends the frame with a peer's own counter. Returns false if it doesn't fit.</summary>
    internal bool TryWrite(BinaryCacheWriter writer, INetworkOperation operation, short counter)
    {
        if (_writer.Position == 0 && !NetworkOperationFactory.TrySerialize(_writer, operation, counter))
            return false;

        return NetworkOperationFactory.TryCopy(writer, _writer.Written, counter);
    }
}
