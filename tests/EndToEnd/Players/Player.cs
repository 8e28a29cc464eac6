using System.Diagnostics;
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Cloud;
using Vek.Cloud.Master;
using Vek.Cloud.Messages;
using Vek.Cloud.Rooms;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Network.Web;
using Vek.Testing;
using ErrorCode = Vek.Cloud.ErrorCode;
using Game = Vek.Cloud.Messages.Game;

namespace EndToEnd.Tests.Players;

/// <summary>A scripted player who does at every server what the game's client does there. The name is also the device id.</summary>
internal sealed class Player
{
    private const string Host = "127.0.0.1";

    private readonly Crowd _crowd;
    private readonly string _masterServer;
    private readonly BaseNetworkEngine _engine = new();
    private readonly List<INetworkEvent> _events = [];
    private readonly Dictionary<short, object?> _inventory = [];
    private readonly Stopwatch _sincePing = Stopwatch.StartNew();
    private readonly int _sessionId = System.Random.Shared.Next(1, int.MaxValue);
    private bool _isWelcome;

    public Player(Crowd crowd, string masterServer, string name)
    {
        _crowd = crowd;
        _masterServer = masterServer;
        Name = name;
        _engine.OnHandShakeOperationReceived += _ => _isWelcome = true;
        _engine.OnNetworkEventReceived += OnEvent;
        _engine.OnSetStatus += (status, code) => DisconnectCode = status == NetworkStatus.Disconnected ? code : null;
    }

    public string Name { get; }

    /// <summary>The player's user id; 0 until the first login.</summary>
    public int UserId { get; private set; }

    /// <summary>Disconnect code of the last connection; null while connected.</summary>
    public int? DisconnectCode { get; private set; }

    public int Gold => Item<int>(InventoryCode.Currency.Secondary);

    public int Trophies => Item<int>(InventoryCode.UserData.TrophyRoad);

    public int Battles => Item<int>(InventoryCode.Statistics.TotalBattlesPlayed);

    public List<VehicleSlot> Vehicles => Item<List<VehicleSlot>>(InventoryCode.Slots.Vehicles);

    /// <summary>Asks the master server where to play, and logs in at the first lobby server that answers.</summary>
    public void EnterLobby()
    {
        MasterServerResponse? response = null;
        new WebRequest<MasterServerResponse>(_masterServer, new object(), silence: true).Load(answer => response = answer.Data ?? new());
        _crowd.WaitUntil(() => response != null, "the master server's answer");
        Assert.Contains(response!.LobbyServer ?? [], server => TryConnect(server.Ip, server.Port));
        LogIn();
    }

    /// <summary>Connects to a lobby server and logs in.</summary>
    public AuthorizationResponse EnterLobby(int port)
    {
        Connect(port);
        return LogIn();
    }

    /// <summary>Connects and authenticates, without the game's login.</summary>
    public void Connect(int port) => Assert.True(TryConnect(Host, port), $"{Name} does not get into port {port}");

    /// <summary>Logs in, retrying after a refusal as the real client does.</summary>
    public AuthorizationResponse LogIn()
    {
        var waited = Stopwatch.StartNew();
        AuthorizationResponse? response;
        while ((response = TryAsk<AuthorizationResponse>(CreateLogin())) is not { IsAuthorized.Value: true })
        {
            Assert.True(waited.Elapsed < SlowMachine.Timeout && DisconnectCode == null, $"{Name} can't log in");
            Pause(0.1f);
        }

        UserId = response.UserId.Value;
        return response;
    }

    /// <summary>Starts one login without waiting, and repeats it while the server asks for that.</summary>
    public void BeginLogIn(Action<AuthorizationResponse>? onAnswer = null)
    {
        var task = new SendRequestTask<AuthorizationResponse>(CreateLogin(), _engine) { IncreasedTimeout = true };
        task.AddOnComplete(_ =>
        {
            if (task.Response!.Queued.Value)
                BeginLogIn(onAnswer);
            else
                onAnswer?.Invoke(task.Response);
        });
        task.Launch();
    }

    public void Leave() => _engine.Disconnect(Vek.Network.DisconnectCode.ClientLeaveServer);

    public void FindBattle(GameMode mode, MapConfig.Identifier map) =>
        Assert.True(Ask<FindAloneGroupResponse>(Choose(new FindAloneGroupRequest(), mode, map)).IsSuccessful.Value);

    /// <summary>Populates a battle request with the mode, the map and the player's first vehicle.</summary>
    public T Choose<T>(T request, GameMode mode, MapConfig.Identifier map)
        where T : ChosenBattleRequest<T>
    {
        request.VehicleIdentifier.Value = (byte)Vehicles[0].VehicleConfigId;
        request.VehicleSkinId.Value = 0;
        request.GameMode.Value = (byte)mode;
        request.GameModifier.Value = 0;
        request.TeamMode.Value = (byte)TeamMode.Single;
        request.MapIdentifier.Value = (byte)map;
        request.BattleRotationIdentifier.Value = 0;
        return request;
    }

