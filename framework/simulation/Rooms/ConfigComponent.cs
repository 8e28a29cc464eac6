/*
 * Replicates four config storages, three owned here and one by the world's entity system, always
 * as a whole in one BattleConfigurationEvent. The event goes to each peer as it joins, and to the
 * room once AddComplexConfig has filled the storages. A peer's flag in _peersSyncData starts as
 * false on joining, turns true on its ConfirmConfig request and is removed when it leaves.
 */
using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Collectables;
using Vek.Simulation.Configurations;
using Vek.Simulation.Entities;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Rooms;

/// <summary>Holds the battle's configs, sends them to each client and tracks the confirmations.</summary>
public sealed class ConfigComponent : IContextComponent
{
    private readonly Dictionary<IClientPeer, bool> _peersSyncData = []; // true once the peer has confirmed
    private RoomContext _roomContext = null!;

    public AmmoConfigStorage AmmoConfigStorage { get; } = new();

    public CharacterConfigStorage CharacterConfigStorage { get; } = new();

    public CollectableConfigStorage CollectableConfigStorage { get; } = new();

    /// <summary>True if every connected client has confirmed a config at least once.</summary>
    public bool AreAllPeersSynchronized => !_peersSyncData.ContainsValue(false);

    private EntityConfigStorage EntityConfigStorage => _roomContext.GameWorldComponent.GameWorld.EntitySystem.ConfigStorage;

    public void Init(BaseContext context) => _roomContext = (RoomContext)context;

    /// <summary>Fills the storages and broadcasts them. Call once per battle. Throws on a duplicate ID within a storage.</summary>
    public void AddComplexConfig(
        IEnumerable<CharacterConfig> characterConfigs,
        IEnumerable<AmmoConfig> ammoConfigs,
        IEnumerable<CollectableConfig> collectableConfigs,
        IEnumerable<BaseEntityConfig> entityConfigs)
    {
        foreach (var config in characterConfigs)
            CharacterConfigStorage.AddConfig(config.ConfigId, config);
        foreach (var config in ammoConfigs)
            AmmoConfigStorage.AddConfig(config.ConfigId, config);
        foreach (var config in collectableConfigs)
            CollectableConfigStorage.AddConfig(config.ConfigId, config);
        foreach (var config in entityConfigs)
            EntityConfigStorage.AddConfig(config.EntityConfigId, config);

        // Sent after all four loops, because the event carries the full storages. If a loop
        // throws, the configs added before it stay stored and nothing is broadcast.
        _roomContext.Broadcast(DescribeBattle());
    }

    [OnPeerJoinedHandler]
    public void OnPeerJoin(IClientPeer peer, object[]? data)
    {
        // The indexer resets the flag of a peer that is already listed, where Add would throw.
        _peersSyncData[peer] = false;
        peer.Send(DescribeBattle());
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => _peersSyncData.Remove(peer);

    [RequestHandler(RequestCode.Battle.ConfirmConfig)]
    public INetworkResponse? OnConfirmConfigRequest(INetworkRequest request, IClientPeer peer)
    {
        // Without this check, a confirmation from a peer that is not listed would add an entry
        // that no later leave event might remove.
        if (_peersSyncData.ContainsKey(peer))
            _peersSyncData[peer] = true;

        return null;
    }

    /// <summary>
    /// Serializes the storages as they are now, so a peer that joins before AddComplexConfig gets
    /// their contents up to that point and the rest by the broadcast.
    /// </summary>
    private BattleConfigurationEvent DescribeBattle()
    {
        var configuration = NetworkPool.GetOperation<BattleConfigurationEvent>();
        configuration.CharacterConfigStorage.Value = CharacterConfigStorage.Serialize();
        configuration.AmmoConfigStorage.Value = AmmoConfigStorage.Serialize();
        configuration.CollectableConfigStorage.Value = CollectableConfigStorage.Serialize();
        configuration.EntityConfigStorage.Value = EntityConfigStorage.Serialize();
        return configuration;
    }
}
