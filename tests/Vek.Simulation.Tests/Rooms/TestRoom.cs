using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network.GameServer;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.Tests.World;
using Vek.Simulation.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>A running room on a manually stepped clock. It is idle between calls.</summary>
internal sealed class TestRoom : IContextInitializer, IDisposable
{
    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));

    public TestRoom()
    {
        Clock.Replace(_time);
        var passport = new RoomPassport("127.0.0.1", 0, 1, "arena", "token", isOfflineMode: false, RoomCreationOptions.Default());
        Room = new RoomContext(passport, new ContextStorage(this));
        Room.Launch();
        World.CharacterSystem.CharacterFactory = new Battlefield.FactoryOf(CharacterType.Vehicle);
        Pass(0);
    }

    public RoomContext Room { get; }

    public GameWorld World => Room.GameWorldComponent.GameWorld;

    /// <summary>Advances time by the given milliseconds, one world tick at a time.</summary>
    public void Pass(int milliseconds)
    {
        for (var left = milliseconds; left > 0; left -= Battlefield.TickMilliseconds)
        {
            Advance(Math.Min(left, Battlefield.TickMilliseconds));
            Do(() => { });
        }

        Do(() => { });
    }

    /// <summary>Advances the clock without waiting for the room's fiber.</summary>
    public void Advance(int milliseconds) => _time.Advance(TimeSpan.FromMilliseconds(milliseconds));

    /// <summary>Runs the action on the room's fiber, after the work already queued there.</summary>
    public void Do(Action action)
    {
        using var isDone = new ManualResetEventSlim();
        Exception? error = null;
        Room.Schedule(() =>
        {
            error = Record.Exception(action);
            isDone.Set();
        });
        Assert.True(isDone.Wait(SlowMachine.Timeout));
        Assert.Null(error);
    }

    public TestPeer Join(int ping = 0)
    {
        var peer = new TestPeer(ping);
        Room.Join(peer, null, null);
        Pass(0);
        Pass(0); // the join takes two turns
        return peer;
    }

    /// <summary>Joins a player with a vehicle, spawned ten units to the right of the previous one.</summary>
    public (TestPeer Peer, Character Vehicle) JoinWithVehicle(int ping = 0)
    {
        var peer = Join(ping);
        Character vehicle = null!;
        Do(() =>
        {
            var owner = World.OwnerSystem.CreateOwner();
            owner.TeamIndex = owner.OwnerId;
            Room.OwnerComponent.Bind(peer, owner);
            vehicle = AddVehicle(owner.OwnerId);
        });
        return (peer, vehicle);
    }

    public Character AddVehicle(byte ownerId)
    {
        var config = new CharacterConfig
        {
            ConfigId = ownerId, Speed = 10, Size = new Vector2(2, 3), MaxHealth = 100, ShootOffset = 2, WeaponPivot = 0.5f,
        };
        return World.CharacterSystem.CreateCharacter(Battlefield.Describe(config, new Vector2(10 * ownerId, 0), ownerId, ownerId))!;
    }

    public void Request(TestPeer peer, INetworkRequest request)
    {
        request.TemporaryIdentifier = 0;
        Room.HandleRequest(request, peer, null);
        Pass(0);
    }

    public void InitializeContextStorage(ContextStorage storage)
    {
    }

    public void InitializeContext(BaseContext context)
    {
    }

    public void Dispose()
    {
        Room.Terminate();
        Clock.Reset();
    }
}
