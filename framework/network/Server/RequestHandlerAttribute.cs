namespace Vek.Network.Server;

/// <summary>
/// Marks the handler of one request code. The method takes the request and the peer, and returns the response, or null if there is none or
/// it was already sent.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class RequestHandlerAttribute(byte operationCode) : Attribute
{
    public byte OperationCode { get; } = operationCode;

    /// <summary>
    /// Counts the request against the peer's rate limit. For requests that use something that all peers share, such as the service bus.
    /// </summary>
    public bool IsRateLimited { get; init; }
}
