using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Scenarios;
using Vek.Core.Settings;

namespace Vek.Cloud.Client;

/// <summary>
/// The client's front end to the master, lobby and battle servers. Main thread only. Room and group operations return whether a request
/// was sent; the outcome arrives through the callbacks.
/// </summary>
public interface ICloud
{
    ICloudEvents Events { get; }

    /// <summary>The settings of the last start, or null before the first.</summary>
    CloudSettings? CurrentSettings { get; }

    /// <summary>The server clock in Unix milliseconds.</summary>
    long Timestamp { get; }

    ScenarioState CurrentState { get; }

    /// <summary>The hero's identifier on the current server, or 0 while not authorised.</summary>
    int PlayerIdentifier { get; }

    /// <summary>The reason to show when the connection fails. The episodes set it; the game resets it before a new attempt.</summary>
    ConnectionErrorType LastErrorType { get; set; }

    void RegisterCallbacks(ICloudCallback target);

    void UnRegisterCallbacks(ICloudCallback target);

    /// <summary>
    /// Asks the master server for lobby servers and picks the nearest one. The callback receives it, or null when the choice failed or
    /// was interrupted by a stop or another start.
    /// </summary>
    void ChooseLobbyServer(
        string? applicationIdentifier,
        string? serverName,
        int clientVersion,
        ConnectionUserData? userData,
        Action<IConnectionConfig?>? lobbyServerConfig);

    /// <summary>
    /// Starts the connection chain in place of a running one; null starts at the master server. Returns false when the settings are
    /// refused. A failed chain leaves its connection open, so call <see cref="StopConnection"/> before starting again.
    /// </summary>
    bool StartConnection(CloudSettings? settings);

    /// <summary>Stops the chain, disconnects with the given code and raises <see cref="ICloudEvents.OnScenarioChainStoped"/>.</summary>
    void StopConnection(int disconnectCode);

    bool FindAndJoinRoom(string name, DataTable? filteringData = null);

    bool CreateOrJoinRoom(string name, IRoomCreationOptions? options = null, DataTable? filteringData = null);

    bool JoinRoom(IRoomDescription? identifier);

    bool JoinRoom(IRoomReflection? identifier);

    bool JoinRoom(RoomPassport? passport);

    bool LeaveRoom();

    bool FindAndJoinGroup(string name, DataTable? filteringData = null);

    bool CreateOrJoinGroup(string name, IGroupCreationOptions? options = null, DataTable? filteringUserData = null);

    /// <summary>Not supported: throws <see cref="NotImplementedException"/>.</summary>
    bool JoinGroup(string identifier);

    /// <summary>Asks the lobby server to send the hero's whole group into a room.</summary>
    bool TransitToRoom();

    bool LeaveGroup();

    /// <summary>Not supported: returns false.</summary>
    bool FetchGroupList();

    /// <summary>Not supported: returns false.</summary>
    bool FetchFriendList(IEnumerable<string> expectedFriends);

    void ChangeUserId(int userId);

    void ChangePlayerName(string? name);

    IPlayer GetHeroPlayer();

    /// <summary>The hero's room, or null outside a room.</summary>
    IRoom? GetCurrentRoom();

    /// <summary>Always null; the group is passed to <see cref="ICloudEvents.OnGroupJoined"/>.</summary>
    IGroup? GetCurrentGroup();

    /// <summary>Whether the hero is authorised on a battle server.</summary>
    bool IsOnGameServer();

    /// <summary>Whether the hero is authorised on a lobby server.</summary>
    bool IsOnLobbyServer();

    bool IsInRoom();

    bool IsInGroup();

    /// <summary>Whether the hero is the room's master; false outside a room.</summary>
    bool IsHeroMaster();

    /// <summary>Has no effect: the passport decides whether a battle runs in process.</summary>
    void SetOfflineMode(bool value);

    /// <summary>Always returns false: the passport decides whether a battle runs in process.</summary>
    bool IsOfflineMode();
}
