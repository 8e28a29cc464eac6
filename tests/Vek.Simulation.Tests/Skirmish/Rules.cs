/*
 * Runs the match of a room on the server. Init creates the owners, and OnStart adds the configs,
 * obstacles, flag and one bot per owner, which relies on those owners being there. A joining peer
 * takes over from the bot of its owner and hands back to a new one on leaving. Unless there is a
 * truce, Update spawns vehicles and items, removes old mines and moves the stone and the flag;
 * _deaths, filled when a vehicle is destroyed, tells it when an owner may return.
 */
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Owners;
using Vek.Simulation.Rooms;
using Vek.Simulation.Tests.Entities;
using Vek.Simulation.World;

namespace Vek.Simulation.Tests.Skirmish;

/// <summary>
/// A minimal game that exercises everything: ten owners in two teams drive, shoot, respawn and collect items. Owners without a player are
/// bots.
/// </summary>
internal sealed class Rules : IContextComponent
{
    private const int Items = 12;
    private const long Respawn = 1500; // milliseconds
    private const long Immortality = 500;
    private const long MineLifetime = 15_000;

    private static readonly CharacterConfig Vehicle =
        new() { ConfigId = 1, Speed = 10, Size = new Vector2(2, 3), MaxHealth = 200, ShootOffset = 2 };

    private static readonly CollectableConfig[] ItemKinds =
        [new() { ConfigId = 2, Radius = 1, PickupTime = 0.3f }, new() { ConfigId = 4, Radius = 1, PickupTime = 0.5f }];

    private readonly Random _random = new(5);
    /// <summary>
    /// Owner id to the local timestamp from which a new vehicle is allowed. A missing entry counts
    /// as 0, so the first vehicle comes at once.
    /// </summary>
    private readonly Dictionary<byte, long> _deaths = [];
    private RoomContext _room = null!;

    /// <summary>Pauses spawning and automatic movement, so that snapshots can be compared.</summary>
    public bool IsTruce { get; set; } = true;

    public Flag Flag { get; private set; } = null!; // from the start on

    public int Deaths { get; private set; }

    public int Pickups { get; private set; }

    private GameWorld World => _room.GameWorldComponent.GameWorld;

    public void Init(BaseContext context)
    {
        _room = (RoomContext)context;
        World.CharacterSystem.CharacterFactory = new VehicleFactory();
        // The factory has to know the flag before OnStart creates one.
        Flag.Register(World.EntitySystem.Factory);
        World.AttachHandlers(this);
        for (var i = 1; i <= Arena.Starts; i++)
        {
            var owner = World.OwnerSystem.CreateOwner();
            // Odd numbers get team 2 and even ones team 1.
            owner.TeamIndex = (byte)(1 + i % 2);
            // OnJoined finds the owner by this number, so it must stay an int equal to the user id
            // of the player.
            owner.SetUserData(OwnerUserData.UniqueIdentifierKey, i);
            owner.SetUserData(OwnerUserData.OpponentKey, "player " + i);
        }
    }

    [OnStartContextHandler]
    public void OnStart()
    {
        var owners = World.OwnerSystem.Owners;
        var flag = new FlagConfig { EntityConfigId = 1 };
        // Weapons are made per owner, because their config ids contain the owner id.
        _room.ConfigComponent.AddComplexConfig([Vehicle], owners.SelectMany(owner => Weapons.Create(owner.OwnerId)), ItemKinds, [flag]);
        foreach (var wall in Arena.Walls)
            World.ObstacleSystem.CreateObstacle(wall);

        World.DynamicObstacleSystem.CreateDynamicObstacle(Arena.Stone);
        Flag = (Flag)World.EntitySystem.CreateEntity(flag)!;
        foreach (var owner in owners)
            _room.BotComponent.CreateBot(owner);
    }

