using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

// The tutorial scripts its battle with these requests. Rooms of other modes reject them.

public sealed class EnableVehicleCollisionsRequest()
    : NetworkRequest<EnableVehicleCollisionsRequest>(BattleRequestCode.EnableVehicleCollision)
{
    public readonly BoolParam EnableCollisions = new();
}

public sealed class TutorialFillAbilityPowerRequest()
    : NetworkRequest<TutorialFillAbilityPowerRequest>(BattleRequestCode.TutorialFillAbilityPower)
{
    public readonly IntParam CharacterId = new();
}

public sealed class TutorialMakeVehicleDamagedRequest()
    : NetworkRequest<TutorialMakeVehicleDamagedRequest>(BattleRequestCode.TutorialMakeVehicleDamaged)
{
    public readonly IntParam CharacterId = new();
}

public sealed class SpawnTutorialUnitRequest() : NetworkRequest<SpawnTutorialUnitRequest>(BattleRequestCode.TutorialSpawnUnit)
{
    public readonly IntParam CharacterId = new();
    public readonly VehicleConfigIdParam VehicleIdentifier = new();
    public readonly ShortVector2Param SpawnPosition = BattleParams.Position(isOptional: true);
    public readonly FloatParam SpawnAngle = new();
}

public sealed class SpawnTutorialCollectableRequest()
    : NetworkRequest<SpawnTutorialCollectableRequest>(BattleRequestCode.TutorialSpawnCollectable)
{
    public readonly ShortVector2Param SpawnPosition = BattleParams.Position(isOptional: true);

    /// <summary>A <see cref="Maps.CollectableType"/>.</summary>
    public readonly ByteParam CollectableType = new();
}
