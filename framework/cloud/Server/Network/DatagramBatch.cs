using System.Runtime.InteropServices;
using LiteNetLib;
using Vek.Core.Logging;

namespace Vek.Cloud.Server.Network;

/// <summary>
/// Datagrams that a single system call receives or sends, which only Linux can. Not thread-safe.
/// </summary>
internal sealed class DatagramBatch
{
    /// <summary>The maximum number of datagrams.</summary>
    public const int Capacity = 64;

    private const int AddressSize = 16; // of IPv4
    private const int DoNotWait = 0x40;
    private const int NothingReceived = 11; // the system's EAGAIN
    private const int NoSuchSocket = 9; // EBADF

    // The system keeps the addresses of these arrays.
    private readonly byte[] _data = GC.AllocateArray<byte>(Capacity * NetConstants.MaxPacketSize, pinned: true);
    private readonly byte[] _addresses = GC.AllocateArray<byte>(Capacity * AddressSize, pinned: true);
    private readonly Buffer[] _buffers = GC.AllocateArray<Buffer>(Capacity, pinned: true);
    private readonly Header[] _headers = GC.AllocateArray<Header>(Capacity, pinned: true);
    private readonly RepeatedWarning _warning = new();

    public DatagramBatch()
    {
        for (var i = 0; i < Capacity; i++)
        {
            _buffers[i].Data = AddressOf(_data, i * NetConstants.MaxPacketSize);
            _headers[i].Address = AddressOf(_addresses, i * AddressSize);
            _headers[i].Buffers = AddressOf(_buffers, i);
            _headers[i].BufferCount = 1;
        }
    }

    /// <summary>Whether this system has the calls. Some containers forbid them.</summary>
    public static bool IsSupported =>
        OperatingSystem.IsLinux()
        && Environment.Is64BitProcess
        && ReceiveMany(socket: -1, 0, 0, 0, 0) < 0
        && Marshal.GetLastPInvokeError() == NoSuchSocket; // and not that the call is unknown or forbidden

    public int Count { get; private set; }

    public Datagram this[int index] => new(
        _data.AsSpan(index * NetConstants.MaxPacketSize, _headers[index].Length),
        _addresses.AsSpan(index * AddressSize, AddressSize));

    /// <summary>Replaces the batch by the datagrams that have arrived, if any.</summary>
    public void Receive(nint socket)
    {
        for (var i = 0; i < Capacity; i++)
        {
            _buffers[i].Size = NetConstants.MaxPacketSize;
            (_headers[i].AddressSize, _headers[i].Length) = (AddressSize, 0);
        }

        Count = ReceiveMany((int)socket, AddressOf(_headers, 0), Capacity, DoNotWait, 0);
        if (Count >= 0)
            return;

        Count = 0;
        if (Marshal.GetLastPInvokeError() != NothingReceived)
            Warn("receive");
    }

    /// <summary>Adds a datagram. The batch must not be full.</summary>
    public void Add(ReadOnlySpan<byte> data, ReadOnlySpan<byte> address)
    {
        data.CopyTo(_data.AsSpan(Count * NetConstants.MaxPacketSize, NetConstants.MaxPacketSize));
        address.CopyTo(_addresses.AsSpan(Count * AddressSize, AddressSize));
        _buffers[Count].Size = data.Length;
        _headers[Count++].AddressSize = AddressSize;
    }

    /// <summary>Sends all datagrams, except those that the system refuses, and clears the batch.</summary>
    public void Send(nint socket)
    {
        for (var next = 0; next < Count;)
        {
            var sent = SendMany((int)socket, AddressOf(_headers, next), Count - next, 0);
            if (sent < 0)
                Warn("send");

            next += Math.Max(1, sent);
        }

        Count = 0;
    }

    private void Warn(string attempt) =>
        _warning.Report($"udp engine :: can't {attempt} a datagram: {Marshal.GetLastPInvokeErrorMessage()}");

    private static nint AddressOf<T>(T[] array, int index) => Marshal.UnsafeAddrOfPinnedArrayElement(array, index);

    [DllImport("libc", EntryPoint = "recvmmsg", SetLastError = true)]
    private static extern int ReceiveMany(int socket, nint messages, int count, int flags, nint timeout);

    [DllImport("libc", EntryPoint = "sendmmsg", SetLastError = true)]
    private static extern int SendMany(int socket, nint messages, int count, int flags);

    public readonly ref struct Datagram(ReadOnlySpan<byte> data, ReadOnlySpan<byte> address)
    {
        public ReadOnlySpan<byte> Data { get; } = data;

        /// <summary>The other side's address, as the system writes it.</summary>
        public ReadOnlySpan<byte> Address { get; } = address;
    }

    /// <summary>The system's <c>iovec</c>.</summary>
    private struct Buffer
    {
        public nint Data;
        public nint Size;
    }

    /// <summary>The system's <c>mmsghdr</c>. What it also holds stays 0.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 64)]
    private struct Header
    {
        [FieldOffset(0)]
        public nint Address;

        [FieldOffset(8)]
        public int AddressSize;

        [FieldOffset(16)]
        public nint Buffers;

        [FieldOffset(24)]
        public nint BufferCount;

        /// <summary>The bytes that were received or sent. Written by the system.</summary>
        [FieldOffset(56)]
        public int Length;
    }
}
