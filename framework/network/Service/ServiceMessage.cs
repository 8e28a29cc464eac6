using Vek.Network.TransmitProtocol;

namespace Vek.Network.Service;

/// <summary>Base class of service bus messages, which are not pooled.</summary>
public abstract class ServiceMessage : IServiceOperation
{
    private protected const int ConversationLifetime = 10_000;
    private protected const int EventLifetime = 60_000;

    private readonly ParamsCollection _params = new();

    private protected ServiceMessage(byte operationCode, IServiceChannel? channel)
    {
        OperationCode = operationCode;
        Channel = channel;
        _params.OwnerData = GetType().Name;
    }

    public abstract ServiceOperationType Type { get; }

    public abstract int ExpirationTimestamp { get; }

    public IServiceChannel? Channel { get; set; }

    public byte OperationCode { get; }

    private protected ParamsCollection Body => _params;

    /// <summary>Appends a parameter to the body. Not for readonly fields of the message class, which are added automatically.</summary>
    public void AddParam(BaseParam p) => _params.Add(p);

    public virtual void Serialize(IWriter writer) => _params.Write(writer);

    public virtual void Deserialize(IReader reader) => _params.Read(reader);
}

/// <summary>Base class of server-to-server requests. Declare parameters as readonly fields, in wire order.</summary>
/// <typeparam name="T">The request class itself.</typeparam>
public abstract class ServiceRequest<T> : ServiceMessage, IServiceRequest
    where T : ServiceRequest<T>, new()
{
    private readonly ByteParam _temporaryIdentifier = new(isOptional: true);
    private readonly StringParam _responseChannelName = new(isOptional: true);

    protected ServiceRequest(byte operationCode, IServiceChannel? channel)
        : base(operationCode, channel)
    {
        AddParam(_temporaryIdentifier);
        AddParam(_responseChannelName);
        DeclaredParams.AddTo(Body, this, typeof(ServiceRequest<T>));
    }

    public override ServiceOperationType Type => ServiceOperationType.Request;

    public override int ExpirationTimestamp => ConversationLifetime;

    public byte TemporaryIdentifier
    {
        get => _temporaryIdentifier.Value;
        set => _temporaryIdentifier.Value = value;
    }

    /// <summary>The channel to send the response to. Only its name is serialized.</summary>
    public IServiceChannel ResponseChannel
    {
        get => new PrivateChannel(_responseChannelName.Value);
        set => _responseChannelName.Value = value.Name;
    }

    public static T Create() => new();
}

/// <summary>Base class of server-to-server responses.</summary>
/// <typeparam name="T">The response class itself.</typeparam>
public abstract class ServiceResponse<T> : ServiceMessage, IServiceResponse
    where T : ServiceResponse<T>, new()
{
    private readonly ByteParam _temporaryIdentifier = new(isOptional: true);

    protected ServiceResponse(byte operationCode, IServiceChannel? channel)
        : base(operationCode, channel)
    {
        AddParam(_temporaryIdentifier);
        DeclaredParams.AddTo(Body, this, typeof(ServiceResponse<T>));
    }

    public override ServiceOperationType Type => ServiceOperationType.Response;

    public override int ExpirationTimestamp => ConversationLifetime;

    public byte TemporaryIdentifier
    {
        get => _temporaryIdentifier.Value;
        set => _temporaryIdentifier.Value = value;
    }

    public bool IsHolded { get; set; }

    public static T Create() => new();
}

/// <summary>Base class of server-to-server events.</summary>
/// <typeparam name="T">The event class itself.</typeparam>
public abstract class ServiceEvent<T> : ServiceMessage, IServiceEvent
    where T : ServiceEvent<T>, new()
{
    protected ServiceEvent(byte operationCode, IServiceChannel? channel)
        : base(operationCode, channel) => DeclaredParams.AddTo(Body, this, typeof(ServiceEvent<T>));

    public override ServiceOperationType Type => ServiceOperationType.Event;

    public override int ExpirationTimestamp => EventLifetime;

    public static T Create() => new();
}
