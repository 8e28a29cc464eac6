namespace Vek.Network.Server;

/// <summary>
/// Marks the method that answers the requests of one code: it takes the request and the peer and returns the response, or nothing when
/// there is none or when it was sent already.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RequestHandlerAttribute(byte operationCode) : Attribute
{
    public byte OperationCode { get; } = operationCode;
}
