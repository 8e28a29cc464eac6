using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using StackExchange.Redis;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Vek.Cloud.Service;

/// <summary>
/// Service bus transport over Redis. Each channel is a list, which its subscriber drains when a sender publishes a notification.
/// </summary>
internal sealed class RedisTransport : IBusTransport
{
    private const int BatchSize = 64;
    private const int HeaderSize = sizeof(long);

    // Expires a list that isn't being drained, even if it is still written to, because its reader may never return. Longer than any
    // message's lifetime.
    private static readonly TimeSpan ListLifetime = TimeSpan.FromMinutes(10);

    private readonly RedisConnection _connection;
    private readonly Action<byte[]> _onMessage;

    /// <param name="config">The server's address and the channels to subscribe to.</param>
    /// <param name="onMessage">Receives each message. May be called concurrently for different channels.</param>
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

        // These commands share one connection, so they execute in order.
        var database = _connection.Database;
        _ = Observe(database.ListRightPushAsync(key, entry));
        database.KeyExpire(key, ListLifetime, ExpireWhen.HasNoExpiry, CommandFlags.FireAndForget);
        Wake(key);
    }

    public void Dispose() => _connection.Dispose();

    // Uses the wall clock, the only clock that processes on one machine share.
    private static long Now => new DateTimeOffset(Clock.UtcNow).ToUnixTimeMilliseconds();

    private static string KeyOf(string channel) => "channel:" + channel;

    private void Listen(string key)
    {
        var pending = new StrongBox<int>();
        _connection.Subscriber.Subscribe(RedisChannel.Literal(key)).OnMessage(_ => OnNotified(key, pending));
        Wake(key); // picks up messages sent before subscribing
    }

    /// <summary>Notifies the list's subscriber to check for new entries after its current batch.</summary>
    private void Wake(string key) =>
        _connection.Database.Publish(RedisChannel.Literal(key), RedisValue.EmptyString, CommandFlags.FireAndForget);

    private void OnNotified(string key, StrongBox<int> pending)
    {
        if (Interlocked.Increment(ref pending.Value) == 1)
            _ = Observe(TakeAll(key, pending));
    }

    /// <summary>Receives the list's messages until no notification is left. One that arrives during a command needs another.</summary>
    /// <param name="pending">The number of notifications.</param>
    private async Task TakeAll(string key, StrongBox<int> pending)
    {
        int covered;
        do
        {
            covered = Volatile.Read(ref pending.Value);
            while (await TakeBatch(key).ConfigureAwait(false) == BatchSize)
            {
            }
        }
        while (Interlocked.Add(ref pending.Value, -covered) > 0);
    }

    /// <summary>Receives up to <see cref="BatchSize"/> messages and returns their number.</summary>
    private async Task<int> TakeBatch(string key)
    {
        var entries = await _connection.Database.ListLeftPopAsync(key, BatchSize).ConfigureAwait(false) ?? [];
        foreach (byte[]? entry in entries)
        {
            if (BinaryPrimitives.ReadInt64LittleEndian(entry) > Now)
                _onMessage(entry![HeaderSize..]);
        }

        return entries.Length;
    }

    /// <summary>
    /// Drops the connection if a command fails: a message may have been lost, and the subscriber could otherwise wait forever.
    /// </summary>
    private async Task Observe(Task task)
    {
        try
        {
            await task.ConfigureAwait(false);
        }
        catch (Exception exception)
        {
            var isFirst = IsConnected; // the other pending commands fail, too
            _connection.GiveUp();
            if (isFirst)
                Log.Error(exception);
        }
    }
}
