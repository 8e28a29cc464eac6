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

/// <summary>A party of players who enter a battle together. An emptied group stays idle under a random name until it is reused.</summary>
public sealed class GroupContext : BaseContext
{
    public const int DefaultMaxPlayers = 12;

    private const int NameLength = 32;
    private const int CheckPeriod = 5000;

    private static int _groupCounter;

    private readonly PeerSlots _slots = new();
    private readonly Lock _admission = new(); // guards joining, reusing and terminating the group
    private volatile Description _description;
    private volatile bool _isIdle;
    private volatile bool _transitionProtocolActivated;
    private volatile bool _roomDisabled;
    private volatile bool _isTerminated;
    private RoomPassport? _passport;

    /// <summary>Creates an idle group.</summary>
    public GroupContext(ContextStorage storage)
        : base(storage)
    {
        _description = Description.OfIdleGroup();
        _isIdle = true;
        Log.Info("Group context created, group id = " + GroupId);
    }

    /// <summary>Creates a group with a slot reserved for its first player.</summary>
    public GroupContext(IClientPeer firstPeer, string groupName, IGroupCreationOptions options, ContextStorage storage)
        : base(storage)
    {
        _description = new Description(groupName, options);
        _slots.Reserve(firstPeer);
    }

    public int GroupId => _description.Id;

    /// <summary>The name that players use to join the group.</summary>
    public string GroupName => _description.Name;

    public IGroupCreationOptions CreationOptions => _description.Options;

    /// <summary>Creation time as a global timestamp in milliseconds.</summary>
    public long CreatedTimestamp => _description.CreatedTimestamp;

    public GroupPlayersComponent PlayersComponent { get; } = new();

    public PlayerInfoComponent PlayerInfoComponent { get; } = new();

    public RoomJoiningComponent RoomJoiningComponent { get; } = new();

    public TimeSyncComponent TimeSyncComponent { get; } = new();

    public KickOutComponent KickOutComponent { get; } = new(CloudConfig.Common.KickOutLobbyTimeout);

    /// <summary>The number of members, including reserved slots.</summary>
    public int PlayersCount => _slots.Count;

    public bool CanJoin =>
        !_isTerminated && !_transitionProtocolActivated && !_roomDisabled
        && PlayersCount < Math.Min(CreationOptions.Config.MaxPlayers, CloudConfig.Room.MaxPlayersLimit);

    /// <summary>True if the group is unused: it has no members or reservations.</summary>
    public bool IsIdle => _isIdle;

    public void SetRoomDisabled(bool isDisabled) => _roomDisabled = isDisabled;

    public bool IsFitFilter(DataTable? userData) => FilterCompare.IsFit((DataTable)CreationOptions.Filter, userData);

    /// <summary>Reserves a slot if the group has this name, its filter accepts the player, and it has space.</summary>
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

    /// <summary>Reuses an idle group with a new name and options, and reserves a slot for the peer.</summary>
    public bool TryTakeOver(IClientPeer peer, string groupName, IGroupCreationOptions options)
    {
        lock (_admission)
        {
            if (!_isIdle || _isTerminated)
                return false;

            _isIdle = false;
            _description = new Description(groupName, options);
            _slots.Reserve(peer);
            return true;
        }
    }

    /// <summary>Cancels a peer's slot reservation.</summary>
    public void ReleaseSlot(IClientPeer peer)
    {
        _slots.Release(peer);
        Schedule(EndWhenAbandoned);
    }

    /// <summary>Sends the whole group into a battle.</summary>
    /// <param name="force">Repeats the transition even if it has already started.</param>
    /// <param name="userData">The passport's token.</param>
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

        // The group may have left for a battle, or been disbanded, while this peer was joining.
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

    /// <summary>Destroys a group whose only expected members disconnected before joining, which raises no leave event.</summary>
    [UpdateHandler(CheckPeriod)]
    internal void EndWhenAbandoned()
    {
        if (!_isIdle && PlayersCount == 0)
            Destroy();
    }

    /// <summary>
    /// Disconnects the remaining members. An empty group becomes idle, or terminates if there are already enough idle groups.
    /// </summary>
    internal void Destroy()
    {
        if (PeersAmount > 0)
        {
            Log.Info($"Can not clear group id = {GroupId} case peers count = {PeersAmount}");
            ForEachPeer(peer => peer.Disconnect(DisconnectCode.ContextTerminate));
            return; // called again when the last member leaves
        }

        var group = ServerConfig.LobbyServer.Group;
        lock (_admission)
        {
            if (_isTerminated || PlayersCount > 0)
                return;

            if (group.ReusableContexts && CountIdleGroups() < group.ContextAmount)
            {
                Clear();
                return;
            }

            _isTerminated = true;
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

    /// <summary>The immutable identity of the group, replaced on reuse. Readable from any thread.</summary>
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
