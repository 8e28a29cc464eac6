/*
 * Applies developer requests to the sender's own profile. Apply reads the request's optional
 * values, runs the case for its code and then syncs the inventory. OpenAll does the work of the
 * broadest case and leaves the sync to Apply, while a reset disconnects the peer instead.
 */
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Inventories;
using Vek.Network;

namespace Grimtread.Server.Lobby.Upgrades;

/// <summary>The lobby's developer requests.</summary>
internal static class LobbyCheats
{
    private const int OpenAllGold = 99_999;

    /// <summary>Applies a cheat. Does nothing for a player who is neither a developer nor a game master.</summary>
    public static void Apply(Profile profile, LobbyCheatRequest request)
    {
        if (profile.Save.Model.AccessData is { IsDeveloper: false, IsGameMaster: false })
            return;

        var inventory = profile.GameInventory;
        var amount = request.Value.ValueOrDefault;
        var vehicle = (VehicleConfig.Identifier)request.VehicleId.ValueOr((int)VehicleConfig.Identifier.Undefined);
        switch ((CheatType)request.Code.Value)
        {
            case CheatType.LobbyOpenAll:
                OpenAll(inventory);
                break;
            case CheatType.LobbyAddCoins:
                inventory.AddSoftCurrency(amount);
                break;
            case CheatType.LobbyAddTrophies:
                inventory.Player.TrophyRoad.Value += amount;
                break;
            // A vehicle without a configuration fails this guard and matches no other case, so
            // only the sync runs.
            case CheatType.LobbyAddExp when Application.Get<VehicleConfigStorage>().GetConfig(vehicle) != null:
                inventory.Slots.AddVehicleProgress(vehicle, 1).Experience += amount;
                inventory.Slots.MakeVehiclesChanged();
                break;
            case CheatType.LobbyReset:
                profile.Reset();
                profile.Actor.Peer!.Disconnect(DisconnectCode.System);
                // Returning here skips the sync, as the peer has just been disconnected.
                return;
        }

        inventory.InstantSync();
    }

    private static void OpenAll(GameInventory inventory)
    {
        var play = PlayConfigStorage.PlayConfig;
        // This adds to the current trophies, so a repeated request raises them again. An empty
        // road adds 0.
        inventory.Player.TrophyRoad.Value += play.TrophyRoad.LastOrDefault()?.Required ?? 0;
        inventory.AddSoftCurrency(OpenAllGold);
        foreach (var vehicle in play.AvailableVehicles)
        {
            var levels = Application.Get<VehicleConfigStorage>().GetConfig(vehicle)?.Levels;
            // Experience is set, not added, so repeating the request gives the same value: the
            // last entry of the vehicle's levels, or 0 without any.
            inventory.Slots.AddVehicleProgress(vehicle, 1).Experience = levels?.LastOrDefault() ?? 0;
        }

        inventory.Slots.MakeVehiclesChanged();
    }
}
