using Grimtread.Client.Session.Requests;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Tasks;
using Vek.Network;

namespace Grimtread.Client.Tutorial.Stages;

/// <summary>Asks the battle server for one of the tutorial's enemies. The task reports no outcome.</summary>
public sealed class SpawnTutorialUnitTask(
    int characterId, VehicleConfig.Identifier vehicleConfigId, Vector2 spawnPosition, float spawnAngle)
    : SubscribableTask<SpawnTutorialUnitTask>
{
    protected override void Activate()
    {
        base.Activate();
        var request = NetworkPool.GetOperation<SpawnTutorialUnitRequest>();
        request.CharacterId.Value = characterId;
        request.VehicleIdentifier.Value = vehicleConfigId;
        request.SpawnPosition.Value = spawnPosition;
        request.SpawnAngle.Value = spawnAngle;
        request.Send();
    }
}
