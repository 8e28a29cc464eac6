using Vek.Cloud.Messages;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Lobby;

/// <summary>
/// Players who want to go into one battle together. An emptied group waits, without a name that anybody knows, until somebody asks for a
/// new one.
/// </summary>
public sealed class GroupContext : BaseContext
{
    public const int DefaultMaxPlayers = 12;

    private const int NameLength = 32;
    private const int CheckPeriod = 5000;

    private static int _groupCounter;

    private readonly PeerSlots _slots = new();
    private readonly Lock _admission = new(); // whoever joins, takes over or ends the group decides under it
    private volatile Description _description;
    private volatile bool _isIdle;
    private volatile bool _transitionProtocolActivated;
    private volatile bool _roomDisabled;
    private volatile bool _isOver;
    private RoomPassport? _passport;

    /// <summary>An idle group.</summary>
    public GroupContext(ContextStorage storage)
        : base(storage)
    {
        _description = Description.OfIdleGroup();
        _isIdle = true;
        Log.Info("Group context created, group id = " + GroupId);
    }

    /// <summary>A group for a player who is on the way to it.</summary>
    public GroupContext(IClientPeer firstPeer, string groupName, IGroupCreationOptions options, ContextStorage storage)
        : base(storage)
    {
        _description = new Description(groupName, options);
        _slots.Reserve(firstPeer);
    }

    public int GroupId => _description.Id;

    /// <summary>What joiners ask for.</summary>
    public string GroupName => _description.Name;

    public IGroupCreationOptions CreationOptions => _description.Options;

    /// <summary>Global milliseconds.</summary>
    public long CreatedTimestamp => _description.CreatedTimestamp;

    public GroupPlayersComponent PlayersComponent { get; } = new();

    public PlayerInfoComponent PlayerInfoComponent { get; } = new();

    public RoomJoiningComponent RoomJoiningComponent { get; } = new();

    public TimeSyncComponent TimeSyncComponent { get; } = new();

    public KickOutComponent KickOutComponent { get; } = new(CloudConfig.Common.KickOutLobbyTimeout);

    /// <summary>Those who are here and those who are on their way.</summary>
    public int PlayersCount => _slots.Count;

    public bool CanJoin =>
        !_isOver && !_transitionProtocolActivated && !_roomDisabled
        && PlayersCount < Math.Min(CreationOptions.Config.MaxPlayers, CloudConfig.Room.MaxPlayersLimit);

    /// <summary>Nobody is here and nobody is to come.</summary>
    public bool IsIdle => _isIdle;

    public void SetRoomDisabled(bool isDisabled) => _roomDisabled = isDisabled;

    public bool IsFitFilter(DataTable? userData) => FilterCompare.IsFit((DataTable)CreationOptions.Filter, userData);

    /// <summary>Keeps a place for the peer when the group has this name, suits the player and has room.</summary>
    public bool TryReserveSlot(IClientPeer peer, string groupName, DataTable? userData)
    {
        lock (_admission)
        {
            if (GroupName != groupName || !IsFitFilter(userData) || !CanJoin)
                return false;

            _slots.Reserve(peer);
            return true;
        }
    }

    /// <summary>Makes an idle group the one that the peer asks for.</summary>
    public bool TryTakeOver(IClientPeer peer, string groupName, IGroupCreationOptions options)
    {
        lock (_admission)
        {
            if (!_isIdle || _isOver)
                return false;

            _isIdle = false;
            _description = new Description(groupName, options);
            _slots.Reserve(peer);
            return true;
        }
    }

    /// <summary>The peer will not come.</summary>
    public void ReleaseSlot(IClientPeer peer)
    {
        _slots.Release(peer);
        Schedule(EndWhenAbandoned);
    }

