using StackExchange.Redis;
using Vek.Cloud.Service;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Service;

public sealed class RedisConnectionTests
{
    [Fact]
    public void A_connection_stays_lost_after_its_server_has_hung()
    {
        using var server = ServerProgram.Redis();
        using var connection = Connect(server.Port);
        server.Signal("STOP");
        _ = connection.Database.PingAsync();
        Eventually(() => !connection.IsConnected);

        server.Signal("CONT");
        Eventually(() => connection.Database.Multiplexer.IsConnected); // the library has reconnected
        Assert.False(connection.IsConnected);
    }

    /// <summary>Connects with a short timeout, and repeats it as servers do: a busy machine can exceed the time for connecting.</summary>
    private static RedisConnection Connect(int port)
    {
        RedisConnection? connection = null;
        Eventually(() =>
        {
            try
            {
                connection = new RedisConnection("127.0.0.1:" + port, user: null, password: null, timeout: 100);
                return true;
            }
            catch (RedisConnectionException)
            {
                return false;
            }
        });
        return connection!;
    }
}
