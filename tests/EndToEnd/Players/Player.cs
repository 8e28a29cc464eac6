using System.Diagnostics;
using Vek.Cloud;
using Vek.Cloud.Master;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Lobby;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Settings;
using Vek.Network;
using Vek.Network.Client;
using Vek.Network.GameServer;
using Vek.Network.Web;
using ErrorCode = Vek.Cloud.ErrorCode;
using Game = Vek.Cloud.Messages.Game;

namespace EndToEnd.Tests.Players;

/// <summary>Somebody who plays, and does at every server what the game's client does there.</summary>
internal sealed class Player
{
    private readonly Crowd _crowd;
    private readonly string _masterServer;
    private readonly BaseNetworkEngine _engine = new();
    private readonly List<INetworkEvent> _news = [];
    private readonly Stopwatch _sincePing = Stopwatch.StartNew();
    private bool _isWelcome;

    public Player(Crowd crowd, string masterServer, string name, int userId)
    {
        _crowd = crowd;
        _masterServer = masterServer;
        Name = name;
        UserId = userId;
        _engine.OnHandShakeOperationReceived += _ => _isWelcome = true;
        _engine.OnNetworkEventReceived += _news.Add;
        _engine.OnSetStatus += (status, code) => DisconnectCode = status == NetworkStatus.Disconnected ? code : null;
    }

    public string Name { get; }

    public int UserId { get; }

    /// <summary>How the last connection ended; none while there is one.</summary>
    public int? DisconnectCode { get; private set; }

    /// <summary>Asks the master server where to play, and logs in at the first lobby server that answers.</summary>
    public void EnterLobby()
    {
        MasterServerResponse? response = null;
        new WebRequest<MasterServerResponse>(_masterServer, new object(), silence: true).Load(answer => response = answer.Data ?? new());
        _crowd.WaitUntil(() => response != null, "the master server's answer");
        Assert.Contains(response!.LobbyServer ?? [], server => TryEnter(server.Ip, server.Port));
    }

    public void Enter(string host, int port) => Assert.True(TryEnter(host, port), $"{Name} does not get into {host}:{port}");

    /// <summary>Joins the group of this name, which is made for so many when there is none.</summary>
    public void JoinGroup(string group, int maxPlayers)
    {
        var join = new JoinGroupRequest
        {
            CreateIfNotFound = { Value = true }, GroupName = { Value = group }, FilteringData = { Value = new DataTable() },
        };
        join.Options.Value = new GroupCreationOptions { Config = new GroupConfig { MaxPlayers = maxPlayers } };
        Assert.Equal(ErrorCode.None, Ask<JoinGroupResponse>(join).Error.Value.Code);
        WaitFor<HeroJoinedGroupEvent>();
    }

    /// <summary>Leaves the lobby for the battle that it has sent the player to.</summary>
    public RoomPassport FollowIntoBattle()
    {
        var passport = WaitFor<RoomJoinEvent>().Passport.Value;
        Enter(passport.Host, passport.PortUdp);
        var join = new Game.JoinRoomRequest { Passport = { Value = passport } };
        Assert.Equal(ErrorCode.None, Ask<Game.JoinRoomResponse>(join).Error.Value.Code);
        return passport;
    }

    /// <summary>What the server answers.</summary>
    public T Ask<T>(INetworkRequest request)
        where T : class, INetworkResponse
    {
        var task = new SendRequestTask<T>(request, _engine) { IncreasedTimeout = true };
        task.Launch();
        _crowd.WaitUntil(() => task.IsDone, $"the answer to the {request.GetType().Name} of {Name}");
        return task.Response ?? throw new TimeoutException($"{Name} got no {typeof(T).Name}");
    }

    /// <summary>The oldest event of this kind that the player has heard of, which is then forgotten.</summary>
    public T WaitFor<T>()
        where T : class, INetworkEvent
    {
        T? found = null;
        _crowd.WaitUntil(() => (found = _news.OfType<T>().FirstOrDefault()) != null, $"a {typeof(T).Name} for {Name}");
        _news.Remove(found!);
        return found!;
    }

    /// <summary>Now and then: a server throws out who is silent.</summary>
    internal void Ping()
    {
        if (!_engine.IsConnected() || _sincePing.ElapsedMilliseconds < CloudConfig.Common.PingPeriodTimestamp)
            return;

        _sincePing.Restart();
        _engine.Send(new PingOperation());
    }

    private bool TryEnter(string host, int port)
    {
        _news.Clear();
        _isWelcome = false;
        bool? isConnected = null;
        Assert.True(_engine.Connect(new ConnectionConfig(host, port, ConnectionProtocol.Udp), result => isConnected = result));
        _crowd.WaitUntil(() => isConnected != null, $"{Name} connects or not");
        if (isConnected == false)
            return false;

        _engine.Send(new HandShakeOperation());
        _crowd.WaitUntil(() => _isWelcome, $"{port} shakes hands with {Name}");
        Ask<AuthResponse>(new AuthRequest { UserName = { Value = Name }, UserId = { Value = UserId }, SessionId = { Value = 1 } });
        WaitFor<AuthEvent>();
        return true;
    }
}
