using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Logging;

namespace Grimtread.Client.Session.Requests;

public sealed class UpgradeVehicleTask(VehicleConfig.Identifier vehicle)
    : ConfirmedRequestTask<UpgradeVehicleTask, UpgradeVehicleRequest, UpgradeVehicleResponse>
{
    protected override bool HasTimeout => false;

    protected override void Fill(UpgradeVehicleRequest request) => request.Vehicle.Value = vehicle;
}

/// <summary>Opens a vehicle and, for a skin index above 0, also buys that skin.</summary>
public sealed class UnlockVehicleTask(VehicleConfig.Identifier vehicle, byte skinIndex)
    : ConfirmedRequestTask<UnlockVehicleTask, UnlockVehicleRequest, UnlockVehicleResponse>
{
    protected override bool HasTimeout => skinIndex == 0;

    protected override void Fill(UnlockVehicleRequest request)
    {
        request.Vehicle.Value = vehicle;
        request.SkinIndex.Value = skinIndex;
    }
}

public sealed class ApplyTalentsTask(VehicleConfig.Identifier vehicle, List<short> talents, int price)
    : ConfirmedRequestTask<ApplyTalentsTask, ApplyTalentsRequest, ApplyTalentsResponse>
{
    protected override bool HasTimeout => false;

    protected override void Fill(ApplyTalentsRequest request)
    {
        request.Vehicle.Value = vehicle;
        request.Talents.Value = [.. talents];
        request.Price.Value = price;
    }

    protected override bool Accept(ApplyTalentsResponse response)
    {
        if (base.Accept(response))
            return true;

        Log.Error("apply talents failed");
        return false;
    }
}
