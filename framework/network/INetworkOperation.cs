using Vek.Core.Pools;
using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>The kind of an operation, three bits of every frame.</summary>
public enum NetworkOperationType : byte
{
    Request = 0,
    Response = 1,
    Event = 2,
    Ping = 3,
    Encryption = 4,
    Handshake = 5,
}

/// <summary>Everything that travels between client and server: a message or a control operation of the connection.</summary>
public interface INetworkOperation : IPoolCounter, IPoolElement
{
    NetworkOperationType Type { get; }

    /// <summary>Names the message within its kind.</summary>
    byte OperationCode { get; }

    /// <summary>The running number that the sending peer stamps.</summary>
    short OperationCounter { get; set; }

    bool IsReliable { get; }

    bool IsOrdered { get; }

    /// <summary>Waits in the batch for the next operation that is not deferred.</summary>
    bool IsDeferred { get; }

    /// <summary>Forgets all values, ready for the next use.</summary>
    void Cleanup();

    /// <summary>Writes the body; the frame around it is the registry's.</summary>
    void Serialize(IWriter writer);

    void Deserialize(IReader reader);
}
