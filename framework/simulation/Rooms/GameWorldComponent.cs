/*
 * Updates the world on each tick and turns what happened into GameInfoEvents. World callbacks keep
 * a reporter for each replicated object and queue damage and destroyed characters; after the
 * update, SendChanges collects the reporters' output and the queues and sends them to the peers in
 * _informPeers. A NeedSync request adds its peer to that list and sets _fullSync, which makes the
 * next tick report full state. _info is the event being filled, and Append and AppendMovement may
 * send it and start another midway, so code must not hold on to it across those calls.
 */
using Vek.Cloud;
using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Time;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.Transport;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Damage;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;
using Vek.Simulation.Obstacles;
using Vek.Simulation.World;

namespace Vek.Simulation.Rooms;

/// <summary>
/// Ticks the room's world and sends the changes to the clients. A client gets no updates until it reports ready; the next tick then sends
/// the full state to all ready clients.
/// </summary>
public sealed class GameWorldComponent : IContextComponent
{
    // The maximum length of an event's lists.
    private const int MaxParams = byte.MaxValue;

    private readonly List<IClientPeer> _informPeers = []; // in the order in which they became ready
    private readonly List<CharacterReporter> _characterReporters = [];
    private readonly List<AmmoReporter> _ammoReporters = [];
    private readonly List<CollectableReporter> _collectableReporters = [];
    private readonly List<DynamicObstacleReporter> _dynamicObstacleReporters = [];
    private readonly List<IEntityReporter> _entityReporters = [];

    // Collected since the last event.
    private readonly List<DamageInfoParam> _damageInfoParams = [];
    private readonly List<CharacterInfoParam> _destroyedCharactersInfo = [];
    private readonly List<CharacterInfoParam> _movementInfoParams = [];

    private readonly SharedFrame _frame = new();

    private GameInfoEvent _info = null!; // only while it is filled
    /// <summary>
    /// Stays set until SendChanges has run, so it survives ticks on which no client is ready.
    /// </summary>
    private bool _fullSync = true;

    public GameWorld GameWorld { get; } = new();

    public void Init(BaseContext context) => GameWorld.AttachHandlers(this);

    [UpdateHandler(CloudConfig.Simulation.UpdateTimestamp)]
    public void Update()
    {
        var point = PerformanceMeter.Register(WorldPerformancePointType.BattleUpdate);
        var worldPoint = PerformanceMeter.Register(WorldPerformancePointType.BattleWorldUpdate);
        GameWorld.Update();
        worldPoint?.Done();
        // With no ready client the queues are still emptied, or they would grow on every tick. A
        // client that becomes ready later starts from the full state, so it does not need them.
        if (_informPeers.Count > 0)
            SendChanges();
        else
            ClearPending();

        point?.Done();
    }

