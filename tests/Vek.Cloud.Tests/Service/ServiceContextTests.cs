/*
 * Tests how service requests and events reach their handler methods and how responses travel back.
 * One test runs the real BrokerEngine against bus servers, while the others drive ServiceLink or
 * ServiceRequestHandlerDispatcher directly and read what was sent from SpyBroker. Handlers are
 * matched by the operation code in their attribute, 3 for SquareRequest and 4 for NewsEvent. The
 * constructor registers the message types of this assembly, and Dispose resets the broker
 * singleton, which would otherwise carry over into the next test.
 */
using Vek.Cloud.Service;
using Vek.Cloud.Service.Context;
using Vek.Core.Registry;
using Vek.Network.Service;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Service;

public sealed class ServiceContextTests : IDisposable
{
    private readonly SpyBroker _broker = new();

    public ServiceContextTests() => ServiceOperationFactory.Init(typeof(ServiceContextTests).Assembly);

    public void Dispose() => StaticSingleton<IBroker, BrokerEngine>.ResetInstance();

    [Fact]
    public void Contexts_exchange_requests_over_the_bus()
    {
        using var server = new BusServers();
        using var broker = (BrokerEngine)StaticSingleton<IBroker, BrokerEngine>.Instance;
        var shop = new ShopContext();
        // It starts at 0 so that null proves the callback has run: before the broker is started, a
        // request is answered at once with a null response.
        int? beforeTheStart = 0;
        shop.SendServiceRequest(SquareRequest.Of(7), response => beforeTheStart = ((SquareResponse?)response)?.Square.Value);
        Assert.Null(beforeTheStart);

        broker.Start(server["embedded"].Configure(SquareRequest.Shop));
        shop.Init();
        shop.Start();
        Eventually(() => shop.IsServiceUsable);
        var (square, fiber) = (0, "");
        shop.SendServiceRequest(SquareRequest.Of(7), response =>
        {
            // The name is stored before the square because the test thread waits for the square
            // only; in the other order it could read an empty name.
            fiber = Thread.CurrentThread.Name;
            square = ((SquareResponse)response!).Square.Value;
        });
        Eventually(() => square == 49);
        // The callback runs on the thread named after the context, not on the thread that sent the
        // request.
        Assert.Equal(nameof(ShopContext), fiber);

        shop.SendServiceEvent(NewsEvent.Of("open"));
        Eventually(() => shop.GetComponent<Notice>()!.Text == "open on " + nameof(ShopContext));
        shop.Terminate();
    }

    [Fact]
    public void A_message_for_a_component_that_is_still_to_come_waits_for_it()
    {
        // The link gets a plain queue as its scheduler, so handling happens only when the test
        // dequeues and runs the action.
        var (work, notice) = (new Queue<Action>(), new Notice());
        var link = new ServiceLink(_broker, work.Enqueue);
        link.AttachHandlersToObject(new SlowClerk());
        // At this point only SlowClerk is attached, which handles code 3, so the event with code 4
        // has no receiver until the notice is attached.
        link.HandleServiceEvent(NewsEvent.Of("early"));
        link.AttachHandlersToObject(notice);
        link.Start();
        work.Dequeue()();
        Assert.StartsWith("early", notice.Text);
    }

    [Fact]
    public void A_held_response_is_sent_on_release_and_dropped_if_never_released()
    {
        var clerk = new SlowClerk();
        var dispatcher = new ServiceRequestHandlerDispatcher(_broker);
        Assert.True(dispatcher.AttachHandlersToObject(clerk));
        for (var i = 0; i < 3; i++)
            dispatcher.ProcessHandleRequest(SquareRequest.Of(i));

        dispatcher.UpdateResponse(500);
        Assert.Empty(_broker.Sent);
        clerk.Held[1].IsHolded = false;
        // A release takes effect at the next update. Responses 0 and 2 are still held and do not
        // block response 1.
        dispatcher.UpdateResponse(500);
        Assert.Equal([clerk.Held[1]], _broker.Sent);

        for (var i = 0; i < 4; i++)
            dispatcher.UpdateResponse(500);

        // Six updates of 500 add up to 3000, by which time the two responses still held have been
        // dropped. Releasing them now sends nothing, and Sent keeps its one entry.
        clerk.Held[0].IsHolded = clerk.Held[2].IsHolded = false;
        dispatcher.UpdateResponse(500);
        Assert.Single(_broker.Sent);
    }

