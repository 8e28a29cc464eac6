using System.Net;
using System.Net.Sockets;
using Vek.Network.Transport;

namespace Vek.Network.Web;

/// <summary>
/// Opens the connections of HTTP clients. A host can have addresses that lead nowhere, where an attempt only ends after minutes. So the
/// next address is tried as soon as an attempt has failed or taken a moment, and the first that accepts is used.
/// </summary>
public static class WebConnection
{
    /// <summary>Milliseconds until the next address is tried, too.</summary>
    private const int AttemptDelay = 250;

    /// <summary>Creates a handler for an HTTP client. It uses the system's proxy, except for servers on this machine.</summary>
    public static HttpMessageHandler CreateHandler() => new LocalBypass();

    private static async ValueTask<Stream> ConnectAsync(SocketsHttpConnectionContext context, CancellationToken cancellation)
    {
        var addresses = await HostLookup.GetAddressesAsync(context.DnsEndPoint.Host).WaitAsync(cancellation);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancellation);
        var connected = new TaskCompletionSource<Socket>();
        var attempts = new List<Task>();
        foreach (var address in addresses)
        {
            var attempt = TryAsync(new IPEndPoint(address, context.DnsEndPoint.Port), connected, end.Token);
            attempts.Add(attempt);
            await Task.WhenAny(connected.Task, attempt, Task.Delay(AttemptDelay, end.Token));
            if (connected.Task.IsCompleted)
                break;
        }

        await Task.WhenAny(connected.Task, Task.WhenAll(attempts));
        if (!connected.Task.IsCompleted)
            await attempts[0]; // throws

        await end.CancelAsync();
        return new NetworkStream(await connected.Task, ownsSocket: true);
    }

    private static async Task TryAsync(IPEndPoint server, TaskCompletionSource<Socket> connected, CancellationToken cancellation)
    {
        var socket = new Socket(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(server, cancellation);
            if (connected.TrySetResult(socket))
                return;
        }
        catch
        {
            socket.Dispose();
            throw;
        }

        socket.Dispose();
    }

    /// <summary>
    /// Sends requests to this machine directly: a proxy can't reach its servers, and Windows may look for one for seconds. All others are
    /// left to the runtime, which also tries the further proxies of a configuration script.
    /// </summary>
    private sealed class LocalBypass() : DelegatingHandler(new SocketsHttpHandler { ConnectCallback = ConnectAsync })
    {
        private readonly HttpMessageInvoker _direct = new(new SocketsHttpHandler { ConnectCallback = ConnectAsync, UseProxy = false });

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            request.RequestUri!.IsLoopback ? _direct.SendAsync(request, cancellationToken) : base.SendAsync(request, cancellationToken);

        protected override void Dispose(bool disposing)
        {
            if (disposing)
                _direct.Dispose();

            base.Dispose(disposing);
        }
    }
}
