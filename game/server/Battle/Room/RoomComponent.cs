using Vek.Cloud.Server;
using Vek.Network.Dispatch;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Room;

/// <summary>Base class of the game's room components. Its world event handlers are bound when it is added to the room.</summary>
public abstract class RoomComponent(RoomContext room) : IContextComponent
{
    public RoomContext Room { get; } = room;

    public GameWorld World { get; } = room.GameWorldComponent.GameWorld;

    public virtual IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo>? GetHandlers() => null;

    void IContextComponent.Init(BaseContext context)
    {
        World.AttachHandlers(this);
        OnInit();
    }

    /// <summary>Runs when the component is added. During assembly, later components and the game's systems don't exist yet.</summary>
    protected virtual void OnInit()
    {
    }

    /// <summary>Returns the character if it exists and the peer may act for it, otherwise null.</summary>
    protected Character? GetControlledCharacter(IClientPeer peer, int characterId) =>
        World.CharacterSystem.GetCharacterById(characterId) is { } character && Room.IsControlledBy(peer, character) ? character : null;
}
