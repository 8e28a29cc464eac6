/*
 * Tests the three dispatchers that find handler methods by attribute: for requests, for custom
 * delegates and for periodic updates. Nested sample classes carry the handlers, and a fake peer
 * records what would be sent. In the request tests a message goes through ProcessHandleRequest to
 * Counter.OnCount, and its response lands in the peer's list, at once or, when held, through
 * UpdateResponse. The log is captured for the whole test, because several refusals are visible
 * only there.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Threading;
using Vek.Core.Time;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Testing;

namespace Vek.Network.Tests;

public sealed class RequestDispatchTests : IDisposable
{
    private readonly RequestHandlerDispatcher _dispatcher = new("Room");
    private readonly Peer _peer = new();
    private readonly Counter _counter = new();
    private readonly LogCapture _log = new();

    public RequestDispatchTests()
    {
        NetworkOperationFactory.Init(typeof(RequestDispatchTests).Assembly);
        _dispatcher.AttachHandlersToObject(_counter);
    }

    public void Dispose() => _log.Dispose();

    /// <summary>
    /// Without a count the dispatcher answers InvalidParam itself, as OnCount sets only NoError;
    /// with -1 the handler throws, which becomes ServerError. The second request shows that the
    /// dispatcher still works afterwards, and the counter must be back at 0 on all three paths.
    /// </summary>
    [Theory]
    [InlineData(3, ErrorCode.NoError)]
    [InlineData(null, ErrorCode.InvalidParam)]
    [InlineData(-1, ErrorCode.ServerError)]
    public void Every_request_gets_its_response(int? count, byte errorCode)
    {
        Assert.Equal(errorCode, Ask(count).ErrorCode);
        Assert.Equal(ErrorCode.NoError, Ask(7).ErrorCode);
        Assert.Equal(0, _peer.RequestsInHandling);
    }

    [Fact]
    public void A_request_without_a_handler_is_refused()
    {
        var empty = new RequestHandlerDispatcher("Lobby");
        empty.ProcessHandleRequest(Request(3), _peer);
        // The response repeats the request's identifier, 9, by which the sender can match the two.
        Assert.Equal((ErrorCode.NoHandlerForOperationCode, 9), (_peer.LastResponse.ErrorCode, _peer.LastResponse.TemporaryIdentifier));
        Assert.Equal(["[Error] Context = Lobby does not contain any handlers for request = Vek.Network.Tests.CountRequest"], _log.Lines);

        // There is no response to fill in, so the refusal is only logged: the peer still has one
        // message, while the log has two lines.
        empty.ProcessHandleRequest(new MovementRequest { TemporaryIdentifier = 1 }, _peer); // no such response
        Assert.Single(_peer.Sent);
        Assert.Equal(2, _log.Lines.Count);
    }

    [Fact]
    public void A_peer_that_is_leaving_is_not_served()
    {
        _peer.Destroying = true;
        _dispatcher.ProcessHandleRequest(Request(3), _peer);
        Assert.Empty(_peer.Sent);
        Assert.Empty(_counter.Counts);
    }

    [Fact]
    public void A_held_response_is_sent_once_it_is_complete_and_dropped_after_its_time()
    {
        _counter.IsHolding = true;
        _dispatcher.ProcessHandleRequest(Request(1), _peer);
        _dispatcher.ProcessHandleRequest(Request(2), _peer);
        _dispatcher.UpdateResponse(500);
        Assert.Empty(_peer.Sent);

        // Completing a response doesn't send it; the next UpdateResponse does.
        _counter.Responses[0].IsHeld = false;
        _dispatcher.UpdateResponse(500);
        Assert.Same(_counter.Responses[0], _peer.LastResponse);

        // The second response has now been held for 6 * 500 = 3,000, so completing it comes too
        // late and the peer keeps its single message.
        for (var i = 0; i < 4; i++)
            _dispatcher.UpdateResponse(500);

        _counter.Responses[1].IsHeld = false;
        _dispatcher.UpdateResponse(500);
        Assert.Single(_peer.Sent);
    }

    [Fact]
    public void A_code_has_one_handler()
    {
        // The refused object must not displace the first one: the code is still served after the
        // exception.
        Assert.Throws<ArgumentException>(() => _dispatcher.AttachHandlersToObject(new Counter()));
        Assert.Equal(
            ["[Error] OperationCode = 100 already registered. Target =Vek.Network.Tests.RequestDispatchTests+Counter owner = Room"],
            _log.Errors);
        Assert.Equal(ErrorCode.NoError, Ask(3).ErrorCode);
    }

    [Fact]
    public void Custom_handler_types_are_found_on_every_object()
    {
        var dispatcher = new CustomHandlerDispatcher();
        var first = new Listener();
        var last = new SpecialListener();
        Action? onGoal = null;
        // The first object is attached before any handler type is known. The type supplied with
        // the second call must reach it too, or first.Goals would stay 0.
        dispatcher.ProcessCustomHandlers(first, null);
        dispatcher.ProcessCustomHandlers(
            last, [CustomHandlerDispatcher.HandlerInfo.Create<GoalAttribute, Action>(handler => onGoal += handler)]);

        onGoal!();
        // The derived object counts 1 from the inherited OnGoal and 10 from OnOwnGoal. OnMisfit
        // can't become an Action; it is logged and skipped without stopping the others.
        Assert.Equal((1, 11), (first.Goals, last.Goals)); // the derived class has a handler of its own
        Assert.StartsWith(
            "[Error] Error init of customHandlerInfo  Vek.Network.Tests.RequestDispatchTests+Listener OnMisfit\n exc = ",
            _log.Errors.First());
        Assert.Equal([first, last], dispatcher.AttachedObjects);
    }

    [Fact]
    public void Periodic_handlers_run_on_the_fiber_at_most_every_thirty_milliseconds()
    {
        var time = new FakeTimeProvider();
        // Time now moves only through Advance, which makes the number of ticks exact. The clock is
        // shared, so the finally block has to restore it even when an assertion fails.
        Clock.Replace(time);
        var fiber = new Fiber("room");
        try
        {
            var clockwork = new Clockwork();
            new UpdateHandlerDispatcher().AttachHandlersToObject(clockwork, fiber);
            // The handlers must be scheduled before the time moves, and must have run before the
            // counts are read, hence a wait on either side of Advance.
            Settle(fiber);
            time.Advance(TimeSpan.FromMilliseconds(30));
            Settle(fiber);
            // OnTick asks for 10 ms but runs once in 30, since shorter periods are raised to 30
            // with a warning; the other overload receives the elapsed time.
            Assert.Equal((1, 30), (clockwork.Ticks, clockwork.Elapsed));
            Assert.Contains("[Warning] Found a method with a refresh rate less than 30ms, check this", _log.Lines);
            Assert.Equal(
                "[Error] Parameter of UpdateHandler funtion must be int or empty Vek.Network.Tests.RequestDispatchTests+Clockwork OnMisfit",
                Assert.Single(_log.Errors));
        }
        finally
        {
            fiber.Stop();
            Clock.Reset();
        }
    }

    /// <summary>
    /// Blocks until the fiber has run an action queued now, and fails on a timeout instead of
    /// hanging.
    /// </summary>
    private static void Settle(Fiber fiber)
    {
        using var done = new ManualResetEventSlim();
        fiber.Enqueue(done.Set);
        Assert.True(done.Wait(SlowMachine.Timeout));
    }

    /// <summary>
    /// A null count leaves the param unset, which is different from sending 0.
    /// </summary>
    private static CountRequest Request(int? count)
    {
        var request = new CountRequest { TemporaryIdentifier = 9 };
        if (count != null)
            request.Count.Value = count.Value;

        return request;
    }

    /// <summary>
    /// Relies on the request being handled synchronously: the response must already be recorded
    /// when ProcessHandleRequest returns.
    /// </summary>
    private INetworkResponse Ask(int? count)
    {
        _dispatcher.ProcessHandleRequest(Request(count), _peer);
        return _peer.LastResponse;
    }

    [AttributeUsage(AttributeTargets.Method)]
    private sealed class GoalAttribute : Attribute;

    private sealed class Counter
    {
        public List<int> Counts { get; } = [];

        public List<INetworkResponse> Responses { get; } = [];

        public bool IsHolding { get; set; }

        [RequestHandler(100)]
        public INetworkResponse? OnCount(INetworkRequest request, IClientPeer peer)
        {
            // The count is recorded before the check, so a negative one also shows up in Counts
            // but never produces a response.
            Counts.Add(((CountRequest)request).Count.Value);
            ArgumentOutOfRangeException.ThrowIfNegative(Counts[^1]);
            var response = NetworkOperationFactory.CreateResponse(request)!;
            response.ErrorCode = ErrorCode.NoError;
            response.IsHeld = IsHolding;
            Responses.Add(response);
            return response;
        }
    }

    private class Listener
    {
        public int Goals { get; protected set; }

        [Goal]
        public void OnGoal() => Goals++;

        [Goal]
        public void OnMisfit(string text) => Goals += text.Length;
    }

    private sealed class SpecialListener : Listener
    {
        /// <summary>
        /// Worth 10 and not 1, so that the total tells which handlers ran.
        /// </summary>
        [Goal]
        public void OnOwnGoal() => Goals += 10;
    }

    private sealed class Clockwork
    {
        public int Ticks { get; private set; }

        public int Elapsed { get; private set; }

        [UpdateHandler(10)]
        public void OnTick() => Ticks++;

        [UpdateHandler(30)]
        public void OnTick(int elapsed) => Elapsed = elapsed;

        [UpdateHandler(30)]
        public void OnMisfit(string text) => Ticks += text.Length;
    }

    private sealed class Peer : FakePeer
    {
        public List<INetworkOperation> Sent { get; } = [];

        /// <summary>
        /// Throws when nothing has been sent or when the last message isn't a response, which fails
        /// the test that expected one.
        /// </summary>
        public INetworkResponse LastResponse => (INetworkResponse)Sent[^1];

        public override void Send(INetworkOperation operation) => Sent.Add(operation);
    }
}
