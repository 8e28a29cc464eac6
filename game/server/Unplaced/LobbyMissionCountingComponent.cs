using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Lobby;
using Vek.Cloud.Server;
using Vek.Core.Configuration;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Condition = Grimtread.Model.Missions.MissionConfig.Condition;

namespace Grimtread.Server.Unplaced;

/// <summary>Advances mission counters in the lobby. No lobby event counts towards a mission, so lobby servers don't include it.</summary>
public sealed class LobbyMissionCountingComponent : IContextComponent
{
    private Action<IClientPeer, MissionType>? _onLobbyMissionCountChanged;

    /// <summary>True when the vehicle meets every condition on the player's own vehicle. Other conditions are ignored.</summary>
    public static bool CheckHeroVehicleConditions(
        IEnumerable<Condition> conditions, Mission mission, VehicleConfig.Identifier vehicleConfigId, UserCategory userCategory)
    {
        var vehicleType = Application.Get<VehicleConfigStorage>(userCategory).GetConfig(vehicleConfigId)?.Type;
        return conditions.All(condition => condition switch
        {
            Condition.HeroVehicleId named => vehicleConfigId == named.VehicleId,
            Condition.HeroVehicleType named => vehicleType == named.VehicleType,
            Condition.HeroRandomAvailableVehicle => vehicleConfigId == mission.HeroVehicleId,
            Condition.HeroRandomAvailableVehicleType => vehicleType == mission.HeroVehicleType,
            _ => true,
        });
    }

    public void Init(BaseContext context)
    {
    }

    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
    [
        CustomHandlerDispatcher.HandlerInfo.Create<LobbyMissionChangedHandlerAttribute, Action<IClientPeer, MissionType>>(
            handler => _onLobbyMissionCountChanged += handler),
    ];

    public void ChangeAndSendMissionCount(Mission mission, IClientPeer peer, MissionType missionType, int value)
    {
        mission.Counter += value;
        peer.Send(new MissionCounterChangedEvent
        {
            MissionId = { Value = mission.MissionId },
            Counter = { Value = mission.Counter },
            MissionType = { Value = missionType },
        });
        _onLobbyMissionCountChanged?.Invoke(peer, missionType);
    }
}
