using Grimtread.Server.Contracts;
using Vek.Cloud.Service;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Server;
using Vek.Network.Service;

namespace Grimtread.Server.Storage;

/// <summary>Typed access to the process's service bus. Callbacks run on a bus thread, or at once when the bus is down.</summary>
public static class ServiceBus
{
    private static readonly TimeSpan FirstRetryDelay = TimeSpan.FromMilliseconds(250);
    private static readonly TimeSpan LastRetryDelay = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan RetryTimeout = TimeSpan.FromMinutes(10); // for a restart of the backend's machine
    private static readonly TimeSpan FlushPollPeriod = TimeSpan.FromMilliseconds(20);

    private static int _unansweredWrites;

    private static IBroker Broker => StaticSingleton<IBroker, BrokerEngine>.Instance;

    /// <summary>Sends an event, or a request that has no response.</summary>
    public static void Send(IServiceOperation operation) => Broker.Send(operation);

    /// <summary>Whether requests with this operation code wait to be sent although their receiver responds.</summary>
    public static bool IsBusy(byte operationCode) => Broker.IsBusy(operationCode);

    /// <summary>Calls back with the response, or with null when none arrives.</summary>
    public static void Request<TResponse>(IServiceRequest request, Action<TResponse?> callback)
        where TResponse : class, IServiceResponse =>
        Broker.SendRequest(request, response => callback(response as TResponse));

    /// <summary>
    /// Sends an idempotent write and retries it until a response arrives. Calls back with null after ten minutes without a response, or
    /// when the request is too large to be sent; not at all when it is cancelled first.
    /// </summary>
    public static void RequestWithRetries<TResponse>(
        IServiceRequest request, Action<TResponse?> callback, CancellationToken cancellation = default)
        where TResponse : class, IServiceResponse
    {
        var deadline = Clock.Elapsed + RetryTimeout;
        var delay = FirstRetryDelay;
        bool? canBeSent = null;
        Interlocked.Increment(ref _unansweredWrites);
        Request<TResponse>(request, OnResponse);

        void OnResponse(TResponse? response)
        {
            if (response == null && Clock.Elapsed < deadline && !cancellation.IsCancellationRequested
                && (canBeSent ??= ServiceOperationFactory.FitsMessage(request)))
            {
                Task.Delay(delay, Clock.Source, CancellationToken.None).ContinueWith(_ => Retry(), TaskScheduler.Default);
                delay = delay + FirstRetryDelay < LastRetryDelay ? delay + FirstRetryDelay : LastRetryDelay;
                return;
            }

            Interlocked.Decrement(ref _unansweredWrites);
            if (!cancellation.IsCancellationRequested)
                callback(response);
        }

        void Retry()
        {
            if (cancellation.IsCancellationRequested)
                OnResponse(null);
            else
                Request<TResponse>(request, OnResponse);
        }
    }

    /// <summary>Blocks until every repeated write is answered or the timeout has passed, and logs the writes that are left.</summary>
    public static void Flush(TimeSpan timeout)
    {
        var deadline = Clock.Elapsed + timeout;
        while (Volatile.Read(ref _unansweredWrites) > 0 && Clock.Elapsed < deadline)
            Thread.Sleep(FlushPollPeriod);
        if (Volatile.Read(ref _unansweredWrites) is > 0 and var lost)
            InformManager.ReportError($"broker :: {lost} saves are lost, the backend did not answer before the shutdown");
    }

    /// <summary>Like <see cref="Request{TResponse}"/>, but calls back on the context's fiber.</summary>
    public static void SendServiceRequest<TResponse>(this IContext context, IServiceRequest request, Action<TResponse?> callback)
        where TResponse : class, IServiceResponse =>
        context.SendServiceRequest(request, response => callback(response as TResponse));
}
