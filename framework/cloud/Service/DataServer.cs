using System.Net;
using Garnet;
using Garnet.server;
using Garnet.server.Auth.Settings;

namespace Vek.Cloud.Service;

/// <summary>
/// A data server inside this process, for the service bus and the cache of one machine. It speaks the protocol of Redis, and only to this
/// machine. What it holds ends with it.
/// </summary>
public sealed class DataServer : IDisposable
{
    private readonly GarnetServer _server;

    /// <summary>Runs when this returns.</summary>
    /// <param name="password">What clients must know; none lets every process of the machine in.</param>
    public DataServer(int port, string? password = null)
    {
        _server = new GarnetServer(new GarnetServerOptions
        {
            EndPoints = [new IPEndPoint(IPAddress.Loopback, port)],
            AuthSettings = string.IsNullOrEmpty(password) ? new NoAuthSettings() : new PasswordAuthenticationSettings(password),
            LogMemorySize = "1g", // at most: memory is taken as it fills
            PageSize = "1m",
            IndexMemorySize = "4m",
            QuietMode = true,

            // What was deleted or has expired makes room for new entries. Otherwise the memory fills with dead messages over the weeks, and
            // then the oldest entries go, whether somebody needs them or not.
            UseRevivBinsPowerOf2 = true,
            RevivifiableFraction = 1,
            ExpiredKeyDeletionScanFrequencySecs = 60,
        });
        _server.Start();
    }

    public void Dispose() => _server.Dispose();
}
