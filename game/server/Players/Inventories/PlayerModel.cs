/*
 * Presents the player section of the save as inventory items and adds the claim checks for trophy
 * gold and league rewards. Items made with ClientItem hold choices that the client may change,
 * while leagues, trophies and claims change only on the server. Enum choices travel as int and are
 * cast on the way in and out of the save. Claims are kept in two forms: a bit mask for trophy
 * levels and a list of ids for league rewards.
 */
using Grimtread.Model;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Players;
using Code = Grimtread.Model.Accounts.InventoryCode.UserData;

namespace Grimtread.Server.Players.Inventories;

/// <summary>The player's choices, leagues and trophies as inventory items.</summary>
public sealed class PlayerModel(Inventory inventory, SaveModel.Player saved)
{
    public InventoryItem<int> CurrentVehicle { get; } = inventory.ClientItem(
        Code.CurrentVehicle, () => (int)saved.CurrentVehicle, value => saved.CurrentVehicle = (VehicleConfig.Identifier)value);

    /// <summary>
    /// The client can set this to a vehicle without a slot. GameInventory.Validate detects that and
    /// selects the vehicle of the first slot instead.
    /// </summary>
    public InventoryItem<int> SelectedVehicle { get; } = inventory.ClientItem(
        Code.SelectedVehicle, () => (int)saved.SelectedVehicle, value => saved.SelectedVehicle = (VehicleConfig.Identifier)value);

    public InventoryItem<int> CurrentGameMode { get; } =
        inventory.ClientItem(Code.CurrentGameMode, () => (int)saved.LastGameMode, value => saved.LastGameMode = (GameMode)value);

    public InventoryItem<int> CurrentTeamMode { get; } =
        inventory.ClientItem(Code.CurrentTeamMode, () => (int)saved.LastTeamMode, value => saved.LastTeamMode = (TeamMode)value);

    public InventoryItem<int> CurrentLeague { get; } =
        inventory.ServerItem(Code.CurrentLeague, () => saved.CurrentLeague, value => saved.CurrentLeague = value);

    public InventoryItem<int> MaxLeague { get; } =
        inventory.ServerItem(Code.MaxLeague, () => saved.MaxLeague, value => saved.MaxLeague = value);

    public InventoryItem<int> TotalTrophies { get; } =
        inventory.ServerItem(Code.TotalTrophies, () => saved.TotalTrophies, value => saved.TotalTrophies = value);

    /// <summary>The trophy count that battles raise; <see cref="TotalTrophies"/> never moves.</summary>
    public InventoryItem<int> TrophyRoad { get; } =
        inventory.ServerItem(Code.TrophyRoad, () => saved.TrophyRoad, value => saved.TrophyRoad = value);

    /// <summary>One bit for each claimed level, modulo 32. Reading sign-extends the low 32 bits.</summary>
    public InventoryItem<long> TrophyRoadClaimed { get; } =
        inventory.ServerItem<long>(Code.TrophyRoadClaimed, () => (int)saved.TrophyRoadClaimed, value => saved.TrophyRoadClaimed = value);

    public InventoryItem<List<int>> ClaimedLeagueRewardIds { get; } =
        inventory.ServerItem(Code.ClaimedRewards, () => saved.ClaimedLeagueRewardIds, value => saved.ClaimedLeagueRewardIds = value);

    /// <summary>Whether this login came with a different session id than the last one. Neither synchronised nor saved.</summary>
    public bool IsNewSessionId { get; set; }

    /// <summary>
    /// The shift uses only the low five bits of the level, so level 33 tests the same bit as level
    /// 1. Level 31 works despite the sign extension, because the mask has no bits above the low 32.
    /// </summary>
    public bool IsTrophyGoldClaimed(int level) => (TrophyRoadClaimed.Value & (1u << level)) != 0;

    /// <summary>
    /// Reads, adds the bit and writes back, so earlier claims survive and a repeated claim changes
    /// no bit.
    /// </summary>
    public void SetTrophyGoldClaimed(int level) => TrophyRoadClaimed.Value |= 1u << level;

    public bool HasClaimedLeagueReward(int leagueRewardId) => ClaimedLeagueRewardIds.Value.Contains(leagueRewardId);

    /// <summary>
    /// Stores a repeated id twice, so check HasClaimedLeagueReward first.
    /// </summary>
    public void AddClaimedLeagueReward(int leagueRewardId)
    {
        ClaimedLeagueRewardIds.Value.Add(leagueRewardId);
        // Adding to the list in place does not run the item's setter, so the change has to be
        // reported by hand.
        ClaimedLeagueRewardIds.MakeChanged();
    }
}
