using Newtonsoft.Json;

namespace Vek.Cloud.Lobby;

/// <summary>ID and address of a battle server. Equality compares only the ID assigned by the master server.</summary>
public sealed class BattleServerIdentifier(int identifier, string ip, int portUdp, int portTcp) : IEquatable<BattleServerIdentifier>
{
    public int Identifier => identifier;

    public string Ip => ip;

    public int PortUdp => portUdp;

    public int PortTcp => portTcp;

    public static bool operator ==(BattleServerIdentifier? a, BattleServerIdentifier? b) => Equals(a, b);

    public static bool operator !=(BattleServerIdentifier? a, BattleServerIdentifier? b) => !Equals(a, b);

    public bool Equals(BattleServerIdentifier? other) => other is not null && other.Identifier == identifier;

    public override bool Equals(object? obj) => Equals(obj as BattleServerIdentifier);

    public override int GetHashCode() => identifier;

    public override string ToString() => $"{ip}:({portUdp}|{portTcp})";
}

/// <summary>A battle server as the master server lists it.</summary>
public sealed class BattleServerReflection
{
    [JsonProperty("battle_server_id")]
    public int BattleServerId { get; set; }

    [JsonProperty("ip")]
    public string Ip { get; set; } = string.Empty;

    [JsonProperty("port_udp")]
    public int PortUdp { get; set; }

    [JsonProperty("port_tcp")]
    public int PortTcp { get; set; }

    /// <summary>The number of players and bots.</summary>
    [JsonProperty("total_online")]
    public int TotalOnline { get; set; }

    [JsonProperty("bots_online")]
    public int BotsOnline { get; set; }

    /// <summary>The server's capacity, or 0 for unlimited.</summary>
    [JsonProperty("max_online")]
    public int MaxOnline { get; set; }

    /// <summary>1 if the server accepts players.</summary>
    [JsonProperty("available")]
    public int Available { get; set; }

    public override string ToString() => $"{Ip}:({PortUdp}|{PortTcp})";
}
