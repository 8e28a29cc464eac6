using System.Buffers.Binary;
using StackExchange.Redis;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Cloud.Service;

/// <summary>
/// Carries messages over a Redis server: each channel is a list that the listener empties whenever somebody has added to it and told so.
/// </summary>
internal sealed class RedisTransport : IBusTransport
{
    private const int MessagesAtOnce = 64;
    private const int HeaderSize = sizeof(long);

    // Of a list that nobody empties, whoever still writes to it: its reader may never come back. No message lives as long.
    private static readonly TimeSpan ListLifetime = TimeSpan.FromMinutes(10);

    private readonly RedisConnection _connection;
    private readonly Action<byte[]> _onMessage;

    /// <param name="config">Where the server is, and what to listen to.</param>
    /// <param name="onMessage">Gets each message. Those of different channels may come at the same time.</param>
    public RedisTransport(BrokerConfig config, Action<byte[]> onMessage)
    {
        _onMessage = onMessage;
        _connection = new RedisConnection(config.Connection, config.User, config.Password);
        try
        {
            foreach (var channel in config.Channels)
                Listen(KeyOf(channel.Name));
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public bool IsConnected => _connection.IsConnected;

    public void Send(string channel, byte[] message, TimeSpan lifetime)
    {
        var key = KeyOf(channel);
        var entry = new byte[HeaderSize + message.Length];
        BinaryPrimitives.WriteInt64LittleEndian(entry, Now + (long)lifetime.TotalMilliseconds);
        message.CopyTo(entry, HeaderSize);

        // All on one connection, so they arrive in this order.
        var database = _connection.Database;
        _ = Observe(database.ListRightPushAsync(key, entry));
        database.KeyExpire(key, ListLifetime, ExpireWhen.HasNoExpiry, CommandFlags.FireAndForget);
        Wake(key);
    }

    public void Dispose() => _connection.Dispose();

    // The processes of one machine share its wall clock and nothing else.
    private static long Now => new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds();

    private static string KeyOf(string channel) => "channel:" + channel;

    private void Listen(string key)
    {
        _connection.Subscriber.Subscribe(RedisChannel.Literal(key)).OnMessage(_ => Observe(TakeAll(key)));
        Wake(key); // for what was sent before
    }

    /// <summary>Has the listener of the list look for new entries, when it is through with those that it knows of.</summary>
    private void Wake(string key) =>
        _connection.Database.Publish(RedisChannel.Literal(key), RedisValue.EmptyString, CommandFlags.FireAndForget);

    private async Task TakeAll(string key)
    {
        while (await _connection.Database.ListLeftPopAsync(key, MessagesAtOnce).ConfigureAwait(false) is { Length: > 0 } entries)
        {
            foreach (byte[]? entry in entries)
            {
                if (BinaryPrimitives.ReadInt64LittleEndian(entry) > Now)
                    _onMessage(entry![HeaderSize..]);
            }
        }
    }

    /// <summary>Something may be lost now: better a new connection than a listener that waits for nothing.</summary>
    private async Task Observe(Task task)
    {
        try
        {
            await task.ConfigureAwait(false);
        }
        catch (Exception failure)
        {
            if (!IsConnected)
                return; // it has ended, which is known

            _connection.GiveUp();
            Log.Error(failure);
        }
    }
}
