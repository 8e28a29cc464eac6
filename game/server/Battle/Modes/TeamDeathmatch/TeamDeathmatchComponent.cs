/*
 * Adds the kill score and its win conditions to the shared team battle. The score is built first
 * because the win conditions subscribe to it, and it registers itself with the world, so nothing
 * has to be attached at battle start.
 */
using Grimtread.Server.Battle.Room;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.TeamDeathmatch;

/// <summary>Team deathmatch: every destroyed vehicle is a point for the other team.</summary>
public sealed class TeamDeathmatchComponent : TeamBattleComponent
{
    private readonly TeamDeathmatchScore _score;

    public TeamDeathmatchComponent(RoomContext room)
        : base(room)
    {
        _score = new TeamDeathmatchScore(room);
        Conditions = new TeamDeathmatchWinConditions(room, _score);
    }

    public override IWinConditions Conditions { get; }

    public override void OnPeerBind(IClientPeer peer) => peer.Send(_score.GetScoreEvent());
}
