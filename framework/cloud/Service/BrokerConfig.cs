using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>The message broker behind the service bus.</summary>
public enum BrokerType
{
    RabbitMq = 0,

    /// <summary>A Redis server, or the <see cref="DataServer"/> inside the backend process.</summary>
    Redis = 1,
}

/// <summary>The service bus connection settings and the channels that this process subscribes to.</summary>
public sealed class BrokerConfig
{
    /// <param name="channels">The channels to subscribe to, in addition to the private channel.</param>
    /// <param name="connection">The broker's address as "host" or "host:port".</param>
    public BrokerConfig(IEnumerable<IServiceChannel>? channels, string connection, string user, string password)
    {
        Channels = [.. channels ?? [], PrivateChannel];
        Connection = connection;
        User = user;
        Password = password;
    }

    public BrokerType Type { get; init; }

    public IReadOnlyList<IServiceChannel> Channels { get; }

    public string Connection { get; }

    public string User { get; }

    public string Password { get; }

    public IServiceChannel PrivateChannel { get; } = new PrivateChannel();
}