    [OnPeerJoinedHandler]
    public void OnJoined(IClientPeer peer, object[]? data)
    {
        var userId = peer.GetActor()!.UserId;
        // User ids must lie between 1 and Arena.Starts, or no owner matches.
        var owner = World.OwnerSystem.GetOwner(owner => owner.GetUserData<int>(OwnerUserData.UniqueIdentifierKey) == userId)!;
        _room.BotComponent.DestroyBot(owner);
        _room.OwnerComponent.Bind(peer, owner);
    }

    [OnPeerLeftHandler]
    public void OnLeft(IClientPeer peer)
    {
        // Needs the binding to find the owner, so Unbind comes last.
        _room.BotComponent.CreateBot(_room.OwnerComponent.GetOwner(peer));
        _room.OwnerComponent.Unbind(peer);
    }

    [WorldUpdateHandler]
    public void Update(float dt)
    {
        // IsTruce starts as true, so no vehicles or items are spawned here until it is cleared.
        if (IsTruce)
            return;

        var now = TimeInfo.LocalTimestamp;
        foreach (var owner in World.OwnerSystem.Owners)
        {
            if (World.CharacterSystem.GetCharactersByOwner(owner.OwnerId).Count == 0 && now >= _deaths.GetValueOrDefault(owner.OwnerId))
                AddVehicle(owner);
        }

        if (World.CollectableSystem.Collectables.Count < Items)
            AddItem();

        foreach (var ammo in World.AmmoSystem.Ammo)
        {
            // Ammo age is measured on the global clock, unlike the respawn times, which use the
            // local one.
            if (Weapons.GetKind(ammo.AmmoConfig) == Weapons.Mine && TimeInfo.GlobalTimestamp - ammo.CreationTimestamp > MineLifetime)
                World.AmmoSystem.RequestDestroyAmmo(ammo.AmmoId);
        }

        // One full turn takes 36 seconds: 9,000 ms into it, the angle is 90. The flag then stands
        // at x = 4.5 with height 90.
        var angle = now % 36_000 / 100f;
        var stone = Arena.Stone;
        World.DynamicObstacleSystem.ChangeObstaclePosition(stone.ObstacleId, stone.CenterPosition + Vector2.Right.Rotated(angle) * 3);
        World.DynamicObstacleSystem.ChangeObstacleDirection(stone.ObstacleId, Vector2.Up.Rotated(angle));
        (Flag.Position, Flag.Height) = (new Vector2(angle / 20, -18), angle);
    }

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        Deaths++;
        _deaths[character.OwnerId] = TimeInfo.LocalTimestamp + Respawn;
    }

    [CollectableCollectedHandler]
    public void OnCollected(CollectableItem item)
    {
        Pickups++;
        // The collector may be gone by now, in which case nobody is healed.
        if (item.IsHealth && World.CharacterSystem.GetCharacterById(item.CollectorCharacterId) is { } character)
            World.HealthSystem.HealBy(character, 0.5f);
    }

    private void AddVehicle(Owner owner)
    {
        var vehicle = World.CharacterSystem.CreateCharacter(new CharacterSystem.CharacterDesc
        {
            GenerateCharacterId = true,
            OwnerId = owner.OwnerId,
            TeamIndex = owner.TeamIndex,
            Position = Arena.GetStart(owner.OwnerId),
            Direction = Vector2.Up,
            Health = Vehicle.MaxHealth,
            CharacterConfig = Vehicle,
            DamageMultiplier = 1,
        })!;
        World.CharacterSystem.SetCharacterImmortalPeriod(vehicle, Immortality);
    }

    private void AddItem()
    {
        var ground = Arena.Ground;
        var place = new Vector2(_random.Range(ground.minX, ground.maxX), _random.Range(ground.minY, ground.maxY));
        // A blocked place is dropped without another try; Update asks again on the next tick while
        // items are short.
        if (Arena.IsFree(place))
            World.CollectableSystem.CreateCollectable(place, ItemKinds[_random.Range(0, ItemKinds.Length)], "item");
    }

    private sealed class VehicleFactory : ICharacterFactory
    {
        public Character Create(CharacterConfig config) => new(config) { CharacterType = CharacterType.Vehicle };
    }
}
