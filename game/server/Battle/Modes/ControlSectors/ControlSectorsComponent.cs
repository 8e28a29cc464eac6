/*
 * Runs control sectors on top of the team battle base class, whose chest spawner it shares with
 * the sectors control. The score is created before the win conditions because they subscribe to
 * it. Battle start runs the base class first and then spawns the points; each update refreshes
 * healing, then the score, then the base class.
 */
using Grimtread.Server.Battle.Modes.ControlPoints;
using Grimtread.Server.Battle.Room;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ControlSectors;

/// <summary>Control sectors: two teams capture the sectors of the map, score for holding them and heal inside their own.</summary>
public class ControlSectorsComponent : TeamBattleComponent
{
    private readonly ControlSectorsScore _score;
    private readonly SectorsControl _sectorsControl;

    public ControlSectorsComponent(RoomContext room)
        : base(room)
    {
        _score = new ControlSectorsScore(room, Configurator.Opponents);
        _sectorsControl = new SectorsControl(World, Configurator.Map.Sectors, ChestSpawner);
        WinConditions = new ControlSectorsWinConditions(room, _score);
    }

    public override IWinConditions Conditions => WinConditions;

    protected ControlSectorsWinConditions WinConditions { get; }

    public override void OnBattleStart()
    {
        base.OnBattleStart();
        ControlPointsSpawner.Spawn(World, Configurator.Map);
    }

    public override void OnPeerBind(IClientPeer peer) => peer.Send(_score.GetScoreEvent());

    protected override void OnBattleUpdate(int delta)
    {
        _sectorsControl.Update();
        // Healing goes on after the finish, but the score stops, so no further income is paid.
        if (!WinConditions.IsFinished)
            _score.OnUpdate();

        base.OnBattleUpdate(delta);
    }
}
