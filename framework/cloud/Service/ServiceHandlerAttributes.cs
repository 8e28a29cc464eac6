namespace Vek.Cloud.Service;

[AttributeUsage(AttributeTargets.Method)]
public abstract class ServiceHandlerAttribute(byte operationCode) : Attribute
{
    public byte OperationCode { get; } = operationCode;
}

/// <summary>
/// Marks the handler of one service request code. The method takes the <see cref="Vek.Network.Service.IServiceRequest"/> and returns the
/// response, or null if there is none.
/// </summary>
public sealed class ServiceRequestHandlerAttribute(byte operationCode) : ServiceHandlerAttribute(operationCode);

/// <summary>Marks the handler of one service event code. The method takes the <see cref="Vek.Network.Service.IServiceEvent"/>.</summary>
public sealed class ServiceEventHandlerAttribute(byte operationCode) : ServiceHandlerAttribute(operationCode);
