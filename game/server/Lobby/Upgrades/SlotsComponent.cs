/*
 * Turns lobby requests about vehicles, skins, talents, commanders, gear and trophy gold into
 * changes of the player's inventory. Cheats go to LobbyCheats, which syncs by itself. The other
 * handlers that change something check the request, apply it through the inventory and hand the
 * outcome to SyncAndRespond, which syncs the inventory and creates the response. Vehicle upgrades
 * and talent changes also notify the handlers collected through GetHandlers, before that sync.
 */
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Inventories;
using Vek.Cloud.Server;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Upgrades;

/// <summary>Serves the requests that change what a player owns. Every price and right is checked here; a refusal changes nothing.</summary>
public sealed class SlotsComponent : IContextComponent
{
    /// <summary>
    /// Null until a handler is registered, hence the null-conditional calls. Level upgrades and
    /// talent changes both raise it.
    /// </summary>
    private Action<IClientPeer, VehicleConfig.Identifier>? _onVehicleUpgraded;

    public void Init(BaseContext context)
    {
    }

    /// <summary>
    /// Each handler passed to the lambda joins one multicast delegate, so several can listen, and
    /// they run in the order in which they were added.
    /// </summary>
    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
    [
        CustomHandlerDispatcher.HandlerInfo.Create<VehicleUpgradedHandlerAttribute, Action<IClientPeer, VehicleConfig.Identifier>>(
            handler => _onVehicleUpgraded += handler),
    ];

    [RequestHandler(LobbyRequestCode.Cheat)]
    public INetworkResponse? OnCheatRequest(INetworkRequest request, IClientPeer peer)
    {
        LobbyCheats.Apply(peer.RequireProfile(), (LobbyCheatRequest)request);
        return null;
    }

    [RequestHandler(LobbyRequestCode.UpgradeVehicle)]
    public INetworkResponse OnUpgradeVehicleRequest(INetworkRequest request, IClientPeer peer)
    {
        var vehicle = ((UpgradeVehicleRequest)request).Vehicle.Value;
        var isUpgraded = TryUpgrade(peer.RequireProfile(), vehicle);
        // The handlers run before the sync, so whatever they change in the inventory reaches the
        // client with it.
        if (isUpgraded)
            _onVehicleUpgraded?.Invoke(peer, vehicle);
        return SyncAndRespond<UpgradeVehicleResponse>(request, peer, isUpgraded);
    }

    [RequestHandler(LobbyRequestCode.UnlockVehicle)]
    public INetworkResponse OnUnlockVehicleRequest(INetworkRequest request, IClientPeer peer)
    {
        var inventory = peer.RequireProfile().GameInventory;
        var unlock = (UnlockVehicleRequest)request;
        var (vehicle, skin) = (unlock.Vehicle.Value, unlock.SkinIndex.Value);
        // Index 0 asks for the vehicle itself, which is earned with trophies. Any other index asks
        // for a skin, which costs soft currency.
        var isUnlocked = skin == 0 ? TryUnlock(inventory, vehicle) : TryBuySkin(inventory, vehicle, skin);
        return SyncAndRespond<UnlockVehicleResponse>(request, peer, isUnlocked);
    }

    [RequestHandler(LobbyRequestCode.ApplyTalents)]
    public INetworkResponse OnApplyTalentRequest(INetworkRequest request, IClientPeer peer)
    {
        var apply = (ApplyTalentsRequest)request;
        var isApplied = TryApplyTalents(peer.RequireProfile().GameInventory, apply);
        if (isApplied)
            _onVehicleUpgraded?.Invoke(peer, apply.Vehicle.Value);
        return SyncAndRespond<ApplyTalentsResponse>(request, peer, isApplied);
    }

    [RequestHandler(LobbyRequestCode.ClaimGold)]
    public INetworkResponse OnClaimTrophyGoldRequest(INetworkRequest request, IClientPeer peer)
    {
        var isClaimed = TryClaimGold(peer.RequireProfile().GameInventory, ((ClaimTrophyGoldRequest)request).Level.Value);
        return SyncAndRespond<ClaimTrophyGoldResponse>(request, peer, isClaimed);
    }

