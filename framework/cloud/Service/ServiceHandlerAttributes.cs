namespace Vek.Cloud.Service;

[AttributeUsage(AttributeTargets.Method)]
public abstract class ServiceHandlerAttribute(byte operationCode) : Attribute
{
    public byte OperationCode { get; } = operationCode;
}

/// <summary>
/// Marks the method that answers the service requests of one code: it takes the <see cref="Vek.Network.Service.IServiceRequest"/> and
/// returns the response, or nothing when there is none.
/// </summary>
public sealed class ServiceRequestHandlerAttribute(byte operationCode) : ServiceHandlerAttribute(operationCode);

/// <summary>Marks the method that takes the <see cref="Vek.Network.Service.IServiceEvent"/>s of one code.</summary>
public sealed class ServiceEventHandlerAttribute(byte operationCode) : ServiceHandlerAttribute(operationCode);