    /// <summary>Sends the whole group into a battle.</summary>
    /// <param name="force">Also when it is on its way already.</param>
    /// <param name="userData">The token of the passport.</param>
    public void ProcessRoomTransition(bool force, string userData)
    {
        if (_transitionProtocolActivated && !force)
            return;

        _transitionProtocolActivated = true;
        Log.Info($"group {GroupId} transition protocol activated");
        var config = CreationOptions.Config;
        if (RoomJoiningComponent.SelectGameServer(config.MaxPlayers) is not { } server)
        {
            OnTransitionProtocolFailed();
            return;
        }

        Log.Info($"Group {GroupId} transition protocol selected server = {server}");
        var options = new RoomCreationOptions
        {
            Filter = CreationOptions.Filter,
            Properties = CreationOptions.Properties,
            Config = new RoomConfig { IsVisible = true, IsOpen = false, Unique = true, MaxPlayers = config.MaxPlayers },
        };
        _passport = new RoomPassport(server.Ip, server.PortTcp, server.PortUdp, GroupName, userData, isOfflineMode: false, options);
        GetComponent<IPassportStorageComponent>()?.SavePassport(_passport);
        ForEachPeer(SendToRoom);
    }

    [OnPeerJoinedHandler]
    internal void OnJoined(IClientPeer peer, object[]? data)
    {
        Log.Info("Peer joined group");
        _slots.Take(peer);

        // The others may have left for the battle, or been sent home, while this one was on the way.
        if (_transitionProtocolActivated && _passport == null)
            peer.Disconnect(DisconnectCode.ContextTerminate);
        else
            SendToRoom(peer);
    }

    [OnPeerLeftHandler]
    internal void OnLeft(IClientPeer peer) => _slots.Release(peer);

    [RequestHandler(RequestCode.Lobby.GroupRoomTransition)]
    internal INetworkResponse? OnTransitionRequest(INetworkRequest request, IClientPeer peer)
    {
        ProcessRoomTransition(false, string.Empty);
        return NetworkOperationFactory.CreateResponse(request);
    }

    /// <summary>Those who were to come may have died on the way: then nobody leaves, and nobody else would notice.</summary>
    [UpdateHandler(CheckPeriod)]
    internal void EndWhenAbandoned()
    {
        if (!_isIdle && PlayersCount == 0)
            Destroy();
    }

    /// <summary>Sends home who is still here; an empty group waits for its next use, or ends when enough others do.</summary>
    internal void Destroy()
    {
        if (PeersAmount > 0)
        {
            Log.Info($"Can not clear group id = {GroupId} case peers count = {PeersAmount}");
            ForEachPeer(peer => peer.Disconnect(DisconnectCode.ContextTerminate));
            return; // the last one to leave comes here again
        }

        var group = ServerConfig.LobbyServer.Group;
        lock (_admission)
        {
            if (_isOver || PlayersCount > 0)
                return;

            if (group.ReusableContexts && CountIdleGroups() < group.ContextAmount)
            {
                Clear();
                return;
            }

            _isOver = true;
        }

        Terminate();
    }

    private void OnTransitionProtocolFailed()
    {
        Log.Info($"Group {GroupId} transition protocol failed, group will be destroyed, peers will be disconnected");
        Destroy();
    }

    private void SendToRoom(IClientPeer peer)
    {
        if (_passport != null && peer.GetActor() is { } actor)
            RoomJoiningComponent.ProcessJoinRoom(actor, _passport);
    }

    private int CountIdleGroups() => ContextStorage!.GetContextList<GroupContext>().Count(group => group.IsIdle);

    private void Clear()
    {
        _description = Description.OfIdleGroup();
        _passport = null;
        _transitionProtocolActivated = false;
        _roomDisabled = false;
        _isIdle = true;
        Log.Info("Group context cleared, new group id = " + GroupId);
    }

    /// <summary>What changes when the group gets another use; read from any thread.</summary>
    private sealed class Description(string name, IGroupCreationOptions options)
    {
        public int Id { get; } = Interlocked.Increment(ref _groupCounter);

        public string Name => name;

        public IGroupCreationOptions Options => options;

        public long CreatedTimestamp { get; } = TimeInfo.GlobalTimestamp;

        public static Description OfIdleGroup() => new(Random.Instance.String(NameLength), new GroupCreationOptions
        {
            Config = new GroupConfig { IsVisible = false, IsOpen = false, IsAutoMerge = false, MaxPlayers = DefaultMaxPlayers },
        });
    }
}
