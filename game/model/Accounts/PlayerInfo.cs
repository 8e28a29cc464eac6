/*
 * Turns a server response into a read-only snapshot of a player's statistics. The constructor
 * parameter is used only by the property initializers, so the values are read once during
 * construction and the response itself isn't kept.
 */
using Grimtread.Model.Messages;

namespace Grimtread.Model.Accounts;

/// <summary>A player's public statistics.</summary>
public sealed class PlayerInfo(PlayerInfoResponse response)
{
    /// <summary>
    /// The initializers dereference the response, so a null response makes the constructor throw.
    /// </summary>
    public string Name { get; } = response.Name.Value;

    public int CurrentTotalTrophies { get; } = response.CurrentTotalTrophies.Value;

    public int MaxTotalTrophies { get; } = response.MaxTotalTrophies.Value;

    public int TotalWins { get; } = response.TotalWins.Value;

    public int TotalWinsTeamMode { get; } = response.TotalWinsTeamMode.Value;

    public int TotalPlayedTeamMode { get; } = response.TotalPlayedTeamMode.Value;

    public int TotalKills { get; } = response.TotalKills.Value;

    public int TotalDeaths { get; } = response.TotalDeaths.Value;

    public int TotalAssists { get; } = response.TotalAssists.Value;

    public int TotalVehicles { get; } = response.TotalVehicles.Value;

    public int TotalBestPlayer { get; } = response.TotalBestPlayer.Value;
}
