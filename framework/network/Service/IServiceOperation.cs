using Vek.Network.TransmitProtocol;

namespace Vek.Network.Service;

public enum ServiceOperationType : byte
{
    Request = 0,
    Response = 1,
    Event = 2,
}

/// <summary>A message between server processes, addressed to a channel of the service bus.</summary>
public interface IServiceOperation
{
    ServiceOperationType Type { get; }

    /// <summary>The destination channel.</summary>
    IServiceChannel? Channel { get; set; }

    byte OperationCode { get; }

    /// <summary>The message's time to live on the bus, in milliseconds.</summary>
    int ExpirationTimestamp { get; }

    void Serialize(IWriter writer);

    void Deserialize(IReader reader);
}

public interface IServiceRequest : IServiceOperation
{
    byte TemporaryIdentifier { get; set; }

    /// <summary>The channel to send the response to.</summary>
    IServiceChannel ResponseChannel { get; set; }
}

public interface IServiceResponse : IServiceOperation
{
    byte TemporaryIdentifier { get; set; }

    /// <summary>True if the handler completes the response later.</summary>
    bool IsHolded { get; set; }
}

public interface IServiceEvent : IServiceOperation;
