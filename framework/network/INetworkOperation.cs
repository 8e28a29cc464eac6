using Vek.Core.Pools;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>The kind of an operation, stored in three bits of every frame.</summary>
public enum NetworkOperationType : byte
{
    Request = 0,
    Response = 1,
    Event = 2,
    Ping = 3,
    Encryption = 4,
    Handshake = 5,
}

/// <summary>Anything sent between client and server: a message or a connection control operation.</summary>
public interface INetworkOperation : IPoolCounter, IPoolElement
{
    NetworkOperationType Type { get; }

    /// <summary>Identifies the message class within its <see cref="Type"/>.</summary>
    byte OperationCode { get; }

    /// <summary>The sequence number assigned by the sending peer.</summary>
    short OperationCounter { get; set; }

    bool IsReliable { get; }

    bool IsOrdered { get; }

    /// <summary>When true, the operation is batched until the next non-deferred one is sent.</summary>
    bool IsDeferred { get; }

    /// <summary>Clears all values for reuse.</summary>
    void Cleanup();

    /// <summary>Writes the body. The frame header is written by the factory.</summary>
    void Serialize(IWriter writer);

    void Deserialize(IReader reader);
}
