using Vek.Cloud.Lobby;

namespace Vek.Cloud.Master;

/// <summary>What a lobby or battle server tells about itself, every few seconds.</summary>
public sealed class ServerReport
{
    public int PortUdp { get; init; }

    public int PortTcp { get; init; }

    /// <summary>A lobby counts its players, a battle server its bots too.</summary>
    public int TotalOnline { get; init; }

    public int BotsOnline { get; init; }

    public int MaxOnline { get; init; }

    public int Version { get; init; }
}

/// <summary>The answer: who the server is from now on.</summary>
public sealed class ServerRegistration
{
    public int ServerId { get; init; }

    /// <summary>Where clients reach the server.</summary>
    public string Host { get; init; } = string.Empty;
}

/// <summary>A lobby server asks where it may send its players.</summary>
public sealed class BattleServerGetRequest
{
    public int LobbyServerId { get; init; }
}

public sealed class GameServerGetResponse
{
    public List<BattleServerReflection>? GameServers { get; init; }
}
