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

    /// <summary>Where the message is sent to.</summary>
    IServiceChannel? Channel { get; set; }

    byte OperationCode { get; }

    /// <summary>How many milliseconds the bus keeps the message.</summary>
    int ExpirationTimestamp { get; }

    void Serialize(IWriter writer);

    void Deserialize(IReader reader);
}

public interface IServiceRequest : IServiceOperation
{
    byte TemporaryIdentifier { get; set; }

    /// <summary>Where the response is to be sent to.</summary>
    IServiceChannel ResponseChannel { get; set; }
}

public interface IServiceResponse : IServiceOperation
{
    byte TemporaryIdentifier { get; set; }

    /// <summary>The handler completes the response later.</summary>
    bool IsHolded { get; set; }
}

public interface IServiceEvent : IServiceOperation;
