namespace Vek.Network.GameServer;

/// <summary>A request from a client to the server.</summary>
public interface INetworkRequest : INetworkOperation
{
    /// <summary>The ID that matches a response to this request.</summary>
    byte TemporaryIdentifier { get; set; }

    /// <summary>The maximum size in bytes. The server refuses a longer request without reading it.</summary>
    int MaxLength { get; }

    /// <summary>True if all required parameters are set.</summary>
    bool HasValidParams { get; }
}

/// <summary>The server's response to the request with the same operation code and ID.</summary>
public interface INetworkResponse : INetworkOperation
{
    byte TemporaryIdentifier { get; set; }

    /// <summary>Defers sending until the handler has completed the response and cleared this flag.</summary>
    bool IsHeld { get; set; }

    /// <summary>One of <see cref="GameServer.ErrorCode"/>. Set it to reject the request.</summary>
    byte ErrorCode { get; set; }
}

/// <summary>A message that the server pushes without a request.</summary>
public interface INetworkEvent : INetworkOperation;
