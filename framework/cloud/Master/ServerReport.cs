using Vek.Cloud.Lobby;

namespace Vek.Cloud.Master;

/// <summary>The status that a lobby or battle server reports every few seconds.</summary>
public sealed class ServerReport
{
    public int PortUdp { get; init; }

    public int PortTcp { get; init; }

    /// <summary>The number of players. Battle servers include bots.</summary>
    public int TotalOnline { get; init; }

    public int BotsOnline { get; init; }

    public int MaxOnline { get; init; }

    public int Version { get; init; }
}

/// <summary>The master server's response to a <see cref="ServerReport"/>: the server's assigned identity.</summary>
public sealed class ServerRegistration
{
    public int ServerId { get; init; }

    /// <summary>The host at which clients reach the server.</summary>
    public string Host { get; init; } = string.Empty;
}

/// <summary>A lobby server's request for the battle server list.</summary>
public sealed class BattleServerGetRequest
{
    public int LobbyServerId { get; init; }
}

public sealed class GameServerGetResponse
{
    public List<BattleServerReflection>? GameServers { get; init; }
}
