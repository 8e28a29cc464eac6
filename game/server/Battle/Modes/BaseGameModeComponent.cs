using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes;

/// <summary>Base class of the game modes. A mode builds its parts and sets up the spawn component in its constructor.</summary>
public abstract class BaseGameModeComponent(RoomContext room) : RoomComponent(room), IGameModeComponent
{
    public abstract IWinConditions Conditions { get; }

    protected RoomConfiguratorComponent Configurator { get; } = room.RequireComponent<RoomConfiguratorComponent>();

    protected GameplayComponent GameplayComponent { get; } = room.RequireComponent<GameplayComponent>();

    protected SpawnComponent SpawnComponent { get; } = room.RequireComponent<SpawnComponent>();

    public virtual void OnBattlePrepare()
    {
    }

    public abstract void OnBattleStart();

    /// <summary>Sends the mode's state to a peer that arrives after the battle was prepared.</summary>
    [OnPeerBindHandler]
    public virtual void OnPeerBind(IClientPeer peer)
    {
    }

    [UpdateHandler(100)]
    public void Update(int delta)
    {
        if (GameplayComponent.IsBattleStarted)
            OnBattleUpdate(delta);
    }

    /// <summary>Runs ten times a second from the battle start on, also after the battle has ended.</summary>
    /// <param name="delta">Milliseconds since the last call.</param>
    protected virtual void OnBattleUpdate(int delta)
    {
    }
}