    public (RoomPassport Passport, BattleConfiguration Configuration) WaitForBattle()
    {
        var battle = WaitFor<MatchMakingBattleEvent>();
        return (battle.RoomPassport.Value, battle.BattleConfiguration.Value);
    }

    /// <summary>Leaves the lobby for the battle server.</summary>
    public void JoinBattle(RoomPassport passport) => Assert.Equal(ErrorCode.None, TryJoinBattle(passport));

    public ErrorCode TryJoinBattle(RoomPassport passport)
    {
        Connect(passport.PortUdp);
        var join = new Game.JoinRoomRequest { Passport = { Value = passport } };
        return Ask<Game.JoinRoomResponse>(join).Error.Value.Code;
    }

    /// <summary>Stores the result of a solo battle over a support link.</summary>
    public bool TrySaveResult(RoomPassport passport, BattleResult result)
    {
        Connect(passport.PortUdp);
        return Ask<SaveBattleResultResponse>(new SaveBattleResultRequest { BattleResult = { Value = result } }).IsSuccessful.Value;
    }

    public void Pause(float seconds)
    {
        var pause = Stopwatch.StartNew();
        _crowd.WaitUntil(() => pause.Elapsed.TotalSeconds > seconds, "the pause ends");
    }

    /// <summary>Claims the other player's user id from now on, without knowing their session id.</summary>
    public Player Impersonate(Player victim)
    {
        UserId = victim.UserId;
        return this;
    }

    /// <summary>Sends a request without waiting for a response.</summary>
    public void Send(INetworkRequest request)
    {
        request.TemporaryIdentifier = 0;
        _engine.Send(request);
    }

    /// <summary>Sends a request and returns its response, which may take as long as the connection lasts.</summary>
    public T Ask<T>(INetworkRequest request)
        where T : class, INetworkResponse =>
        ResponseTo(new SendRequestTask<T>(request, _engine) { HasTimeout = false })
        ?? throw new InvalidOperationException($"{Name} got no {typeof(T).Name}");

    /// <summary>Sends a request and returns its response, or null if it failed.</summary>
    public T? TryAsk<T>(INetworkRequest request)
        where T : class, INetworkResponse =>
        ResponseTo(new SendRequestTask<T>(request, _engine) { IncreasedTimeout = true });

    /// <summary>Removes and returns the oldest matching event, waiting for one if need be.</summary>
    public T WaitFor<T>(Func<T, bool>? match = null)
        where T : class, INetworkEvent
    {
        T? found = null;
        match ??= _ => true;
        _crowd.WaitUntil(() => (found = _events.OfType<T>().FirstOrDefault(match)) != null, $"a {typeof(T).Name} for {Name}");
        _events.Remove(found!);
        return found!;
    }

    /// <summary>Pings when it is due: servers disconnect silent peers.</summary>
    internal void Ping()
    {
        if (!_engine.IsConnected() || _sincePing.ElapsedMilliseconds < CloudConfig.Common.PingPeriodTimestamp)
            return;

        _sincePing.Restart();
        _engine.Send(new PingOperation());
    }

    private AuthorizationRequest CreateLogin() => new()
    {
        DeviceId = { Value = Name },
        Platform = { Value = 0 },
        SessionId = { Value = _sessionId },
        SkipRejoin = { Value = false },
        TestId = { Value = 0 },
        CategoryId = { Value = 0 },
        CategoryIndex = { Value = 0 },
    };

    private T? ResponseTo<T>(SendRequestTask<T> task)
        where T : class, INetworkResponse
    {
        task.Launch();
        _crowd.WaitUntil(() => task.IsDone, $"the {typeof(T).Name} for {Name}");
        return task.Response;
    }

    private T Item<T>(short id) => (T)_inventory[id]!;

    private void OnEvent(INetworkEvent networkEvent)
    {
        _events.Add(networkEvent);
        if (networkEvent is not InventorySyncEvent sync)
            return;
        foreach (var (id, value) in sync.Items.Params)
            _inventory[id.Value] = value.Value;
    }

    private bool TryConnect(string host, int port)
    {
        _isWelcome = false;
        bool? isConnected = null;
        Assert.True(_engine.Connect(new ConnectionConfig(host, port, ConnectionProtocol.Udp), result => isConnected = result));
        _crowd.WaitUntil(() => isConnected != null, $"{Name} connects or not");
        if (isConnected == false)
            return false;

        _events.Clear();
        _engine.Send(new HandShakeOperation());
        _crowd.WaitUntil(() => _isWelcome, $"{port} shakes hands with {Name}");
        Ask<AuthResponse>(new AuthRequest { UserName = { Value = Name }, UserId = { Value = UserId }, SessionId = { Value = _sessionId } });
        WaitFor<AuthEvent>();
        return true;
    }
}
