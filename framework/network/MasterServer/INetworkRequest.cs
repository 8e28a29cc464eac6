namespace Vek.Network.MasterServer;

public enum RequestType
{
    POST = 0,
    GET = 1,
}

/// <summary>What a <see cref="NetworkClient"/> sends, and where.</summary>
public interface INetworkRequest
{
    RequestType RequestType { get; }

    string Url { get; }

    /// <summary>Encrypts what is posted and decrypts the answer; empty for none of its own.</summary>
    string? EncryptionKey { get; }

    /// <summary>Sent as JSON by a POST.</summary>
    object? PostData { get; }
}
