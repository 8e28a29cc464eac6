/*
 * Carries bus messages over a single RabbitMQ connection and channel. The constructor connects,
 * opens the channel and starts a consumer per configured channel, whose deliveries go to the
 * callback as byte arrays. Sending and listening both declare the queue first, so either side may
 * come first. Every library call is awaited by blocking, so failures reach the caller as
 * exceptions. Nothing here reconnects: once IsConnected turns false, a new instance is needed.
 */
using System.Globalization;
using RabbitMQ.Client;
using RabbitMQ.Client.Events;
using Vek.Core.Logging;
using Vek.Network.Service;

namespace Vek.Cloud.Service;

/// <summary>
/// Service bus transport over RabbitMQ. Each channel is an auto-delete queue of the same name, reached through the default exchange.
/// </summary>
internal sealed class RabbitMqTransport : IBusTransport
{
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Names declared through this instance, which spares a round trip to the broker on each later
    /// send.
    /// </summary>
    private readonly HashSet<string> _declaredQueues = [];
    private readonly IConnection _connection;
    private readonly IChannel _channel;
    private volatile bool _isConsumerCancelled;

    /// <param name="config">The broker's address and the channels to subscribe to.</param>
    /// <param name="onMessage">Receives each message, one at a time.</param>
    public RabbitMqTransport(BrokerConfig config, Action<byte[]> onMessage)
    {
        var factory = new ConnectionFactory
        {
            Endpoint = AmqpTcpEndpoint.Parse(config.Connection),
            UserName = config.User,
            Password = config.Password,
            RequestedConnectionTimeout = Timeout,
            SocketReadTimeout = Timeout,
            SocketWriteTimeout = Timeout,
            AutomaticRecoveryEnabled = false, // ConnectionKeeper handles reconnecting
        };
        _connection = Wait(factory.CreateConnectionAsync());
        _connection.ConnectionBlockedAsync += (_, blocked) =>
        {
            Log.Warning($"broker :: {config.Connection} accepts no messages: {blocked.Reason}");
            return Task.CompletedTask;
        };
        _connection.ConnectionUnblockedAsync += (_, _) =>
        {
            Log.Info($"broker :: {config.Connection} accepts messages again");
            return Task.CompletedTask;
        };
        // A constructor that throws hands no object to its caller, so the connection opened above
        // must be closed here.
        try
        {
            _channel = Wait(_connection.CreateChannelAsync());
            foreach (var channel in config.Channels)
                Listen(channel, onMessage);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>
    /// A cancelled consumer leaves the channel open, so the channel's state alone would not show
    /// that messages no longer arrive.
    /// </summary>
    public bool IsConnected => !_isConsumerCancelled && _channel.IsOpen;

    public void Send(string channel, byte[] message, TimeSpan lifetime)
    {
        Declare(channel);
        // Expiration is a string of milliseconds: a lifetime of 10 seconds becomes "10000".
        var properties = new BasicProperties
        {
            Persistent = false,
            Expiration = lifetime.TotalMilliseconds.ToString(CultureInfo.InvariantCulture),
        };
        Wait(_channel.BasicPublishAsync(string.Empty, channel, mandatory: false, properties, message).AsTask());
    }

    public void Dispose() => _connection.Dispose();

    // The client library is async-only. Blocking is safe, because this never runs on a thread that its tasks need.
    private static void Wait(Task task) => task.GetAwaiter().GetResult();

    private static T Wait<T>(Task<T> task) => task.GetAwaiter().GetResult();

    private void Listen(IServiceChannel channel, Action<byte[]> onMessage)
    {
        var consumer = new AsyncEventingBasicConsumer(_channel);
        consumer.ReceivedAsync += (_, delivery) =>
        {
            // Copies the body, because the library reuses its buffer once the handler has
            // returned.
            onMessage(delivery.Body.ToArray());
            return Task.CompletedTask;
        };
        consumer.UnregisteredAsync += (_, _) =>
        {
            _isConsumerCancelled = true; // the queue was deleted
            return Task.CompletedTask;
        };
        Declare(channel.Name);
        Wait(_channel.BasicConsumeAsync(channel.Name, autoAck: true, consumer));
    }

    private void Declare(string queue)
    {
        // Sender and receiver must declare with the same flags, since RabbitMQ closes the channel
        // when an existing queue is redeclared differently.
        if (_declaredQueues.Add(queue))
            Wait(_channel.QueueDeclareAsync(queue, durable: false, exclusive: false, autoDelete: true));
    }
}
