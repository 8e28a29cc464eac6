namespace Vek.Network;

/// <summary>Network settings that must match between client and servers.</summary>
public static class NetworkConfig
{
    /// <summary>Milliseconds that a client waits for a response, and that a server keeps a held one.</summary>
    public static readonly long ResponseTimeout = 3000;

    /// <summary>Response timeout for slow requests, in milliseconds.</summary>
    public static readonly long ResponseIncreasedTimeout = 5000;

    /// <summary>The capacity of a peer's batch writer: 256 KiB, and the two bytes that a writer never fills.</summary>
    public static readonly int MessageMaxSize = 262146;

    /// <summary>Logs the whole datagram of a malformed message. For developers only: it can contain sessions and credentials.</summary>
    public static bool IsDataDumpEnabled { get; set; }
}

public enum EncryptionType
{
    None = 0,
    AES = 1,
    XOR = 2,
}
