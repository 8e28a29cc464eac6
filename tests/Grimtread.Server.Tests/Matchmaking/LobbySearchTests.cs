/*
 * Runs the local and remote matchmaking contexts of a lobby on their real threads and checks what
 * players receive and what the service is told. Ask and QuitQueue go through the shared queues,
 * the contexts pick the requests up, and results come back in a TestPeer's queue, as events popped
 * from the queues, or as entries in FakeService's list of searches. Since this happens in the
 * background, each step has to be awaited with a spin wait before the next one may rely on it.
 */
using System.Collections.Concurrent;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Contracts;
using Grimtread.Server.Matchmaking.Local;
using Grimtread.Server.Matchmaking.Queues;
using Grimtread.Server.Matchmaking.Remote;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Storage;
using Grimtread.Server.Tests.Lobby;
using Vek.Cloud.Lobby;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Core.Configuration;
using Vek.Core.Registry;
using Vek.Network.Service;
using Vek.Testing;

namespace Grimtread.Server.Tests.Matchmaking;

/// <summary>A lobby server's matchmaking contexts, without the matchmaking service and with a fake one.</summary>
public sealed class LobbySearchTests : IContextInitializer, IDisposable
{
    private readonly SaveItem _save = TestProfiles.Load("{}");
    private readonly MatchMaking _queues = new() { CurrentMatchMakingType = MatchMakingType.Remote };
    private readonly ContextStorage _contexts;

    public LobbySearchTests()
    {
        // Field initialisers run before this body, so the shipped content is already loaded when
        // these limits are set. The contexts start only afterwards. With both limits out of reach,
        // a team battle can start only when ten players have gathered.
        MatchMakingConfigStorage.ConfigModel.StartSpawnBotAfterTime = int.MaxValue; // groups fill with players only
        MatchMakingConfigStorage.ConfigModel.MaxMatchMakingTime = int.MaxValue;
        _contexts = new ContextStorage(this);
    }

    public void Dispose() => _contexts.Terminate(SlowMachine.Timeout);

