/*
 * Sets up a battle as a client sees it, with no real server: the constructor connects a
 * LocalClient and hands it an owner list, as a server would. Tests then place vehicles, blocks and
 * shots in the scene and call Pass, which moves the clock, the client and the engine forward in
 * equal steps. Shots are dated by that same clock, so their flight doesn't depend on the speed of
 * the machine.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Simulation.Owners;
using Vek.Testing;
using Vek.Toolkit.Battle;

namespace Vek.Toolkit.Tests.Battle;

/// <summary>A client battle scene on a manually stepped clock. The local player is owner 1, and the test acts as the server.</summary>
internal sealed class BattleStage : IDisposable
{
    private const int FrameMs = 20;

    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly HeadlessHost _host = new();

    public BattleStage()
    {
        Client = new LocalClient(_time);
        Client.Connect();
        // This equals 1 * 100, the unique identifier that the loop below gives to owner 1, and so
        // makes that owner the local player. Owner 2 gets 200.
        OwnerManager.Instance.HeroUserId = () => 100;
        var owners = new OwnerInfoEvent();
        for (byte id = 1; id <= 2; id++)
        {
            var owner = new Owner(id) { TeamIndex = id };
            owner.SetUserData(OwnerUserData.UniqueIdentifierKey, id * 100);
            owner.SetUserData(OwnerUserData.OpponentKey, "opponent");
            owners.Owners.Add(new OwnerParam { Value = owner });
        }

        Client.Receive(owners);
    }

    public LocalClient Client { get; }

    public void Dispose()
    {
        _host.Dispose();
        Client.Dispose();
    }

    /// <summary>
    /// Runs whole frames of 20 ms, so other durations are rounded up: 50 takes three frames, or 60
    /// ms. The clock moves first, so that the client and the engine step see the time of the new
    /// frame.
    /// </summary>
    public void Pass(int milliseconds)
    {
        for (var passed = 0; passed < milliseconds; passed += FrameMs)
        {
            _time.Advance(TimeSpan.FromMilliseconds(FrameMs));
            Client.Frame(FrameMs);
            _host.StepOnce(FrameMs / 1000f);
        }
    }

    /// <summary>Adds a 2 x 2 vehicle with its muzzle at its center, one unit high, registered under the character id.</summary>
    public Tank AddTank(int characterId, Vector2 position, byte ownerId)
    {
        var character = new Character(new CharacterConfig()) { CharacterId = characterId, OwnerId = ownerId, Position = position };
        var tank = AddBlock<Tank>("Character", position);
        tank.Setup(character);
        CharacterManager.Instance.Storage.CharacterBehaviours.Add(tank);
        return tank;
    }

    /// <summary>Adds a solid 2 x 2 block on the given physics layer.</summary>
    public T AddBlock<T>(string layer, Vector2 position)
        where T : Component, new()
    {
        var block = new SceneObject(layer) { Layer = PhysicsLayers.Of(layer) };
        block.Transform.Position = position.ToVector3();
        // With a height of 4 around its position, the block reaches from 2 below to 2 above it,
        // across the path of shots that leave one unit high.
        block.Add(new BoxCollider { Size = new Vector3(2, 4, 2) });
        return block.Add<T>();
    }

    /// <summary>Creates a collidable view of a shot that was fired age milliseconds ago.</summary>
    public T Show<T>(CharacterBehaviour shooter, Ammo ammo, int age = 0)
        where T : AmmoBehaviour, new()
    {
        // Replaces any earlier timestamp. With an age of 500 and a speed of 10 per second, the
        // server's bullet is already 5 units away.
        ammo.CreationTimestamp = TimeInfo.GlobalTimestamp - age;
        var shot = new SceneObject("shot");
        shot.Add(new RigidBody { IsFast = true });
        shot.Add(new SphereCollider { Radius = 0.2f, IsTrigger = true });
        var view = shot.Add<T>();
        view.Setup(shooter, ammo);
        return view;
    }

    public sealed class Tank : CharacterBehaviour
    {
        public Vector2 Muzzle { get; set; }

        public Vector2? AimedAt { get; private set; }

        /// <summary>
        /// The offset is added along the axes of the scene and doesn't turn with the vehicle.
        /// </summary>
        public override Vector3 GetShootPosition(Ammo ammo) => (Position2d + Muzzle).ToVector3() + Vector3.Up;

        public override void AimDuringPeriod(Vector2 direction) => AimedAt = direction;
    }
}
