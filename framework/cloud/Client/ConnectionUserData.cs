using Vek.Core.Identifiers;

namespace Vek.Cloud.Client;

/// <summary>Player data that the master server may use to pick lobby servers.</summary>
public sealed class ConnectionUserData
{
    public static ConnectionUserData Default => new()
    {
        RegionType = RegionType.WesternEurope,
        LobbyHost = string.Empty,
        ContinentCode = string.Empty,
        CountryCode = string.Empty,
    };

    public RegionType RegionType { get; set; }

    /// <summary>The host of the lobby server that the player used last.</summary>
    public string? LobbyHost { get; set; }

    public string? ContinentCode { get; set; }

    public string? CountryCode { get; set; }
}