    /// <summary>Refuses the request: no vehicle accepts gear.</summary>
    [RequestHandler(LobbyRequestCode.SelectGear)]
    public INetworkResponse OnSelectGearRequest(INetworkRequest request, IClientPeer peer) =>
        request.CreateSuccessResponse<SelectGearResponse>(false);

    /// <summary>Ignores the request: gear has no levels. It has no response.</summary>
    [RequestHandler(LobbyRequestCode.UpgradeGear)]
    public INetworkResponse? OnUpgradeGearRequest(INetworkRequest request, IClientPeer peer) => null;

    [RequestHandler(LobbyRequestCode.UnselectGear)]
    public INetworkResponse OnUnselectGearRequest(INetworkRequest request, IClientPeer peer)
    {
        var inventory = peer.RequireProfile().GameInventory;
        var unselect = (UnselectGearRequest)request;
        var vehicle = inventory.Slots.FindVehicleSlot(unselect.Vehicle.Value);
        if (vehicle != null)
            inventory.UnselectGear(vehicle, unselect.SlotType.Value);
        // The answer tells whether the vehicle was found, not whether the slot held any gear.
        return SyncAndRespond<UnselectGearResponse>(request, peer, vehicle != null);
    }

    [RequestHandler(LobbyRequestCode.SelectCommander)]
    public INetworkResponse OnSelectCommanderRequest(INetworkRequest request, IClientPeer peer)
    {
        var inventory = peer.RequireProfile().GameInventory;
        var select = (SelectCommanderRequest)request;
        // Both slots must exist before CanSelect can compare them. A refusal leaves here without a
        // sync, as nothing has changed.
        if (inventory.Slots.FindVehicleSlot(select.Vehicle.Value) is not { } vehicle
            || inventory.Slots.GetCommanderSlot(select.Commander.Value) is not { } commander
            || !vehicle.CanSelect(commander))
            return request.CreateSuccessResponse<SelectCommanderResponse>(false);

        inventory.SelectCommander(vehicle, commander);
        return SyncAndRespond<SelectCommanderResponse>(request, peer, true);
    }

    [RequestHandler(LobbyRequestCode.UnselectCommander)]
    public INetworkResponse OnUnselectCommanderRequest(INetworkRequest request, IClientPeer peer)
    {
        var inventory = peer.RequireProfile().GameInventory;
        var vehicle = inventory.Slots.FindVehicleSlot(((UnselectCommanderRequest)request).Vehicle.Value);
        // Passing null as the commander clears the vehicle's choice. The answer is true for any
        // vehicle that is found, even if it had no commander.
        if (vehicle != null)
            inventory.SelectCommander(vehicle, null);
        return SyncAndRespond<UnselectCommanderResponse>(request, peer, vehicle != null);
    }

    [RequestHandler(LobbyRequestCode.UpgradeCommander)]
    public INetworkResponse OnUpgradeCommanderRequest(INetworkRequest request, IClientPeer peer)
    {
        var profile = peer.RequireProfile();
        var commander = profile.GameInventory.Slots.GetCommanderSlot(((UpgradeCommanderRequest)request).Commander.Value);
        // An unknown commander counts as a refusal; for a known one, the inventory's TryUpgrade
        // decides.
        var isUpgraded = commander != null && profile.GameInventory.TryUpgrade(commander, profile.UserCategory);
        return SyncAndRespond<UpgradeCommanderResponse>(request, peer, isUpgraded);
    }

    private static bool TryUpgrade(Profile profile, VehicleConfig.Identifier vehicleId)
    {
        if (profile.GameInventory.Slots.FindVehicleSlot(vehicleId) is not { } vehicle)
            return false;
        // The level limit is tested for category A whatever the player's category is, while the
        // upgrade itself uses the player's own.
        if (!vehicle.IsMaxLevel(UserCategory.A))
            return profile.GameInventory.TryUpgrade(vehicle, profile.UserCategory);

        Log.Error("max level");
        return false;
    }

