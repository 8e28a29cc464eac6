/*
 * Wires the mode together: the spawner places resources, the score counts what characters carry
 * and has the spawner scatter it when they are destroyed, and the win conditions listen to the
 * score. The constructor builds them in this order because each later one takes an earlier one.
 * The score receives world events only from OnBattleStart on.
 */
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes.ResourceHunting;

/// <summary>Resource hunting: two teams collect resources and must keep enough of them through a countdown.</summary>
public sealed class ResourceHuntingComponent : BaseGameModeComponent
{
    private readonly ResourceHuntingSpawner _spawner;
    private readonly ResourceHuntingScore _score;

    public ResourceHuntingComponent(RoomContext room)
        : base(room)
    {
        // A map without resource points gives an empty list, and the spawner's update then does
        // nothing.
        _spawner = new ResourceHuntingSpawner(room, Configurator.Map.ResourcePoints ?? [], GameplayComponent.TimerComponent);
        _score = new ResourceHuntingScore(room, _spawner);
        Conditions = new ResourceHuntingWinConditions(room, _score);
        SpawnComponent.SetPlayerRespawnTime(GameConfigStorage.ConfigModel.ResourceHunting.PlayerRespawnTime);
    }

    public override IWinConditions Conditions { get; }

    public override void OnBattleStart() => World.AttachHandlers(_score);

    public override void OnPeerBind(IClientPeer peer) => peer.Send(_score.GetScoreEvent());

    protected override void OnBattleUpdate(int delta) => _spawner.OnUpdate(delta);
}
