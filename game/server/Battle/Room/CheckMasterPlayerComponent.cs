using Grimtread.Model.Rules;
using Vek.Cloud.Players;
using Vek.Network.Dispatch;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>Keeps the player with the best connection as the room's master, whose client runs the bots.</summary>
public sealed class CheckMasterPlayerComponent(RoomContext room) : RoomComponent(room)
{
    // By then the pings have been measured.
    private const long FirstElectionDelay = 3000;

    private readonly int _maxPingForMaster = GameConfigStorage.ConfigModel.Synchronization.MasterMaxPing;

    /// <summary>Returns the first actor with the lowest known ping, or the first of all when no ping is known.</summary>
    public static Actor? ChooseMasterHandler(IReadOnlyList<Actor> availableActors) =>
        availableActors.Where(actor => actor.Ping > 0).MinBy(actor => actor.Ping) ?? (availableActors is [var first, ..] ? first : null);

    [UpdateHandler(5000)]
    public void Update()
    {
        var election = Room.MasterPlayerComponent;
        if (election.Master is not { } master || master.Ping <= _maxPingForMaster)
            return;

        if (election.AvailablePlayers.Any(player => player.Ping < _maxPingForMaster || player.Ping < master.Ping / 2))
            election.ReselectMasterPlayer();
    }

    protected override void OnInit()
    {
        Room.MasterPlayerComponent.CustomChooseMasterHandler = ChooseMasterHandler;
        Room.Schedule(ElectByPing, FirstElectionDelay);
    }

    /// <summary>
    /// Until this election, the first client to join is the master. It doesn't keep the bots, or hurrying would earn them.
    /// </summary>
    private void ElectByPing()
    {
        Room.MasterPlayerComponent.ReselectMasterPlayer();
        Room.BotComponent.MoveBotsToMaster();
    }
}
