/*
 * Mirrors the hero's battle server room and lets its master change it. Server data enters through
 * UpdateInfo, UpdateMasterPlayer, AddPlayer and RemovePlayer, which store it and then notify
 * CallbackManager. Local changes go the other way: the Change methods check the hero's rights and
 * then send a request. Config and filter changes are applied locally and sent at once, property
 * changes are applied at once but sent by the next Update, and a new master is only requested.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Client;

namespace Vek.Cloud.Client.GameServer;

/// <summary>The client's copy of the hero's room, kept current by <see cref="GameServerObserver"/>.</summary>
internal sealed class Room : IRoom
{
    private readonly List<IPlayer> _players = [];
    private DataTable _filter = [];
    private DataTable _properties = [];

    // The properties as last received, without local changes.
    private DataTable _syncProperties = [];
    /// <summary>
    /// Set by local property changes and cleared by Update after sending, so several changes
    /// between two updates cost one request.
    /// </summary>
    private bool _needSendRoomProperties;

    /// <summary>
    /// Events stay off because GameServerObserver has not yet stored this room; it announces the
    /// finished object through OnRoomJoined.
    /// </summary>
    public Room(RoomParam info) => UpdateInfo(info, fireEvent: false);

    public string Hash { get; private set; } = string.Empty;

    public int Id { get; private set; }

    public string RoomName { get; private set; } = string.Empty;

    public long CreatedTimestamp { get; private set; }

    public bool Destroyed { get; set; }

    public IPlayer? MasterPlayer { get; private set; }

    public IReadOnlyList<IPlayer> Players => _players;

    public int PlayersCount => _players.Count;

    public IRoomConfig RoomConfig { get; private set; } = Rooms.RoomConfig.Default();

    public IDataTable Filter => _filter;

    public IDataTable Properties => _properties.Clone();

    /// <summary>Applies the fields that the record carries.</summary>
    public void UpdateInfo(RoomParam info, bool fireEvent)
    {
        // Null silences the notifications below while the values are still applied.
        var callbacks = fireEvent ? CallbackManager.Instance : null;
        // A field that the record lacks keeps its present value, so a partial record changes just
        // what it carries.
        CreatedTimestamp = info.CreatedTimestamp.ValueOr(CreatedTimestamp);
        Id = info.Id.ValueOr(Id);
        Hash = info.Hash.ValueOr(Hash);

        if (info.RoomName.IsInitialized)
        {
            RoomName = info.RoomName.Value;
            callbacks?.OnRoomNameChanged();
        }

        if (info.RoomConfig.IsInitialized)
        {
            RoomConfig = info.RoomConfig.Value;
            callbacks?.OnRoomConfigChanged();
        }

        if (info.Filter.IsInitialized)
        {
            _filter = info.Filter.Value.Clone();
            callbacks?.OnRoomFilterChanged(null);
        }

        if (info.Properties.IsInitialized)
        {
            _properties = info.Properties.Value.Clone();
            // The comparison uses the last received table, not the local one. If the server last
            // sent a = 1, the hero set a = 2 and the server now confirms a = 2, the change from 1
            // to 2 is still reported.
            var changes = _syncProperties.Changes(_properties);
            _syncProperties = _properties.Clone();
            callbacks?.OnRoomPropertiesChanged(changes);
        }

        if (info.MasterPlayer.IsInitialized)
        {
            MasterPlayer = PlayerStorage.Instance.OnPlayerInfoReceived(info.MasterPlayer);
            callbacks?.OnRoomMasterChanged(MasterPlayer);
        }

        PlayerStorage.Instance.FillPlayers(_players, info.Players.Params);
    }

    public void UpdateMasterPlayer(PlayerParam info)
    {
        Log.Info("UpdateMasterPlayer");
        if (!info.IsInitialized)
            return;

        MasterPlayer = PlayerStorage.Instance.OnPlayerInfoReceived(info);
        Log.Info("MasterPlayer = " + MasterPlayer.PlayerIdentifier);
        CallbackManager.Instance.OnRoomMasterChanged(MasterPlayer);
    }

    public void AddPlayer(IPlayer player)
    {
        // The list is updated before the callback, so a handler already finds the player in
        // Players. RemovePlayer keeps the same order, and its handlers no longer find the player
        // there.
        _players.Add(player);
        CallbackManager.Instance.OnPlayerJoinedRoom(player);
    }

    public void RemovePlayer(IPlayer player)
    {
        _players.Remove(player);
        CallbackManager.Instance.OnPlayerLeftRoom(player);
    }

    /// <summary>Sends the properties when they were changed locally. Called once a frame.</summary>
    public void Update()
    {
        if (!_needSendRoomProperties)
            return;

        // The flag is cleared after the send, so an exception in sending leaves the change pending
        // for the next update.
        SendRoomProperties();
        _needSendRoomProperties = false;
    }

    public void SendRoomProperties()
    {
        var request = NetworkPool.GetOperation<ChangeRoomPropertiesRequest>();
        // The whole table goes out, not just the changed entries.
        request.Properties.Value = _properties;
        NetworkEngine.Instance.Send(request);
    }

    public bool ChangeMasterPlayer(IPlayer? player)
    {
        if (!IsInRoomAndMaster())
            return false;

        var request = NetworkPool.GetOperation<ChangeMasterPlayerRequest>();
        // No player is sent as 0. MasterPlayer is not touched here; it changes when the server
        // reports the new master.
        request.PlayerId.Value = player?.PlayerIdentifier ?? 0;
        NetworkEngine.Instance.Send(request);
        return true;
    }

    public bool ChangeRoomConfig(IRoomConfig? config)
    {
        // Null is replaced before the comparison, so a request for the default config is also
        // refused when the room already has it.
        config ??= Rooms.RoomConfig.Default();
        if (!IsInRoomAndMaster() || !RoomConfigComparator.IsDiffer(RoomConfig, config))
            return false;

        // Copying cuts the tie to the caller's object: editing that object later can't alter the
        // room's config without a request.
        var copy = new RoomConfig
        {
            IsVisible = config.IsVisible, IsOpen = config.IsOpen, MaxPlayers = config.MaxPlayers, Unique = config.Unique,
        };
        RoomConfig = copy;

        var request = NetworkPool.GetOperation<ChangeRoomConfigRequest>();
        request.Config.Value = copy;
        NetworkEngine.Instance.Send(request);
        return true;
    }

    public bool ChangeFilter(DataTable? filter)
    {
        if (!IsInRoomAndMaster() || !DataTableComparator.IsMergeDiffer(_filter, filter))
            return false;

        // The merge takes effect locally without waiting for the server, and the full merged
        // filter is sent. Two changes in one frame therefore make two requests, unlike property
        // changes.
        _filter.Merge(filter);
        var request = NetworkPool.GetOperation<ChangeRoomFilterRequest>();
        request.Filter.Value = _filter;
        NetworkEngine.Instance.Send(request);
        return true;
    }

    public bool ChangeProperties(DataTable? properties)
    {
        if (!IsInRoomAndMaster() || !DataTableComparator.IsMergeDiffer(_properties, properties))
            return false;

        // Readers of Properties see the merged values at once, while the request waits for Update.
        _properties.Merge(properties);
        _needSendRoomProperties = true;
        return true;
    }

    public bool ChangeProperty(object? key, object value)
    {
        if (!IsInRoomAndMaster() || key == null || ReferenceEquals(_properties.GetValueOrDefault(key), value))
            return false;

        Log.Error($"ChangeProperty key = {key}; value = {value}");
        _properties[key] = value;
        _needSendRoomProperties = true;
        return true;
    }

    public override string ToString() =>
        $"room = {{ room id = {Id}, hash = {Hash}, name = {RoomName}, players = {PlayersCount}, master = {MasterPlayer} }}"
        + $"\nconfig = {RoomConfig}\nfilter = {_filter}\nproperties = {_properties}";

    /// <summary>
    /// InRoom must come first, as the second check dereferences the current room. A master who is
    /// known to be someone else is refused; with no known master the comparison is null != false,
    /// which is true, so the change is allowed.
    /// </summary>
    private static bool IsInRoomAndMaster() =>
        Require.InRoom() && Require.That(GameServerManager.Instance.Room!.MasterPlayer?.IsMe != false, "You are not a master player");
}
