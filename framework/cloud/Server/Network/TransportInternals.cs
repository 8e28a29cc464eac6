using System.Runtime.CompilerServices;
using LiteNetLib;

namespace Vek.Cloud.Server.Network;

/// <summary>Members of the UDP library that aren't public. Its version is pinned, and a call to a missing member throws.</summary>
internal static class TransportInternals
{
    /// <summary>Sends what waits for a peer, and advances its timers.</summary>
    [UnsafeAccessor(UnsafeAccessorKind.Method, Name = "Update")]
    public static extern void Update(LiteNetPeer peer, float elapsedMilliseconds);
}
