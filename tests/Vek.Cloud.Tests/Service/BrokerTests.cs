/*
 * Drives two broker engines against a real bus server: the asker sends requests and events, and
 * the shop receives them on its channel and hands them to the Clerk, which squares numbers and
 * records news. xUnit creates the class anew for each test, so the engines and the Clerk start
 * fresh, while the servers live on in the shared fixture. Messages arrive on other threads, so the
 * tests poll with Eventually. Some tests dispose the asker themselves, and Dispose then does so
 * again.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using StackExchange.Redis;
using Vek.Cloud.Service;
using Vek.Network.Service;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Service;

/// <summary>Tests messaging between two broker engines over each supported service bus server.</summary>
public sealed class BrokerTests : IClassFixture<BusServers>, IDisposable
{
    private readonly BusServers _servers;
    private readonly BrokerEngine _asker = new();
    private readonly BrokerEngine _shop = new();
    private readonly Clerk _clerk;

    public BrokerTests(BusServers servers)
    {
        ServiceOperationFactory.Init(typeof(BrokerTests).Assembly);
        _servers = servers;
        _clerk = new Clerk(_shop);
        _shop.RegisterDispatcher(_clerk);
    }

    public void Dispose()
    {
        _asker.Dispose();
        _shop.Dispose();
    }

    [Theory]
    [MemberData(nameof(BusServers.Kinds), MemberType = typeof(BusServers))]
    public void Requests_get_their_responses_and_events_reach_their_subscribers(string kind)
    {
        Open(_servers[kind]);
        var answers = new ConcurrentDictionary<int, int?>();
        for (var i = 0; i < 200; i++)
        {
            // Each callback needs its own copy, since the closures would share the loop variable
            // and see it move on.
            var number = i;
            // A missing response is stored as null, so it counts as an answer but fails the
            // comparison with the square below.
            _asker.SendRequest(SquareRequest.Of(number), response => answers[number] = ((SquareResponse?)response)?.Square.Value);
        }

        _asker.Send(NewsEvent.Of(new string('x', 200_000)));
        Eventually(() => answers.Count == 200 && _clerk.News.Count == 1);
        Assert.All(answers, answer => Assert.Equal(answer.Key * answer.Key, answer.Value));
        Assert.Equal(200_000, _clerk.News.Single().Length);
    }

    [Theory]
    [MemberData(nameof(BusServers.Kinds), MemberType = typeof(BusServers))]
    public void Messages_wait_for_a_consumer_until_they_expire(string kind)
    {
        Connect(_asker, _servers[kind].Configure());
        // The shop is not connected yet, so both events have to wait on the server. The sleep of
        // 600 milliseconds outlasts the lifetime of 300, and only the second event may arrive.
        _asker.Send(NewsEvent.Of("old", lifetime: 300));
        _asker.Send(NewsEvent.Of("new"));
        _asker.Dispose(); // waits until both are sent
        Thread.Sleep(600); // the server has a clock of its own

        Connect(_shop, _servers[kind].Configure(SquareRequest.Shop));
        Eventually(() => !_clerk.News.IsEmpty);
        Assert.Equal(["new"], _clerk.News);
    }

    [Theory]
    [InlineData("Redis")]
    [InlineData("embedded")]
    public void Unread_messages_expire_despite_continued_writes(string kind)
    {
        var place = _servers[kind].Configure();
        var options = new ConfigurationOptions { EndPoints = { place.Connection }, Password = place.Password };
        using var other = ConnectionMultiplexer.Connect(options);
        var (database, list) = (other.GetDatabase(), "channel:" + SquareRequest.Shop.Name);
        // No consumer is started, so the messages stay in the list, where their number and expiry
        // can be read.
        Connect(_asker, place);
        _asker.Send(NewsEvent.Of("first"));
        Eventually(() => database.KeyTimeToLive(list) != null);

        // The expiry is set by hand to 100 seconds before the second write. If that write renewed
        // it to a longer time, the range check below would fail.
        database.KeyExpire(list, TimeSpan.FromSeconds(100));
        _asker.Send(NewsEvent.Of("second"));
        Eventually(() => database.ListLength(list) == 2);
        Thread.Sleep(50); // gives a renewed expiry time to arrive after the message
        Assert.InRange(database.KeyTimeToLive(list)!.Value.TotalSeconds, 1, 100);
        // The server outlives this test, and a leftover message could reach the Clerk of a later
        // one.
        database.KeyDelete(list);
    }

    [Theory]
    [MemberData(nameof(BusServers.Kinds), MemberType = typeof(BusServers))]
    public void The_bus_recovers_after_its_server_dies_under_traffic(string kind)
    {
        var server = _servers[kind];
        Open(server);
        var (sent, answered, squares) = (0, 0, 0);
        var isOver = false;
        var traffic = new Thread(() =>
        {
            for (; !Volatile.Read(ref isOver); Thread.Sleep(1))
            {
                // Only this thread writes the count, and the test reads it after Join, so it needs
                // no interlocked access.
                sent++;
                _asker.SendRequest(SquareRequest.Of(7), response =>
                {
                    // A request that gets no answer from the shop ends with a null response, so
                    // answered counts all callbacks and squares only the real responses.
                    Interlocked.Increment(ref answered);
                    if (response != null)
                        Interlocked.Increment(ref squares);
                });
            }
        });
        traffic.Start();
        Eventually(() => Volatile.Read(ref squares) > 100);

        server.Stop();
        Eventually(() => !_asker.IsConnected && !_shop.IsConnected);
        server.StartAgain();
        Eventually(() => _asker.IsConnected && _shop.IsConnected);
        // Counting from here shows that requests are served again after the restart, not just that
        // the connections are back.
        var squaresBefore = Volatile.Read(ref squares);
        Eventually(() => Volatile.Read(ref squares) > squaresBefore + 100);

        Volatile.Write(ref isOver, true);
        traffic.Join();
        Eventually(() => Volatile.Read(ref answered) >= sent);
        // The wait above also accepts too many callbacks; this check rejects them, as each request
        // must get exactly one.
        Assert.Equal(sent, answered);
    }

    [Theory]
    [MemberData(nameof(BusServers.Kinds), MemberType = typeof(BusServers))]
    public void Pending_messages_are_delivered_when_a_sender_shuts_down(string kind)
    {
        Open(_servers[kind]);
        for (var i = 0; i < 1000; i++)
            _asker.Send(NewsEvent.Of($"profile {i}"));

        // Disposal must send what is still queued, or fewer than 1000 events arrive.
        _asker.Dispose();
        Eventually(() => _clerk.News.Count == 1000);
    }

    [Fact]
    public void Callers_do_not_block_when_the_bus_is_down()
    {
        // Nothing is expected to listen on the free port, so the engine is still trying to connect
        // when it is disposed.
        var config = new BrokerConfig([], "127.0.0.1:" + FreePort.Tcp(), "", "") { Type = BrokerType.Redis };

        // An attempt to connect takes two seconds. A shutdown that waits for it is slow every time, a busy machine only now and then.
        Eventually(() =>
        {
            _asker.Start(config);
            var shutdown = Stopwatch.StartNew();
            _asker.Dispose();
            return shutdown.Elapsed < TimeSpan.FromSeconds(1);
        });
    }

    private static void Connect(BrokerEngine broker, BrokerConfig config)
    {
        broker.Start(config);
        Eventually(() => broker.IsConnected);
    }

    private void Open(IBusServer server)
    {
        // Only the shop is given the channel and consumes from it; the asker just sends and gets
        // responses.
        Connect(_shop, server.Configure(SquareRequest.Shop));
        Connect(_asker, server.Configure());
    }

    private sealed class Clerk(IBroker shop) : IServiceDispatcher
    {
        public ConcurrentQueue<string> News { get; } = [];

        public void HandleServiceEvent(IServiceEvent serviceEvent) => News.Enqueue(((NewsEvent)serviceEvent).Text.Value);

        public void HandleServiceRequest(IServiceRequest request)
        {
            var response = (SquareResponse)ServiceOperationFactory.CreateResponse(request)!;
            var number = ((SquareRequest)request).Number.Value;
            response.Square.Value = number * number;
            shop.Send(response);
        }
    }
}
