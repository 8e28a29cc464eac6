using System.Net;
using Garnet;
using Garnet.server;
using Garnet.server.Auth.Settings;

namespace Vek.Cloud.Service;

/// <summary>
/// An embedded Redis-compatible server for a single machine's service bus and cache. Listens on loopback only and doesn't persist its data.
/// </summary>
public sealed class DataServer : IDisposable
{
    private readonly GarnetServer _server;

    /// <summary>Starts the server. It is running once this returns.</summary>
    /// <param name="password">The password that clients must supply. If null or empty, any local process can connect.</param>
    public DataServer(int port, string? password = null)
    {
        _server = new GarnetServer(new GarnetServerOptions
        {
            EndPoints = [new IPEndPoint(IPAddress.Loopback, port)],
            AuthSettings = string.IsNullOrEmpty(password) ? new NoAuthSettings() : new PasswordAuthenticationSettings(password),
            LogMemorySize = "1g", // an upper limit: memory is allocated on demand
            PageSize = "1m",
            IndexMemorySize = "4m",
            QuietMode = true,

            // Reuse the space of deleted and expired entries. Otherwise dead messages fill the memory over weeks, and the oldest entries
            // are then evicted even if they are still needed.
            UseRevivBinsPowerOf2 = true,
            RevivifiableFraction = 1,
            ExpiredKeyDeletionScanFrequencySecs = 60,
        });
        _server.Start();
    }

    public void Dispose() => _server.Dispose();
}
