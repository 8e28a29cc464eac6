/*
 * Changes the gear and commander of a vehicle through requests, and stands in for upgrades that
 * don't exist. The select and unselect tasks only copy their constructor arguments into the
 * request; the rest is left to ConfirmedRequestTask. The two upgrade tasks derive from
 * SubscribableTask instead and finish within Activate.
 */
using Grimtread.Client.Session.Requests;
using Grimtread.Model.Equipment;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>
/// The request names the gear and the vehicle but no slot.
/// </summary>
public sealed class SelectGearTask(VehicleConfig.Identifier vehicle, GearConfig.Identifier gear)
    : ConfirmedRequestTask<SelectGearTask, SelectGearRequest, SelectGearResponse>
{
    protected override void Fill(SelectGearRequest request)
    {
        request.Gear.Value = gear;
        request.Vehicle.Value = vehicle;
    }
}

/// <summary>
/// The slot is named by its type and no gear identifier is sent, so the caller needn't know which
/// gear sits there.
/// </summary>
public sealed class UnselectGearTask(VehicleConfig.Identifier vehicle, GearConfig.SlotType slotType)
    : ConfirmedRequestTask<UnselectGearTask, UnselectGearRequest, UnselectGearResponse>
{
    protected override void Fill(UnselectGearRequest request)
    {
        request.Vehicle.Value = vehicle;
        request.SlotType.Value = slotType;
    }
}

/// <summary>
/// Pairs a commander with a vehicle, in the same way as SelectGearTask does for gear.
/// </summary>
public sealed class SelectCommanderTask(VehicleConfig.Identifier vehicle, CommanderConfig.Identifier commander)
    : ConfirmedRequestTask<SelectCommanderTask, SelectCommanderRequest, SelectCommanderResponse>
{
    protected override void Fill(SelectCommanderRequest request)
    {
        request.Commander.Value = commander;
        request.Vehicle.Value = vehicle;
    }
}

/// <summary>
/// The vehicle alone is enough here: neither a slot nor a commander is sent.
/// </summary>
public sealed class UnselectCommanderTask(VehicleConfig.Identifier vehicle)
    : ConfirmedRequestTask<UnselectCommanderTask, UnselectCommanderRequest, UnselectCommanderResponse>
{
    protected override void Fill(UnselectCommanderRequest request) => request.Vehicle.Value = vehicle;
}

/// <summary>Gear has no upgrades: the task completes without a request and logs an error.</summary>
public sealed class UpgradeGearTask(GearConfig.Identifier gear) : SubscribableTask<UpgradeGearTask>
{
    public GearConfig.Identifier Gear { get; } = gear;

    protected override void Activate()
    {
        base.Activate();
        // The task ends through Complete and not Fail, so a caller that waits for completion goes
        // on as after a success, although no gear has changed.
        Complete();
        Log.Error("empty gear upgrade");
    }
}

/// <summary>Commanders have no upgrades: the task completes without a request and logs an error.</summary>
public sealed class UpgradeCommanderTask(CommanderConfig.Identifier commander) : SubscribableTask<UpgradeCommanderTask>
{
    public CommanderConfig.Identifier Commander { get; } = commander;

    protected override void Activate()
    {
        base.Activate();
        // As with gear, the caller sees a completed task although nothing was upgraded; only the
        // log tells the difference.
        Complete();
        Log.Error("empty command upgrade");
    }
}