    private static bool TryUnlock(GameInventory inventory, VehicleConfig.Identifier vehicle)
    {
        // The road must have a vehicle entry for this vehicle whose requirement is met: with 300
        // required, 299 trophies fail and 300 pass. The trophies are only compared, not spent.
        var isEarned = PlayConfigStorage.PlayConfig.TrophyRoad.Exists(level =>
            level.Type == TrophyRoadConfig.RewardType.Vehicle
            && level.VehicleId == vehicle
            && level.Required <= inventory.Player.TrophyRoad.Value);
        if (isEarned)
            inventory.Slots.Unlock(vehicle);
        return isEarned;
    }

    private static bool TryBuySkin(GameInventory inventory, VehicleConfig.Identifier vehicle, byte skin)
    {
        // The price comes from the configuration, so the client has no say in it.
        var price = PlayConfigStorage.PlayConfig.DefaultSkinPrice;
        // Valid skins run from 1 to SkinCount - 1, as index 0 never gets here. The vehicle must be
        // above level 0, and the ownership test keeps a player from paying twice for one skin.
        if (skin >= VehicleSlot.SkinCount
            || inventory.Slots.GetVehicleSlot(vehicle).Level == 0
            || inventory.Slots.IsSkinOwned(vehicle, skin)
            || !inventory.CanBuy(0, price))
            return false;

        inventory.RemoveSoftCurrency(price);
        inventory.Slots.AddSkin(vehicle, skin);
        return true;
    }

    /// <summary>Applies and charges a talent list. The request's price is only the maximum that the player has agreed to pay.</summary>
    private static bool TryApplyTalents(GameInventory inventory, ApplyTalentsRequest request)
    {
        // GetPrice charges only for added points. Say PriceApply is 100, the stored list is 1, 1,
        // 2 and the tree allows each list: 1, 1, 2, 3 costs 100, and 1, 1 costs 0 because it only
        // takes a point back. The list 1, 1, 3 does both, so its price is null and the request is
        // refused.
        if (inventory.Slots.FindVehicleSlot(request.Vehicle.Value) is not { } vehicle
            || TalentRules.GetPrice(vehicle, request.Talents.Value) is not { } price
            || price > request.Price.Value
            || !inventory.CanBuy(0, price))
            return false;

        // The price must be worked out before this call, because it depends on the stored talents
        // that are replaced here. Merge returns a lazy sequence that reads vehicle.Talents as it
        // is enumerated, so it has to be read to the end before that list is changed.
        inventory.SetTalents(vehicle, TalentRules.Merge(vehicle, request.Talents.Value), price);
        return true;
    }

    private static bool TryClaimGold(GameInventory inventory, int level)
    {
        var road = PlayConfigStorage.PlayConfig.TrophyRoad;
        var player = inventory.Player;
        // Levels count from 1, so level 1 is road[0]. The range tests must come first to protect
        // the index: on a road of 10 levels, 0 and 11 are refused before the road is read.
        if (level < 1 || level > road.Count || road[level - 1].Required > player.TrophyRoad.Value || player.IsTrophyGoldClaimed(level))
            return false;

        // This mark makes the test above refuse a second claim for the same level.
        player.SetTrophyGoldClaimed(level);
        inventory.AddSoftCurrency(road[level - 1].Gold);
        return true;
    }

    /// <summary>After a change, the client receives its inventory before the response.</summary>
    private T SyncAndRespond<T>(INetworkRequest request, IClientPeer peer, bool hasChanged)
        where T : SuccessResponse<T>
    {
        if (hasChanged)
            peer.RequireProfile().GameInventory.InstantSync();
        // The same flag that triggers the sync is the success value, so the client reads false as
        // a refusal.
        return request.CreateSuccessResponse<T>(hasChanged);
    }
}
