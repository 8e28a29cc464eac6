namespace Vek.Network;

/// <summary>What client and servers must agree on.</summary>
public static class NetworkConfig
{
    /// <summary>Milliseconds that a client waits for a response and a server keeps a held one.</summary>
    public static readonly long ResponseTimeout = 3000;

    /// <summary>Milliseconds for the requests that are known to take longer.</summary>
    public static readonly long ResponseIncreasedTimeout = 5000;

    /// <summary>The capacity of a peer's batch writer: 256 KiB, and the two bytes that a writer never fills.</summary>
    public static readonly int MessageMaxSize = 262146;

    /// <summary>Log lines about broken messages hold the whole datagram. For developers only: it contains sessions and passports.</summary>
    public static bool IsDataDumpEnabled { get; set; }
}

public enum EncryptionType
{
    None = 0,
    AES = 1,
    XOR = 2,
}
