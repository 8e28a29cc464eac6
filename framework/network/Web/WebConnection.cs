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

    /// <summary>Creates a handler for an HTTP client.</summary>
    public static SocketsHttpHandler CreateHandler() => new() { ConnectCallback = ConnectAsync };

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
}
