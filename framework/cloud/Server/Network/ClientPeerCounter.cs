namespace Vek.Cloud.Server.Network;

/// <summary>Numbers the peers of the process, whatever road they come by.</summary>
public static class ClientPeerCounter
{
    private static int _peerCounter;

    /// <summary>From 1.</summary>
    public static int GetNext() => Interlocked.Increment(ref _peerCounter);
}
