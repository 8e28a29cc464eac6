using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Vek.Cloud.Server.Network;

/// <summary>Lets a thread sleep until a datagram arrives or another thread wakes it. Linux only.</summary>
internal sealed class SocketWaiter
{
    private const int CloseOnExecute = 0x80000;
    private const int DoNotBlock = 0x800;
    private const short CanRead = 1;

    private readonly SafeFileHandle _signal = CreateSignal(0, CloseOnExecute | DoNotBlock);
    private readonly Source[] _sources = GC.AllocateArray<Source>(2, pinned: true);

    public SocketWaiter(nint socket)
    {
        _sources[0] = new Source { File = (int)socket, Events = CanRead };
        _sources[1] = new Source { File = (int)_signal.DangerousGetHandle(), Events = CanRead };
    }

    /// <summary>Returns true if another thread has called <see cref="Wake"/>, since the last wait at the earliest.</summary>
    public bool Wait(int milliseconds)
    {
        if (Poll(Marshal.UnsafeAddrOfPinnedArrayElement(_sources, 0), _sources.Length, milliseconds) < 0)
            Thread.Sleep(1); // interrupted

        return Read(_signal, out _, sizeof(long)) > 0;
    }

    /// <summary>Ends the current wait, or else the next one. Thread-safe.</summary>
    public void Wake() => Write(_signal, 1, sizeof(long));

    [DllImport("libc", EntryPoint = "eventfd")]
    private static extern SafeFileHandle CreateSignal(int value, int flags);

    [DllImport("libc", EntryPoint = "poll")]
    private static extern int Poll(nint sources, nint count, int milliseconds);

    [DllImport("libc", EntryPoint = "read")]
    private static extern nint Read(SafeFileHandle signal, out long value, nint size);

    [DllImport("libc", EntryPoint = "write")]
    private static extern nint Write(SafeFileHandle signal, in long value, nint size);

    /// <summary>The system's <c>pollfd</c>, which ends with the events that have occurred.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 8)]
    private struct Source
    {
        public int File;
        public short Events;
    }
}
