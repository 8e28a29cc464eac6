using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Lobby;

/// <summary>Finds or creates the group that a player asks to join.</summary>
public sealed class GroupJoiningComponent : IContextComponent
{
    /// <summary>The maximum size of a group's name and options, in bytes. They travel in the passport of each member.</summary>
    private const int MaxDescriptionSize = 16 * 1024;

    private readonly HashSet<IClientPeer> _leaving = []; // peers that are switching to a group
    private BaseContext? _context;

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(RequestCode.Lobby.JoinGroup)]
    public INetworkResponse? OnJoinRequest(INetworkRequest request, IClientPeer peer)
    {
        var join = (JoinGroupRequest)request;
        var createIfNotFound = join.CreateIfNotFound.Value;
        var groupName = join.GroupName.Value;
        Log.Info($"Join group request recieved from peerId = {peer.PeerId} name = {LogText.Escape(groupName)} "
            + $"create if not found = {createIfNotFound}");

        var response = (JoinGroupResponse?)NetworkOperationFactory.CreateResponse(request);
        if (!JoinOrCreateGroup(peer, createIfNotFound, groupName, join.FilteringData.Value, join.Options.Value) && response != null)
            response.Error.Code = ErrorCode.NotFound;

        return response;
    }

    [OnPeerLeftHandler]
    public void OnPeerLeft(IClientPeer peer) => _leaving.Remove(peer);

    /// <summary>Returns false if the player didn't join a group. No group is created if <paramref name="options"/> is null.</summary>
    public bool JoinOrCreateGroup(
        IClientPeer peer, bool createIfNotFound, string groupName, DataTable? userFilter, IGroupCreationOptions? options)
    {
        if (peer.GetActor() == null || _leaving.Contains(peer))
            return false; // repeated requests must not create multiple groups

        var groups = _context!.ContextStorage!.GetContextList<GroupContext>();
        var group = groups.Find(group => group.TryReserveSlot(peer, groupName, userFilter));
        if (group == null && createIfNotFound && options != null && IsSmall(groupName, options))
            group = CreateGroup(peer, groups, groupName, Bounded(options));

        if (group == null)
            return false;

        if (group.Join(peer, null, null))
            return _leaving.Add(peer);

        group.ReleaseSlot(peer); // the peer is already switching contexts
        return false;
    }

    private static bool IsSmall(string groupName, IGroupCreationOptions options)
    {
        var writer = DataWriter.GetBinaryWriter(MaxDescriptionSize);
        writer.Write(groupName);
        new GroupCreationOptionsParam { Value = options }.Write(writer);
        if (writer.HasOverflowed)
            Log.Info($"group refused: its name and options take more than {MaxDescriptionSize} bytes");

        return !writer.HasOverflowed;
    }

    /// <summary>Clamps the client-supplied player count, because battle server capacity is reserved by it.</summary>
    private static GroupCreationOptions Bounded(IGroupCreationOptions options)
    {
        var config = options.Config;
        return new GroupCreationOptions
        {
            Filter = options.Filter,
            Properties = options.Properties,
            Config = new GroupConfig
            {
                IsVisible = config.IsVisible,
                IsOpen = config.IsOpen,
                IsAutoJoin = config.IsAutoJoin,
                IsAutoMerge = config.IsAutoMerge,
                MaxPlayers = Math.Clamp(config.MaxPlayers, 1, CloudConfig.Room.MaxPlayersLimit),
            },
        };
    }

    private GroupContext CreateGroup(IClientPeer peer, List<GroupContext> groups, string groupName, IGroupCreationOptions options)
    {
        if (groups.Find(group => group.TryTakeOver(peer, groupName, options)) is { } idle)
            return idle;

        var group = new GroupContext(peer, groupName, options, _context!.ContextStorage!);
        group.Launch();
        return group;
    }
}
