/*
 * Builds and sends the hero's requests to enter or leave rooms, after checking that the client is
 * on the right kind of server. The JoinRoom overloads reduce their argument to a hash and share
 * JoinDirectly, while joining by name goes through CreateJoinRequest. A true result means just
 * that a request went out. No room state is kept here: GameServerObserver creates and drops the
 * room when the battle server's events arrive.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network;
using Vek.Network.Client;
using LeaveRoomRequest = Vek.Cloud.Messages.Game.LeaveRoomRequest;

namespace Vek.Cloud.Client.GameServer;

/// <summary>Asks the servers to join and leave rooms. Every operation returns whether a request was sent.</summary>
public sealed class RoomManager : BaseManager<RoomManager>
{
    public bool JoinRoom(IRoomDescription? description) => JoinDirectly(description?.Hash, force: false, "Description not valid");

    public bool JoinRoom(IRoomReflection? reflection) => JoinDirectly(reflection?.Hash, force: false, "Reflection not valid");

    /// <summary>
    /// A passport is the one source that joins with force set; descriptions and reflections leave
    /// it off.
    /// </summary>
    public bool JoinRoom(RoomPassport? passport) => JoinDirectly(passport?.Hash, force: true, "Passport not valid");

    /// <summary>Asks to join a matching room. A failure is reported through <see cref="IRoomCallbacks.OnFindRoomFailed"/>.</summary>
    public bool FindAndJoinRoom(string name, DataTable? filteringData = null)
    {
        if (!Require.OnLobbyServer())
            return false;

        var request = CreateJoinRequest(name, null, filteringData, createIfNotFound: false);
        // The response is examined for an error alone; when no response comes, the callback gets
        // ErrorCode.Undefined.
        JoinRequestSender.Send<JoinRoomResponse>(request, response => response.Error, CallbackManager.Instance.OnFindRoomFailed);
        return true;
    }

    /// <summary>Asks to join the named room or to create it. A failure is not reported.</summary>
    public bool CreateOrJoinRoom(string name, IRoomCreationOptions? options = null, DataTable? filteringData = null)
    {
        if (!Require.OnLobbyServer())
            return false;

        new SendRequestTask(CreateJoinRequest(name, options, filteringData, createIfNotFound: true)).Launch();
        return true;
    }

    public bool LeaveRoom()
    {
        Log.Error("LeaveRoom");
        if (!Require.InRoom())
            return false;

        // The hero stays in the room locally until the server's leave event reaches
        // GameServerObserver.
        NetworkEngine.Instance.Send(NetworkPool.GetOperation<LeaveRoomRequest>());
        return true;
    }

    private static bool JoinDirectly(string? hash, bool force, string invalidHashError)
    {
        // The hash is checked first, so a null argument, whose hash is null too, is refused with
        // the caller's message before the server check runs.
        if (!Require.NotEmpty(hash, invalidHashError) || !Require.OnLobbyServer())
            return false;

        var request = NetworkPool.GetOperation<JoinDirectRoomRequest>();
        request.RoomHash.Value = hash;
        request.Force.Value = force;
        new SendRequestTask(request).Launch();
        return true;
    }

    private static JoinRoomRequest CreateJoinRequest(
        string name, IRoomCreationOptions? options, DataTable? filteringData, bool createIfNotFound)
    {
        var request = NetworkPool.GetOperation<JoinRoomRequest>();
        request.CreateIfNotFound.Value = createIfNotFound;
        request.RoomName.Value = name;
        // Null filtering data becomes an empty table and null options become the defaults, so both
        // fields are filled even for a plain search, which passes no options.
        request.FilteringData.Value = filteringData ?? [];
        request.Options.Value = options ?? RoomCreationOptions.Default();
        return request;
    }
}
