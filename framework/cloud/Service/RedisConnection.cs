using StackExchange.Redis;

namespace Vek.Cloud.Service;

/// <summary>A connection to a Redis server or a <see cref="DataServer"/>.</summary>
internal sealed class RedisConnection : IServerConnection
{
    private readonly ConnectionMultiplexer _connection;
    private volatile bool _isLost;

    /// <param name="server">The address as "host" or "host:port".</param>
    public RedisConnection(string server, string? user, string? password)
    {
        _connection = ConnectionMultiplexer.Connect(new ConfigurationOptions
        {
            EndPoints = { server },
            User = string.IsNullOrEmpty(user) ? null : user,
            Password = string.IsNullOrEmpty(password) ? null : password,
            AbortOnConnectFail = true,
            BacklogPolicy = BacklogPolicy.FailFast, // fail instead of queueing while disconnected
            ConnectTimeout = 2000, // milliseconds; short, because a refused connection waits this long and the caller retries anyway
            ConnectRetry = 1,
        });
        _connection.ConnectionFailed += (_, _) => GiveUp();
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
}
