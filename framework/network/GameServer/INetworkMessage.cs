namespace Vek.Network.GameServer;

/// <summary>A client's question to the server.</summary>
public interface INetworkRequest : INetworkOperation
{
    /// <summary>Ties the response to this request.</summary>
    byte TemporaryIdentifier { get; set; }

    /// <summary>Every required parameter is set.</summary>
    bool HasValidParams { get; }
}

/// <summary>The server's answer to the request of the same code and identifier.</summary>
public interface INetworkResponse : INetworkOperation
{
    byte TemporaryIdentifier { get; set; }

    /// <summary>The handler completes the response later; until it clears the mark the response is not sent.</summary>
    bool IsHeld { get; set; }

    /// <summary>One of <see cref="GameServer.ErrorCode"/>; setting it makes the response a refusal.</summary>
    byte ErrorCode { get; set; }
}

/// <summary>What the server tells without being asked.</summary>
public interface INetworkEvent : INetworkOperation;
