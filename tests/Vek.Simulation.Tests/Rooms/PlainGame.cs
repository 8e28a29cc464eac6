/*
 * Sets up a small playable game when the server creates its contexts. The nexus gets a component
 * that admits players, and a room gets a vehicle factory and the Rules component. From then on the
 * room calls Rules: a joining peer gets an owner and a vehicle, and when the peer leaves, a bot
 * takes over that owner. Tests reach the finished rooms through the queue.
 */
using System.Collections.Concurrent;
using Vek.Cloud.Game;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Geometry;
using Vek.Network.Server;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.Tests.World;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>A minimal game that gives a vehicle to each player who joins.</summary>
internal sealed class PlainGame : IContextInitializer
{
    /// <summary>The rooms in order of creation.</summary>
    public ConcurrentQueue<RoomContext> Rooms { get; } = [];

    public void InitializeContextStorage(ContextStorage storage)
    {
    }

    public void InitializeContext(BaseContext context)
    {
        if (context is NexusContext)
            context.AddCustomComponent(new OpenDoor());

        if (context is not RoomContext room)
            return;

        room.GameWorldComponent.GameWorld.CharacterSystem.CharacterFactory = new Battlefield.FactoryOf(CharacterType.Vehicle);
        room.AddCustomComponent(new Rules());
        // The room is queued last, so a test that finds it here sees it with its factory and rules
        // in place.
        Rooms.Enqueue(room);
    }

    private sealed class OpenDoor : IPlayerAdmission
    {
        public void Init(BaseContext context)
        {
        }

        /// <summary>
        /// The answer is given at once, within the call, whatever the actor or passport.
        /// </summary>
        public void Check(Actor actor, RoomPassport passport, Action<bool> callback) => callback(true);
    }

    private sealed class Rules : IContextComponent
    {
        private RoomContext _room = null!;

        public void Init(BaseContext context)
        {
            _room = (RoomContext)context;
            _room.ConfigComponent.AmmoConfigStorage.AddConfig(300, new BulletConfig { ConfigId = 300, Range = 20, Speed = 10 });
        }

        [OnPeerJoinedHandler]
        public void OnJoined(IClientPeer peer, object[]? data)
        {
            var world = _room.GameWorldComponent.GameWorld;
            var owner = world.OwnerSystem.CreateOwner();
            // Using the owner's id as the team puts each player on a team of their own.
            owner.TeamIndex = owner.OwnerId;
            _room.OwnerComponent.Bind(peer, owner);
            var config = new CharacterConfig { ConfigId = 1, Speed = 10, Size = new Vector2(2, 3), MaxHealth = 100, ShootOffset = 2 };
            // The id also spaces the vehicles: owner 1 starts at x = 10 and owner 2 at x = 20, so
            // bodies 2 wide do not overlap.
            world.CharacterSystem.CreateCharacter(Battlefield.Describe(config, new Vector2(10 * owner.OwnerId, 0), owner.OwnerId));
        }

        [OnPeerLeftHandler]
        public void OnLeft(IClientPeer peer)
        {
            // The owner is looked up through its binding to the peer, so this must come before
            // Unbind.
            var owner = _room.OwnerComponent.GetOwner(peer)!;
            _room.OwnerComponent.Unbind(peer);
            _room.BotComponent.CreateBot(owner);
        }
    }
}
