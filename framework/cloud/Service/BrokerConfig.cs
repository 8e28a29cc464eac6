using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>What carries the messages of the service bus.</summary>
public enum BrokerType
{
    RabbitMq = 0,

    /// <summary>A Redis server, or the <see cref="DataServer"/> inside the backend process.</summary>
    Redis = 1,
}

/// <summary>Where the service bus is and what this process listens to.</summary>
public sealed class BrokerConfig
{
    /// <param name="channels">The channels that this process serves, beside the private one.</param>
    /// <param name="connection">The broker's host name, with ":" and the port when it isn't the usual one.</param>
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
