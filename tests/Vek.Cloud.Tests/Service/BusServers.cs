/*
 * Gives tests real bus servers behind one interface, so that the same test can run against each
 * kind. The indexer starts a server when its kind is first asked for and keeps it for later tests,
 * and Dispose ends those that were started. Each implementation hands out configurations that
 * point at its own server, and can stop and restart that server to simulate a crash.
 */
using Vek.Cloud.Service;
using Vek.Network.Service;
using Vek.Testing;

namespace Vek.Cloud.Tests.Service;

/// <summary>Fixture with each supported service bus server, started on first use.</summary>
public sealed class BusServers : IDisposable
{
    /// <summary>
    /// xUnit gives each test class its own fixture and runs the tests of one class in turn, so a
    /// plain dictionary is enough.
    /// </summary>
    private readonly Dictionary<string, IBusServer> _servers = [];

    /// <summary>Theory data with one row for each server type.</summary>
    public static TheoryData<string> Kinds { get; } = ["RabbitMQ", "Redis", "embedded"];

    public IBusServer this[string kind]
    {
        get
        {
            if (!_servers.TryGetValue(kind, out var server))
                _servers.Add(kind, server = Create(kind));

            return server;
        }
    }

    public void Dispose()
    {
        foreach (var server in _servers.Values)
            server.Dispose();
    }

    /// <summary>
    /// Any name but the first two yields the embedded server, even a misspelled one.
    /// </summary>
    private static IBusServer Create(string kind) => kind switch
    {
        "RabbitMQ" => new RabbitMqBus(),
        "Redis" => new RedisBus(),
        _ => new EmbeddedBus(),
    };

    private sealed class RabbitMqBus : IBusServer
    {
        /// <summary>
        /// Field initializers run before the constructor body, so this program exists when RabbitMq
        /// needs it. Disposal goes in the reverse order.
        /// </summary>
        private readonly ServerProgram _names = ServerProgram.ErlangNames();
        private readonly ServerProgram _server;

        public RabbitMqBus() => _server = ServerProgram.RabbitMq(_names);

        public BrokerConfig Configure(params IServiceChannel[] channels) => new(channels, "127.0.0.1:" + _server.Port, "guest", "guest");

        public void Stop() => _server.Kill();

        public void StartAgain() => _server.Start();

        public void Dispose()
        {
            _server.Dispose();
            _names.Dispose();
        }
    }

    private sealed class RedisBus : IBusServer
    {
        private readonly ServerProgram _server = ServerProgram.Redis();

        public BrokerConfig Configure(params IServiceChannel[] channels) =>
            new(channels, "127.0.0.1:" + _server.Port, "", "") { Type = BrokerType.Redis };

        public void Stop() => _server.Kill();

        public void StartAgain() => _server.Start();

        public void Dispose() => _server.Dispose();
    }

    private sealed class EmbeddedBus : IBusServer
    {
        private const string Password = "for tests only";

        /// <summary>
        /// The port is chosen once and reused by StartAgain, so a configuration handed out earlier
        /// still leads to the new server.
        /// </summary>
        private readonly int _port = FreePort.Tcp();
        private DataServer _server;

        public EmbeddedBus() => _server = new DataServer(_port, Password);

        public BrokerConfig Configure(params IServiceChannel[] channels) =>
            new(channels, "127.0.0.1:" + _port, "", Password) { Type = BrokerType.Redis };

        public void Stop() => _server.Dispose();

        public void StartAgain() => _server = new DataServer(_port, Password);

        public void Dispose() => _server.Dispose();
    }
}

public interface IBusServer : IDisposable
{
    BrokerConfig Configure(params IServiceChannel[] channels);

    void Stop();

    /// <summary>
    /// Must bring the server back at the same address, since running engines are not given a new
    /// configuration.
    /// </summary>
    void StartAgain();
}
