using System.Collections.Concurrent;
using System.Net;
using StackExchange.Redis;

namespace Vek.Cloud.Service;

/// <summary>A connection to a Redis server or a <see cref="DataServer"/>.</summary>
internal sealed class RedisConnection : IServerConnection
{
    private readonly ConcurrentDictionary<(EndPoint Server, ConnectionType Type), bool> _sockets = [];
    private readonly ConnectionMultiplexer _connection;
    private volatile bool _isLost;

    /// <param name="server">The address as "host" or "host:port".</param>
    /// <param name="timeout">Milliseconds after which a command without a response fails.</param>
    public RedisConnection(string server, string? user, string? password, int timeout = 5000)
    {
        _connection = ConnectionMultiplexer.Connect(new ConfigurationOptions
        {
            EndPoints = { server },
            User = string.IsNullOrEmpty(user) ? null : user,
            Password = string.IsNullOrEmpty(password) ? null : password,
            AbortOnConnectFail = true,
            BacklogPolicy = BacklogPolicy.FailFast, // fail instead of queueing while disconnected
            SyncTimeout = timeout,
            ConnectTimeout = 2000, // milliseconds; short, because a refused connection waits this long and the caller retries anyway
            ConnectRetry = 1,
            BeforeSocketConnect = (endPoint, type, _) => OnConnecting(endPoint, type),
        });
        Database = _connection.GetDatabase();
    }

    public IDatabase Database { get; }

    public ISubscriber Subscriber => _connection.GetSubscriber();

    public bool IsConnected => !_isLost && _connection.IsConnected;

    /// <summary>Marks the connection as lost. The library would otherwise reconnect silently and hide that messages were missed.</summary>
    public void GiveUp() => _isLost = true;

    public void Dispose()
    {
        GiveUp();
        _connection.Dispose();
    }

    /// <summary>
    /// Gives up when the library replaces a socket, as it does after every disconnect. Its event for failed connections isn't raised when it
    /// closes the socket itself, because the server was silent or this process stood still.
    /// </summary>
    private void OnConnecting(EndPoint endPoint, ConnectionType type)
    {
        if (!_sockets.TryAdd((endPoint, type), true))
            GiveUp();
    }
}
