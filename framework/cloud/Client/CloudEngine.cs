/*
 * Serves as the single entry point of the cloud client: most members pass a call to a manager and
 * return its answer. The state kept here concerns connecting: ChooseLobbyServer and
 * StartConnection both replace CurrentSettings and use the same scenario, and a new choice, a
 * successful start or a stop cancels the previous choice. Room and group requests go to their own
 * managers, while the queries about the current state read the game server and lobby server
 * managers. Reaching Instance initializes the client first.
 */
using Vek.Cloud.Client.Callbacks;
using Vek.Cloud.Client.Connection;
using Vek.Cloud.Client.GameServer;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Client.TimeSync;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Registry;
using Vek.Core.Scenarios;
using Vek.Core.Settings;
using static Vek.Cloud.Client.CloudSettings;

namespace Vek.Cloud.Client;

/// <summary>The cloud client: owns the connection scenario and forwards everything else to the client managers.</summary>
public sealed class CloudEngine : BaseManager<CloudEngine>, ICloud
{
    private readonly CloudScenario _scenario = new();
    /// <summary>
    /// The latest choice, kept after it ends, so Cancel may also reach a task that has already
    /// completed or failed. Null until the first choice.
    /// </summary>
    private ChooseLobbyServerTask? _lobbyChoice;

    /// <summary>The process-wide cloud client. Its first use before <see cref="Init"/> starts it without hooks.</summary>
    public static new ICloud Instance
    {
        get
        {
            // Constructing a CallbackTarget also comes through here, so a call of Init that passes
            // hooks must run before the first such object is created.
            Init();
            return BaseManager<CloudEngine>.Instance;
        }
    }

    public ICloudEvents Events => CloudEvents.Instance;

    public CloudSettings? CurrentSettings { get; private set; }

    public long Timestamp => TimeManager.Instance.GlobalTimestamp;

    public ScenarioState CurrentState => _scenario.CurrentState;

    public int PlayerIdentifier => Hero.Instance.PlayerIdentifier;

    /// <summary>
    /// Nothing in this class sets or clears it when a connection starts or stops.
    /// </summary>
    public ConnectionErrorType LastErrorType { get; set; }

    /// <summary>Registers the client's managers and the cloud messages. Further calls do nothing.</summary>
    /// <param name="startHook">Runs before the scheduler is created, to install its update provider.</param>
    /// <param name="registerManagers">Registers the managers of higher layers, after those of the cloud client.</param>
    public static void Init(Action? startHook = null, Action? registerManagers = null)
    {
        if (!IsInitialized)
            Initialization.Init(startHook, registerManagers);
    }

    /// <summary>
    /// Registrations aren't merged: a target registered twice needs two calls of
    /// UnRegisterCallbacks, since each removes one entry per callback interface.
    /// </summary>
    public void RegisterCallbacks(ICloudCallback target) => CallbackManager.Instance.RegisterCallback(target);

    public void UnRegisterCallbacks(ICloudCallback target) => CallbackManager.Instance.UnRegisterCallback(target);

    public void ChooseLobbyServer(
        string? applicationIdentifier,
        string? serverName,
        int clientVersion,
        ConnectionUserData? userData,
        Action<IConnectionConfig?>? lobbyServerConfig)
    {
        // The previous choice is cancelled before the new task gets the scenario that both share.
        _lobbyChoice?.Cancel();
        CurrentSettings = Default(applicationIdentifier, serverName, clientVersion, userData, ScenarioInstruction.ChooseLobbyServer);

        _lobbyChoice = new ChooseLobbyServerTask(_scenario, CurrentSettings);
        // Both handlers are attached before the launch, so that a result arriving during Launch
        // isn't missed. A failure reaches the caller as a null config.
        _lobbyChoice.AddOnComplete(task => lobbyServerConfig?.Invoke(task.LobbyServerConfig));
        _lobbyChoice.AddOnFail(_ => lobbyServerConfig?.Invoke(null));
        _lobbyChoice.Launch();
    }

