using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;

namespace Vek.Cloud.Client.LobbyServer;

/// <summary>Asks the lobby server to join and leave groups. Every operation returns whether a request was sent.</summary>
public sealed class GroupManager : BaseManager<GroupManager>
{
    /// <summary>Not supported: throws.</summary>
    public bool CreateGroup(string name, IGroupCreationOptions? options = null) =>
        throw new NotImplementedException($"A group cannot be created on its own; use {nameof(CreateOrJoinGroup)}.");

    /// <summary>Not supported: throws.</summary>
    public bool JoinGroup(string identifier) =>
        throw new NotImplementedException($"A group cannot be joined by its identifier; use {nameof(FindAndJoinGroup)}.");

    /// <summary>Asks to join a matching group. A failure is reported through <see cref="IGroupCallbacks.OnFindGroupFailed"/>.</summary>
    public bool FindAndJoinGroup(string name, DataTable? filteringData = null) =>
        Join(name, null, filteringData, createIfNotFound: false, CallbackManager.Instance.OnFindGroupFailed);

    /// <summary>
    /// Asks to join the named group or to create it. A failure is reported through <see cref="IGroupCallbacks.OnJoinGroupFailed"/>.
    /// </summary>
    public bool CreateOrJoinGroup(string name, IGroupCreationOptions? options = null, DataTable? filteringData = null) =>
        Join(name, options, filteringData, createIfNotFound: true, CallbackManager.Instance.OnJoinGroupFailed);

    public bool LeaveGroup() => SendInGroup<LeaveGroupRequest>();

    /// <summary>Asks the lobby server to send the whole group into a room.</summary>
    public bool TransitToRoom() => SendInGroup<GroupRoomTransitionRequest>();

    private static bool Join(
        string name, IGroupCreationOptions? options, DataTable? filteringData, bool createIfNotFound, Action<Error> onFailed)
    {
        if (!Require.OnLobbyServer())
            return false;

        var request = NetworkPool.GetOperation<JoinGroupRequest>();
        request.CreateIfNotFound.Value = createIfNotFound;
        request.GroupName.Value = name;
        request.FilteringData.Value = filteringData ?? [];
        request.Options.Value = options ?? GroupCreationOptions.Default();
        JoinRequestSender.Send<JoinGroupResponse>(request, response => response.Error, onFailed);
        return true;
    }

    private static bool SendInGroup<T>()
        where T : class, INetworkOperation, new()
    {
        if (!Require.InGroup())
            return false;

        NetworkEngine.Instance.Send(NetworkPool.GetOperation<T>());
        return true;
    }
}
