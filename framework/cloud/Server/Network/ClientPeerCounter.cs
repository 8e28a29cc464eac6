namespace Vek.Cloud.Server.Network;

/// <summary>Generates peer IDs that are unique within the process, across all transports.</summary>
public static class ClientPeerCounter
{
    private static int _peerCounter;

    /// <summary>Returns the next peer ID, starting at 1.</summary>
    public static int GetNext() => Interlocked.Increment(ref _peerCounter);
}