    public bool StartConnection(CloudSettings? settings)
    {
        // Taken before the start, so that a choice begun by a listener while the scenario starts
        // isn't the one cancelled below.
        var interruptedChoice = _lobbyChoice;
        // Null settings select the test application and the instruction to connect to the master
        // server.
        CurrentSettings = settings ?? Default(TestApplicationIdentifier, ScenarioInstruction.ConnectMasterServer);
        if (!_scenario.Start(CurrentSettings))
            return false;

        // Reached only when the scenario accepted the start; a refused start returns false above
        // and leaves the pending choice running.
        interruptedChoice?.Cancel();
        return true;
    }

    public void StopConnection(int disconnectCode)
    {
        // Taken first: a listener of the stop may begin a new choice.
        var interruptedChoice = _lobbyChoice;
        _scenario.Stop(disconnectCode);
        interruptedChoice?.Cancel();
    }

    public bool FindAndJoinRoom(string name, DataTable? filteringData = null) => RoomManager.Instance.FindAndJoinRoom(name, filteringData);

    public bool CreateOrJoinRoom(string name, IRoomCreationOptions? options = null, DataTable? filteringData = null) =>
        RoomManager.Instance.CreateOrJoinRoom(name, options, filteringData);

    public bool JoinRoom(IRoomDescription? identifier) => RoomManager.Instance.JoinRoom(identifier);

    public bool JoinRoom(IRoomReflection? identifier) => RoomManager.Instance.JoinRoom(identifier);

    public bool JoinRoom(RoomPassport? passport) => RoomManager.Instance.JoinRoom(passport);

    public bool LeaveRoom() => RoomManager.Instance.LeaveRoom();

    public bool FindAndJoinGroup(string name, DataTable? filteringData = null) =>
        GroupManager.Instance.FindAndJoinGroup(name, filteringData);

    public bool CreateOrJoinGroup(string name, IGroupCreationOptions? options = null, DataTable? filteringUserData = null) =>
        GroupManager.Instance.CreateOrJoinGroup(name, options, filteringUserData);

    public bool JoinGroup(string identifier) => GroupManager.Instance.JoinGroup(identifier);

    public bool TransitToRoom() => GroupManager.Instance.TransitToRoom();

    public bool LeaveGroup() => GroupManager.Instance.LeaveGroup();

    public bool FetchGroupList() => LobbyServerManager.Instance.FetchGroupList();

    public bool FetchFriendList(IEnumerable<string> expectedFriends) => LobbyServerManager.Instance.FetchFriendList(expectedFriends);

    /// <summary>
    /// Writes the custom identifier, which is a different property of Hero from the one that
    /// PlayerIdentifier returns.
    /// </summary>
    public void ChangeUserId(int userId) => Hero.Instance.PlayerCustomIdentifier = userId;

    public void ChangePlayerName(string? name) => Hero.Instance.PlayerName = name;

    public IPlayer GetHeroPlayer() => Hero.Instance.Player;

    public IRoom? GetCurrentRoom() => GameServerManager.Instance.Room;

    public IGroup? GetCurrentGroup() => null;

    public bool IsOnGameServer() => GameServerManager.Instance.IsAuthorized;

    public bool IsOnLobbyServer() => LobbyServerManager.Instance.IsAuthorized;

    public bool IsInRoom() => GameServerManager.Instance.IsInRoom;

    public bool IsInGroup() => LobbyServerManager.Instance.IsInGroup;

    /// <summary>
    /// Comparing with true turns a missing room or a missing master into false: without a room the
    /// chain gives null, and null == true is false.
    /// </summary>
    public bool IsHeroMaster() => GetCurrentRoom()?.MasterPlayer?.IsMe == true;

    public void SetOfflineMode(bool value)
    {
    }

    public bool IsOfflineMode() => false;
}
