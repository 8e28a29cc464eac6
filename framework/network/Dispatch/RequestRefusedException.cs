namespace Vek.Network.Dispatch;

/// <summary>Thrown by a request handler when the client is at fault. It is logged without a stack trace.</summary>
public sealed class RequestRefusedException(string message) : InvalidOperationException(message);
