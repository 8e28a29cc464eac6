using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

// The resulting changes arrive through the inventory, not in these responses.

/// <summary>Upgrades a vehicle by one level.</summary>
public sealed class UpgradeVehicleRequest() : NetworkRequest<UpgradeVehicleRequest>(LobbyRequestCode.UpgradeVehicle)
{
    public readonly VehicleConfigIdParam Vehicle = new();
}

public sealed class UpgradeVehicleResponse() : SuccessResponse<UpgradeVehicleResponse>(LobbyRequestCode.UpgradeVehicle);

public sealed class UnlockVehicleRequest() : NetworkRequest<UnlockVehicleRequest>(LobbyRequestCode.UnlockVehicle)
{
    public readonly VehicleConfigIdParam Vehicle = new();
    public readonly ByteParam SkinIndex = new();
}

public sealed class UnlockVehicleResponse() : SuccessResponse<UnlockVehicleResponse>(LobbyRequestCode.UnlockVehicle);

public sealed class ApplyTalentsRequest() : NetworkRequest<ApplyTalentsRequest>(LobbyRequestCode.ApplyTalents)
{
    public readonly VehicleConfigIdParam Vehicle = new();
    public readonly ShortArrayParam Talents = new(short.MaxValue);

    /// <summary>The price that the client displayed. The lobby computes the real one itself.</summary>
    public readonly IntParam Price = new();
}

public sealed class ApplyTalentsResponse() : SuccessResponse<ApplyTalentsResponse>(LobbyRequestCode.ApplyTalents);

public sealed class SelectGearRequest() : NetworkRequest<SelectGearRequest>(LobbyRequestCode.SelectGear)
{
    public readonly GearConfigIdParam Gear = new();
    public readonly VehicleConfigIdParam Vehicle = new();
}

public sealed class SelectGearResponse() : SuccessResponse<SelectGearResponse>(LobbyRequestCode.SelectGear);

public sealed class UnselectGearRequest() : NetworkRequest<UnselectGearRequest>(LobbyRequestCode.UnselectGear)
{
    public readonly VehicleConfigIdParam Vehicle = new();
    public readonly GearSlotTypeParam SlotType = new();
}

public sealed class UnselectGearResponse() : SuccessResponse<UnselectGearResponse>(LobbyRequestCode.UnselectGear);

public sealed class UpgradeGearRequest() : NetworkRequest<UpgradeGearRequest>(LobbyRequestCode.UpgradeGear)
{
    public readonly GearConfigIdParam Gear = new();
}

public sealed class UpgradeGearResponse() : SuccessResponse<UpgradeGearResponse>(LobbyRequestCode.UpgradeGear);

public sealed class SelectCommanderRequest() : NetworkRequest<SelectCommanderRequest>(LobbyRequestCode.SelectCommander)
{
    public readonly CommanderConfigIdParam Commander = new();
    public readonly VehicleConfigIdParam Vehicle = new();
}

public sealed class SelectCommanderResponse() : SuccessResponse<SelectCommanderResponse>(LobbyRequestCode.SelectCommander);

public sealed class UnselectCommanderRequest() : NetworkRequest<UnselectCommanderRequest>(LobbyRequestCode.UnselectCommander)
{
    public readonly VehicleConfigIdParam Vehicle = new();
}

public sealed class UnselectCommanderResponse() : SuccessResponse<UnselectCommanderResponse>(LobbyRequestCode.UnselectCommander);

public sealed class UpgradeCommanderRequest() : NetworkRequest<UpgradeCommanderRequest>(LobbyRequestCode.UpgradeCommander)
{
    public readonly CommanderConfigIdParam Commander = new();
}

public sealed class UpgradeCommanderResponse() : SuccessResponse<UpgradeCommanderResponse>(LobbyRequestCode.UpgradeCommander);