    [RequestHandler(RequestCode.Battle.NeedSync, IsRateLimited = true)]
    public INetworkResponse? OnPeerReady(INetworkRequest request, IClientPeer peer)
    {
        // Set even for a peer that is already listed, so a client can ask for the full state
        // again. The check below keeps a repeated request from listing the peer twice, which would
        // send it every event twice.
        _fullSync = true;
        if (!_informPeers.Contains(peer))
            _informPeers.Add(peer);

        return null;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => _informPeers.Remove(peer);

    [OnTerminateContextHandler]
    public void OnTerminate() => GameWorld.Stop();

    [CharacterCreatedHandler]
    public void OnCharacterCreated(Character character) => _characterReporters.Add(new CharacterReporter(character));

    [CharacterDestroyedHandler]
    public void OnCharacterDestroyed(Character character)
    {
        // Relies on OnCharacterCreated having added the reporter; an index of -1 would throw on
        // the next line. The full info is generated now because the reporter is dropped and will
        // not be asked on the next send.
        var index = _characterReporters.FindIndex(reporter => reporter.Character == character);
        _destroyedCharactersInfo.Add(_characterReporters[index].GenerateInfo(onlyChanges: false)!);
        _characterReporters.RemoveAt(index);
    }

    [AmmoCreatedHandler]
    public void OnAmmoCreated(Ammo ammo)
    {
        if (ammo.AmmoConfig is not CustomAmmoConfig) // custom ammo is not replicated
            _ammoReporters.Add(AmmoFactory.CreateAmmoReporter(ammo));
    }

    /// <summary>
    /// Custom ammo reaches this handler without a reporter, so finding no match is a normal case.
    /// </summary>
    [AmmoDestroyedHandler]
    public void OnAmmoDestroyed(Ammo ammo) => _ammoReporters.FastRemoveFirst(reporter => reporter.Ammo == ammo);

    [CollectableCreatedHandler]
    public void OnCollectableCreated(CollectableItem item) => _collectableReporters.Add(new CollectableReporter(item));

    [CollectableDestroyedHandler]
    public void OnCollectableDestroyed(CollectableItem item) => _collectableReporters.FastRemoveFirst(reporter => reporter.Item == item);

    [EntityCreatedHandler]
    public void OnEntityCreated(IEntity entity)
    {
        if (GameWorld.EntitySystem.ConfigStorage.GetConfig(entity.EntityConfigId) is not { } config)
        {
            Log.Error("game world component :: cannot replicate an entity with config id = " + entity.EntityConfigId);
            return;
        }

        // No reporter for the config type means that the entity is not replicated, and this is not
        // logged.
        if (GameWorld.EntitySystem.Factory.CreateReporter(config.GetType()) is not { } reporter)
            return;

        reporter.Init(entity);
        _entityReporters.Add(reporter);
    }

    [EntityDestroyedHandler]
    public void OnEntityDestroyed(IEntity entity) => _entityReporters.FastRemoveFirst(reporter => reporter.Entity == entity);

    [DynamicObstacleCreatedHandler]
    public void OnDynamicObstacleCreated(DynamicObstacle obstacle) => _dynamicObstacleReporters.Add(new DynamicObstacleReporter(obstacle));

    [DamageHandler]
    public void OnDamage(DamageSystem.DamageInfo damageInfo)
    {
        var param = InfoPool.Rent<DamageInfoParam>();
        param.NeedReliable = true;
        param.VictimCharacterId.Value = damageInfo.Victim.CharacterId;
        // The field is a short, so larger damage is capped at 32767. A plain cast would wrap:
        // 40000 would become -25536.
        param.Damage.Value = (short)Math.Min(damageInfo.Damage, short.MaxValue);
        param.IsDeadly.Value = damageInfo.Victim.Health <= 0;
        param.DamageType.Value = damageInfo.DamageType;
        // Damage without ammo or without a damager leaves these fields unset.
        if (damageInfo.Ammo != null)
            param.AmmoId.Value = damageInfo.Ammo.AmmoId;
        if (damageInfo.Damager != null)
            param.DamagerCharacterId.Value = damageInfo.Damager.CharacterId;

        _damageInfoParams.Add(param);
    }

    private void SendChanges()
    {
        var onlyChanges = !_fullSync;
        _info = CreateInfo();
        foreach (var reporter in _characterReporters)
        {
            var param = reporter.GenerateInfo(onlyChanges);
            // A null param does not match this pattern; it goes to Append, which ignores it.
            // Unreliable character params are held back until everything else has been added.
            if (param is { NeedReliable: false })
                _movementInfoParams.Add(param);
            else
                Append(param, static info => info.Characters);
        }

        foreach (var reporter in _ammoReporters)
            Append(reporter.GenerateInfo(onlyChanges), static info => info.Ammo);
        foreach (var reporter in _collectableReporters)
            Append(reporter.GenerateInfo(onlyChanges), static info => info.Collectables);
        foreach (var reporter in _dynamicObstacleReporters)
            Append(reporter.GenerateInfo(onlyChanges), static info => info.DynamicObstacles);
        // Entity reporters receive _fullSync itself, so their argument is true on a full tick,
        // when the other reporters get false.
        foreach (var reporter in _entityReporters)
            Append(reporter.GenerateInfo(_fullSync), static info => info.Entities);
        foreach (var param in _damageInfoParams)
            Append(param, static info => info.Damages);

        // These go last in case the event is split, because a client ignores damage to a destroyed character.
        foreach (var param in _destroyedCharactersInfo)
            Append(param, static info => info.Characters);

        AppendMovement();
        Send(_info);
        ClearPending();
        // Reset only after the last send, because CreateInfo reads it: each event of a full tick
        // must be reliable, including those started by a split.
        _fullSync = false;
    }

    // A lost reliable event holds up all later ones until it is resent, and in a fight nearly every tick has something reliable.
    // Movement therefore travels in an unreliable event of its own, or every vehicle would stall at each loss.
    private void AppendMovement()
    {
        // One damage and three movements give two events, a reliable one with the damage and an
        // unreliable one with the movements. If nothing so far is reliable, the movements join the
        // current event. On a full tick the second event is reliable too.
        if (_info.IsReliable && _movementInfoParams.Count > 0)
        {
            Send(_info);
            _info = CreateInfo();
        }

        foreach (var param in _movementInfoParams)
            Append(param, static info => info.Characters);
    }

    private GameInfoEvent CreateInfo()
    {
        var info = GameInfoEvent.Rent();
        info.Timestamp.Value = TimeInfo.GlobalTimestamp;
        info.IsReliable = _fullSync;
        return info;
    }

    /// <summary>
    /// Adds a param to one list of the current event, and starts a new event when that list is
    /// full. The limit applies per list: 300 reliable characters give an event with 255 and another
    /// with 45, while 255 characters and 255 ammo fit together.
    /// </summary>
    private void Append<T>(T? param, Func<GameInfoEvent, ArrayParam<T>> listOf)
        where T : InfoParam, new()
    {
        if (param == null)
            return;

        if (listOf(_info).Params.Count == MaxParams)
        {
            _info.IsReliable = true; // the next one may overtake it, and then it would be dropped
            Send(_info);
            _info = CreateInfo();
        }

        // The list is looked up again, because the split above may have replaced _info. One
        // reliable param makes the whole event reliable, and later params cannot undo that.
        listOf(_info).Add(param);
        _info.IsReliable |= param.NeedReliable;
    }

    private void Send(GameInfoEvent info)
    {
        info.Retain(); // otherwise the first completed send would return it to the pool
        // The frame is shared by the sends of one event, so it must be emptied before the next
        // event uses it.
        _frame.Clear();
        foreach (var peer in _informPeers)
            peer.Send(info, _frame);

        info.Release();
    }

    private void ClearPending()
    {
        _damageInfoParams.Clear();
        _destroyedCharactersInfo.Clear();
        _movementInfoParams.Clear();
    }
}