    [Fact]
    public void A_failing_handler_sends_no_response_and_each_code_has_one_handler()
    {
        using var log = new LogCapture();
        var dispatcher = new ServiceRequestHandlerDispatcher(_broker);
        dispatcher.AttachHandlersToObject(new ClumsyClerk());
        // The dispatcher catches the exception of the handler and logs it, so the call returns
        // normally.
        dispatcher.ProcessHandleRequest(SquareRequest.Of(1));
        Assert.Empty(_broker.Sent);
        Assert.StartsWith("[Error] dropped it", Assert.Single(log.Errors));

        // Code 3 already belongs to the first clerk of this dispatcher, so a second one is refused
        // with both a log entry and an exception.
        Assert.Throws<ArgumentException>(() => dispatcher.AttachHandlersToObject(new ClumsyClerk()));
        Assert.Contains("[Error] OperationCode = 3 already registered. Target =a clumsy clerk", log.Errors);
    }

    private sealed class ShopContext : BaseContext
    {
        /// <summary>
        /// Nothing here passes this component to the context, yet GetComponent finds it and its
        /// event handler is called: the base class picks it up from the field.
        /// </summary>
        private readonly Notice _notice = new();

        [ServiceRequestHandler(3)]
        public IServiceResponse Square(IServiceRequest request)
        {
            Assert.NotNull(_notice);
            var response = (SquareResponse)ServiceOperationFactory.CreateResponse(request)!;
            response.Square.Value = ((SquareRequest)request).Number.Value * ((SquareRequest)request).Number.Value;
            return response;
        }
    }

    private sealed class Notice : IContextComponent
    {
        public string? Text { get; private set; }

        public void Init(BaseContext context)
        {
        }

        /// <summary>
        /// The thread name becomes part of the text so that a test can see where the handler ran.
        /// </summary>
        [ServiceEventHandler(4)]
        public void Read(IServiceEvent news) => Text = $"{((NewsEvent)news).Text.Value} on {Thread.CurrentThread.Name}";
    }

    private sealed class SlowClerk
    {
        public List<IServiceResponse> Held { get; } = [];

        [ServiceRequestHandler(3)]
        public IServiceResponse Hold(IServiceRequest request)
        {
            // The held flag keeps the dispatcher from sending the response. The list keeps the
            // same instance, so a test can clear the flag later and recognise the object in Sent.
            Held.Add(new SquareResponse { IsHolded = true });
            return Held[^1];
        }
    }

    private sealed class ClumsyClerk
    {
        [ServiceRequestHandler(3)]
        public IServiceResponse? Drop(IServiceRequest request) => throw new InvalidOperationException("dropped it");

        /// <summary>
        /// The dispatcher puts this text into its error about a code that is registered twice.
        /// </summary>
        public override string ToString() => "a clumsy clerk";
    }

    /// <summary>
    /// Records what is passed to Send and ignores the rest: SendRequest never calls its callback.
    /// </summary>
    private sealed class SpyBroker : IBroker
    {
        public List<IServiceOperation> Sent { get; } = [];

        public bool IsStarted => true;

        public bool IsConnected => true;

        public IServiceChannel PrivateChannel { get; } = new PrivateChannel();

        public void Start(BrokerConfig config)
        {
        }

        public void RegisterDispatcher(IServiceDispatcher dispatcher)
        {
        }

        public void RemoveDispatcher(IServiceDispatcher dispatcher)
        {
        }

        public void Send(IServiceOperation operation) => Sent.Add(operation);

        public void SendRequest(IServiceRequest request, Action<IServiceResponse?>? callback)
        {
        }

        public bool IsBusy(byte operationCode) => false;
    }
}
