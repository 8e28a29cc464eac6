/*
 * Runs one whole client without graphics, driven from outside step by step. Datagrams enter
 * through Receive, which decodes them into operations for LocalClient; what the client sends is
 * batched into bytes and leaves through the send callback. Frame lets the scripted drivers act and
 * then advances the client, and Describe turns its state into a snapshot to compare with the
 * server's. One instance plays several battles, so each Connect must be followed by a Leave before
 * the next.
 */
using Vek.Cloud.Rooms;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Client;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Tests.Entities;
using Vek.Simulation.Tests.Skirmish;
using Vek.Testing;

namespace Vek.Simulation.Tests.Client;

/// <summary>
/// A headless client for one player. It runs in a <see cref="SeparateProcess"/> and exchanges only primitive data with the test.
/// </summary>
public sealed class ScriptedPlayer
{
    private readonly LocalClient _client;
    private readonly int _userId;
    private readonly Drivers _drivers;
    private readonly Boulder _boulder = new();
    /// <summary>
    /// Holds each weapon kind once, however often it is fired. Connect does not clear it, so it
    /// covers all battles of this instance.
    /// </summary>
    private readonly HashSet<int> _seenWeapons = [];
    private LogCapture _log = new();
    private int _damage;

    public ScriptedPlayer(int userId, TimeProvider time, Action<byte[], bool, bool> send)
    {
        _userId = userId;
        NetworkPool.IsEnabled = true;
        _client = new LocalClient(time);
        var batch = new OperationBatch((data, isReliable, isOrdered) => send(data.ToArray(), isReliable, isOrdered));
        _client.OnSent += operation => batch.Send(operation);

        // Registered here and not in Connect, so that a second battle does not add the same
        // factories and observers again.
        Flag.Register(EntityManager.Instance.Factory);
        CharacterBehaviourCreateDelegate.Add(_ => new VehicleView());
        AmmoBehaviourCreateDelegate.Add(_ => new ShotView());
        _drivers = new Drivers(userId);
        _ = new EventObserver<AmmoCreatedEvent>(OnAmmoCreated);
        _ = new EventObserver<CharacterDamageEvent>(OnDamage);
    }

    public bool IsTruce { get; set; }

    /// <summary>Total damage reported to this client since it joined.</summary>
    public int Damage => _damage;

    public int SeenWeapons => _seenWeapons.Count;

    /// <summary>The errors logged since it joined.</summary>
    public string[] Errors => [.. _log.Errors];

    public void Connect(string passport)
    {
        _damage = 0;
        _log.Dispose();
        _log = new LogCapture();
        // Leave clears GameplayManager, so the arena is added anew for each battle, before joining
        // lets the server's state in.
        Arena.AddFixtures(GameplayManager.Instance.FixtureSystem);
        new DynamicObstacleEvent(_boulder).Launch();
        _client.Join(_userId, RoomPassport.Deserialize(passport)!);
    }

    public void Leave()
    {
        _client.Engine.Disconnect(DisconnectCode.ClientLeaveServer);
        GameplayManager.Instance.Clear();
        _drivers.Clear();
    }

    /// <summary>Handles a datagram from the server.</summary>
    public void Receive(byte[] data)
    {
        var reader = DataReader.GetBinaryReader(data);
        // One datagram may carry several operations, which are handled in the order written.
        // Reading ends with the data or at the first null from Deserialize; what follows that is
        // ignored.
        while (!reader.IsEndOfData && NetworkOperationFactory.Deserialize(reader) is { } operation)
            _client.Receive(operation);
    }

    public void Frame(int milliseconds)
    {
        // The drivers count in seconds, the client in milliseconds: 50 becomes 0.05. The f
        // matters, as integer division would give 0 for less than a second. Drivers go first so
        // that their input is part of this frame.
        _drivers.Step(milliseconds / 1000f, IsTruce);
        _client.Frame(milliseconds);
    }

    /// <param name="asDrawn">True for the displayed state; false for the last state received from the server.</param>
    public Dictionary<string, double[]> Describe(bool asDrawn)
    {
        var snapshot = new WorldSnapshot();
        foreach (var character in CharacterManager.Instance.Storage.Characters)
            snapshot.Add(character, asDrawn ? character.Position : character.ServerPosition, asDrawn);

        foreach (var ammo in AmmoManager.Instance.NetworkObserver.Ammo)
            snapshot.Add(ammo);

        foreach (var item in _client.Battle.GetCollectableItems())
            snapshot.Add(item);

        // The cast holds as long as flags are the only entities in the battle; another kind would
        // throw here.
        foreach (var flag in EntityManager.Instance.GetEntities(_ => true))
            snapshot.Add((Flag)flag);

        // The stone has only a displayed state here, so it is left out when the last received
        // state is asked for.
        if (asDrawn)
            snapshot.AddStone(_boulder.Position, _boulder.Direction);

        return snapshot;
    }

    private void OnAmmoCreated(AmmoCreatedEvent e) => _seenWeapons.Add(Weapons.GetKind(e.Ammo.AmmoConfig));

    private void OnDamage(CharacterDamageEvent e) => _damage += e.Damage;

    /// <summary>This client's view of the arena's pushable stone.</summary>
    private sealed class Boulder : IDynamicObstacleBehaviour
    {
        public short ObstacleId => Arena.Stone.ObstacleId;

        public IShape Shape { get; } = Arena.Stone.CreateShape();

        /// <summary>
        /// Position and direction live in the shape itself, so there is no second copy that could
        /// drift from the outline.
        /// </summary>
        public Vector2 Position
        {
            get => Shape.Position;
            set => Shape.Position = value;
        }

        public Vector2 Direction
        {
            get => Shape.Direction;
            set => Shape.Direction = value;
        }

        public byte ControlledOwnerId { get; set; }

        public bool IsMyOwner(byte ownerId) => OwnerManager.Instance.IsMyOwner(ownerId);
    }
}
