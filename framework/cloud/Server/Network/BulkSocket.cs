using System.Net;
using System.Net.Sockets;
using LiteNetLib;
using Vek.Core.Logging;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Moves the datagrams of the UDP library's IPv4 socket, many with each system call, where the library needs two or three calls for one.
/// Only for a manager without IPv6. Not thread-safe.
/// </summary>
internal sealed class BulkSocket(NetManager manager)
{
    /// <summary>An address to which the manager sends nothing, because it has no socket for it.</summary>
    private static readonly IPEndPoint Nowhere = new(IPAddress.IPv6Any, 0);

    private readonly SocketAddress _sender = new(AddressFamily.InterNetwork);
    private readonly DatagramBatch _received = new();
    private readonly DatagramBatch _unsent = new();
    private readonly RepeatedWarning _warning = new(); // anybody can cause it

    public static bool IsSupported => DatagramBatch.IsSupported && Socket.OSSupportsIPv6; // or the manager would send to Nowhere

    public nint Handle { get; } = TransportInternals.SocketOf(manager).Handle;

    /// <summary>
    /// Passes the datagrams that have arrived to the library, about as many as the maximum says. Returns whether others may be waiting.
    /// </summary>
    public bool Receive(int max)
    {
        do
        {
            _received.Receive(Handle);
            for (var i = 0; i < _received.Count; i++)
                PassOn(_received[i]);

            max -= DatagramBatch.Capacity;
        }
        while (_received.Count == DatagramBatch.Capacity && max > 0);

        return _received.Count == DatagramBatch.Capacity;
    }

    /// <summary>Takes over a datagram that the library is about to send.</summary>
    public void Send(ref IPEndPoint receiver, ReadOnlySpan<byte> data)
    {
        if (_unsent.Count == DatagramBatch.Capacity)
            Flush();

        _unsent.Add(data, receiver.Serialize().Buffer.Span);
        receiver = Nowhere;
    }

    public void Flush() => _unsent.Send(Handle);

    private void PassOn(DatagramBatch.Datagram datagram)
    {
        try
        {
            datagram.Address.CopyTo(_sender.Buffer.Span);
            TransportInternals.Receive(manager, datagram.Data, _sender);
        }
        catch (Exception exception)
        {
            _warning.Report("udp engine :: a datagram can't be handled: " + exception);
        }
    }
}