    /// <summary>
    /// Eleven peers ask, but the waverer ends up in a wave battle of his own, so exactly ten remain
    /// for the team battle: peers[2], the eight from peers[3] on, and the quitter, who asks a
    /// second time. A ghost of the quitter or the waverer would take a seat and change the list of
    /// user ids.
    /// </summary>
    [Fact]
    public void Players_are_matched_locally_and_one_who_quit_or_asked_again_leaves_no_ghost()
    {
        var peers = Enumerable.Range(0, 11).Select(_ => new TestPeer()).ToArray();
        var (quitter, waverer) = (peers[0], peers[1]);
        Ask(quitter, GameMode.TeamDeathmatch);
        Ask(waverer, GameMode.TeamDeathmatch);
        Ask(peers[2], GameMode.TeamDeathmatch);
        // Makes sure that all three are in the group before one quits and one changes his mind;
        // otherwise the test might only remove requests that nobody had handled yet.
        WaitUntilGathered(peers[2], 3);

        _queues.QuitQueue(quitter);
        Ask(waverer, GameMode.BattleIO);
        // A count of 1 proves that both others have left the group, before new players can hide a
        // leftover.
        WaitUntilGathered(peers[2], 1);
        Assert.True(WaitForBattle(waverer).RoomPassport.Value.IsOfflineMode);

        foreach (var peer in peers[3..].Append(quitter))
            Ask(peer, GameMode.TeamDeathmatch);
        var players = WaitForBattle(peers[2]).BattleConfiguration.Value.BattleOpponents!.Select(opponent => opponent.UserId);
        // The peers are compared in the order of their creation with sorted user ids, which relies
        // on peer ids that ascend.
        Assert.Equal(peers.Where(peer => peer != waverer).Select(peer => peer.PeerId), players.Order());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_player_who_stops_searching_leaves_the_service_whether_it_has_responded_or_not(bool hasResponded)
    {
        using var log = new LogCapture();
        using var service = new FakeService(hasResponded);
        var peer = new TestPeer();
        Ask(peer, GameMode.TeamDeathmatch);
        // The service lists a search before it responds, so the list alone doesn't show that the
        // lobby knows of the response. The log line does, and it is awaited only when a response
        // is sent.
        Assert.True(SpinWait.SpinUntil(
            () => !service.Searches.IsEmpty && (!hasResponded || log.Lines.Any(line => line.Contains(" joined remote matching"))),
            SlowMachine.Timeout));

        _queues.QuitQueue(peer);
        Assert.True(SpinWait.SpinUntil(() => service.Searches.IsEmpty, SlowMachine.Timeout));
    }

    void IContextInitializer.InitializeContextStorage(ContextStorage storage)
    {
        // Gives the contexts a battle server to choose, on this computer. Nothing listens there,
        // as the tests only look at the passports.
        new BattleReflectionContext(new BattleServerReflection { Ip = "127.0.0.1", PortUdp = 1 }, storage).Launch();
        new LocalMatchingMakingContext(storage, _queues).Launch();
        new RemoteMatchingMakingContext(storage, _queues).Launch();
    }

    void IContextInitializer.InitializeContext(BaseContext context) => context.AddCustomComponent(new DiscardingStorage());

    private static MatchMakingBattleEvent WaitForBattle(TestPeer peer)
    {
        Assert.True(SpinWait.SpinUntil(() => !peer.Received.IsEmpty, SlowMachine.Timeout));
        // Single also fails when a second message has arrived, so a peer may be sent nothing but
        // its one battle.
        return Assert.IsType<MatchMakingBattleEvent>(Assert.Single(peer.Received));
    }

    private void WaitUntilGathered(TestPeer peer, int count)
    {
        var gathered = 0;
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                // Popping consumes the events, so those of other peers are dropped here, and the
                // last count of this peer is kept for the rounds in which it has no event.
                _queues.PopEvents((receiver, pending) => gathered = receiver == peer ? pending.PendingOpponents.Params.Count : gathered);
                return gathered == count;
            },
            SlowMachine.Timeout));
    }

    private void Ask(TestPeer peer, GameMode mode)
    {
        // Makes the user id equal to the peer id, so that the opponents of a battle can be matched
        // with the peers.
        _save.UserIdentity.UserId = peer.PeerId;
        var map = mode == GameMode.BattleIO ? MapConfig.Identifier.BattleIO01 : MapConfig.Identifier.TeamDeathMatch01;
        var choice = new BattleChoice(VehicleConfig.Identifier.TankHeavy01, 0, mode, default, TeamMode.Single, map, 0);
        _queues.JoinCommonQueue(peer, BattleOpponentFactory.CreateOpponent(_save, UserCategory.A, choice));
    }

    /// <summary>The service bus and, on the same connection, a matchmaking service that only keeps a list of the searches.</summary>
    private sealed class FakeService : IServiceDispatcher, IDisposable
    {
        private readonly int _port = FreePort.Tcp();
        /// <summary>
        /// The broker is a process-wide singleton that the lobby's contexts use too, so lobby and
        /// service talk over one connection, and Dispose has to release it for the next test.
        /// </summary>
        private readonly BrokerEngine _bus = (BrokerEngine)StaticSingleton<IBroker, BrokerEngine>.Instance;
        private readonly DataServer _server;
        private readonly bool _responds;

        public FakeService(bool responds)
        {
            ServerBootstrap.RegisterMessages();
            _responds = responds;
            // The server has to listen before the bus starts, and the constructor returns only
            // once the bus is connected, so a search that follows can reach the service.
            _server = new DataServer(_port);
            _bus.RegisterDispatcher(this);
            _bus.Start(new BrokerConfig([new MatchMakingChannel()], "127.0.0.1:" + _port, "", "") { Type = BrokerType.Redis });
            Assert.True(SpinWait.SpinUntil(() => _bus.IsConnected, SlowMachine.Timeout));
        }

        /// <summary>The tokens of the players who are searching.</summary>
        public ConcurrentDictionary<long, bool> Searches { get; } = [];

        public void HandleServiceRequest(IServiceRequest request)
        {
            // Set before any response goes out. The token is the key, so a repeated request leaves
            // one entry; the value has no meaning.
            Searches[((MatchMakingAloneRequest)request).Token.Value] = true;
            if (!_responds)
                return;

            var response = (MatchMakingAloneResponse)ServiceOperationFactory.CreateResponse(request)!;
            // On a shared connection the private channel of the service is that of the bus itself.
            response.ServicePrivateChannel.Value = _bus.PrivateChannel;
            _bus.Send(response);
        }

        public void HandleServiceEvent(IServiceEvent serviceEvent)
        {
            if (serviceEvent is MatchMakingLeaveEvent leave)
                Searches.TryRemove(leave.Token.Value, out _);
        }

        public void Dispose()
        {
            // The dispatcher goes first so that it gets no more messages, and the bus closes
            // before the server it is connected to.
            _bus.RemoveDispatcher(this);
            _bus.Dispose();
            _server.Dispose();
        }
    }

    /// <summary>
    /// Takes the place of the stores for configurations and passports. Saving reports a token at
    /// once, so matchmaking can go on, and loading reports null, as nothing is kept.
    /// </summary>
    private sealed class DiscardingStorage : IBattleConfigurationStorageComponent, IPassportStorageComponent
    {
        public void Save(BattleConfiguration model, Action<string?> callback) => callback("token");

        public void Load(string token, Action<BattleConfiguration?> callback) => callback(null);

        public void LoadPassport(string passportToken, Action<RoomPassport?> callback) => callback(null);

        public void Init(BaseContext context)
        {
        }

        public void SavePassport(RoomPassport passport)
        {
        }

        public void DeletePassport(string passportToken)
        {
        }
    }
}
