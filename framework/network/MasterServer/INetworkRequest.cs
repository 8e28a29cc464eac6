using Vek.Network.Unplaced;

namespace Vek.Network.MasterServer;

public enum RequestType
{
    POST = 0,
    GET = 1,
}

/// <summary>A web request for a <see cref="NetworkClient"/>.</summary>
public interface INetworkRequest
{
    RequestType RequestType { get; }

    string Url { get; }

    /// <summary>Key for encrypting the POST data and decrypting the response. Null or empty reuses the previous request's key.</summary>
    string? EncryptionKey { get; }

    /// <summary>The POST body, serialized as JSON.</summary>
    object? PostData { get; }
}
