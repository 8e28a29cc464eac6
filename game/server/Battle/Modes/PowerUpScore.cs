/*
 * Turns collected points items into power-ups. For each such item OnPointsCollected raises the
 * collector's count, passes the result to the PowerUpSystem and sends the counts to the peers
 * through SendScore, which a subclass can override to change what a peer receives. An instance
 * must be attached to the world's handlers, or no item reaches it.
 */
using Grimtread.Model.Battle.PowerUps;
using Grimtread.Server.Battle.Room;
using Vek.Network.Server;
using Vek.Simulation.Collectables;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes;

/// <summary>Base class of the scores in which points items make their collector stronger, and all clients see the counts.</summary>
public abstract class PowerUpScore(RoomContext room)
{
    protected RoomContext Room => room;

    protected GameWorld World { get; } = room.GameWorldComponent.GameWorld;

    protected CharacterScores CharactersPowerUps { get; } = new();

    public virtual void SendScore(IClientPeer peer) => peer.Send(CharactersPowerUps.CreateEvent().WithHeroScore(0));

    [CollectableCollectedHandler]
    public void OnPointsCollected(CollectableItem item)
    {
        // An item whose collector is no longer in the world counts for nobody.
        if (!item.IsPoints || World.CharacterSystem.GetCharacterById(item.CollectorCharacterId) is not { } collector)
            return;

        World.RequireSystem<PowerUpSystem>().SetPowerUp(collector, CharactersPowerUps.Increment(collector));
        BroadcastScore();
    }

    protected void BroadcastScore() => room.ForEachPeer(SendScore);
}
