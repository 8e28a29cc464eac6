using StackExchange.Redis;

namespace Vek.Cloud.Service;

internal static class RedisConnection
{
    /// <summary>Throws when the server can't be reached.</summary>
    /// <param name="server">Host name, with ":" and the port when it isn't the usual one.</param>
    public static ConnectionMultiplexer Open(string server, string? user, string? password)
    {
        var options = new ConfigurationOptions
        {
            EndPoints = { server },
            User = string.IsNullOrEmpty(user) ? null : user,
            Password = string.IsNullOrEmpty(password) ? null : password,
            AbortOnConnectFail = true,
            BacklogPolicy = BacklogPolicy.FailFast, // nobody waits for a server that may come back
        };
        return ConnectionMultiplexer.Connect(options);
    }
}
