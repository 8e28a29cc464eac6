/*
 * Ties the control points score to the room's life cycle. The constructor creates the score before
 * the win conditions, which subscribe to it, and sets the respawn time from the rules. Battle
 * start spawns the map's points, and updates let the score pay income until the battle is
 * finished.
 */
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ControlPoints;

/// <summary>Control points: two teams earn score by capturing and holding the map's points.</summary>
public sealed class ControlPointsComponent : BaseGameModeComponent
{
    private readonly ControlPointsScore _score;

    public ControlPointsComponent(RoomContext room)
        : base(room)
    {
        _score = new ControlPointsScore(room);
        Conditions = new ControlPointsWinConditions(room, _score, Configurator.Map);
        SpawnComponent.SetPlayerRespawnTime(GameConfigStorage.ConfigModel.ControlPoints.PlayerRespawnTime);
    }

    public override IWinConditions Conditions { get; }

    public override void OnBattleStart() => ControlPointsSpawner.Spawn(World, Configurator.Map);

    public override void OnPeerBind(IClientPeer peer)
    {
        // Later broadcasts come only on changes, so a binding peer needs both current states now.
        peer.Send(_score.GetScoreEvent());
        peer.Send(_score.GetCapturedControlPointEvent());
    }

    protected override void OnBattleUpdate(int delta)
    {
        if (!Conditions.IsFinished)
            _score.OnUpdate();
    }
}
