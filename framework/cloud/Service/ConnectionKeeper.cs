using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Threading;

namespace Vek.Cloud.Service;

/// <summary>
/// Keeps a server connection open by reconnecting, and runs work on it from one thread, so callers never block. Work queued for a lost
/// connection is not replayed on the next one.
/// </summary>
internal sealed class ConnectionKeeper<TConnection, TWork> : IDisposable
    where TConnection : class, IServerConnection
{
    private const long ReconnectPeriod = 2000;

    private static readonly TimeSpan DisconnectTimeout = TimeSpan.FromSeconds(5);

    private readonly string _name;
    private readonly string _server;
    private readonly Func<TConnection> _connect;
    private readonly Action<TConnection?, TWork> _work;
    private readonly Action _onDisconnected;
    private readonly Fiber _fiber;
    private readonly WorkQueue<(TConnection Connection, TWork Work)> _queue;
    private readonly RepeatedWarning _failure = new();
    private volatile TConnection? _connection; // changed on the fiber only

    /// <param name="name">The log prefix.</param>
    /// <param name="server">The server's address, for logs.</param>
    /// <param name="connect">Opens a connection. Throws if the server is unreachable.</param>
    /// <param name="work">Runs one work item, with a null connection if it was lost. An exception closes the connection.</param>
    /// <param name="onDisconnected">Called whenever a connection has ended.</param>
    public ConnectionKeeper(
        string name, string server, Func<TConnection> connect, Action<TConnection?, TWork> work, Action onDisconnected)
    {
        _name = name;
        _server = server;
        _connect = connect;
        _work = work;
        _onDisconnected = onDisconnected;
        _fiber = Fiber.CreateBlocking(name);
        _queue = new WorkQueue<(TConnection, TWork)>(Do, _fiber.Enqueue);
        _queue.Open();
        _fiber.Enqueue(KeepConnected);
        _fiber.ScheduleOnInterval(KeepConnected, ReconnectPeriod, ReconnectPeriod);
    }

    public bool IsConnected => _connection is { IsConnected: true };

    /// <summary>Queues work. Drops it and returns false if not connected.</summary>
    public bool TryAdd(TWork work) => _connection is { IsConnected: true } connection && _queue.TryAdd((connection, work));

    /// <summary>Disconnects. If connected, first waits up to five seconds for the pending work.</summary>
    public void Dispose()
    {
        var hasWork = IsConnected;
        var hasEnded = new ManualResetEventSlim();
        _queue.End(() =>
        {
            Disconnect();
            _fiber.Stop();
            hasEnded.Set();
        });
        if (hasWork)
            hasEnded.Wait(DisconnectTimeout);

        Log.Info(_name + " :: gracefully exited");
    }

    private void KeepConnected()
    {
        if (IsConnected)
            return;

        if (_connection != null)
        {
            Log.Info(_name + " :: connection interrupted");
            Disconnect();
        }

        Log.Info($"{_name} :: start connection {_server}", 1); // repeated every two seconds for as long as the server is down
        try
        {
            _connection = _connect();
            Log.Info($"{_name} :: connected to {_server}");
        }
        catch (Exception exception)
        {
            _failure.Report($"{_name} :: connection failed {_server}: {exception.GetBaseException().Message}");
        }
    }

    private void Do((TConnection Connection, TWork Work) item)
    {
        try
        {
            _work(item.Connection == _connection ? item.Connection : null, item.Work);
        }
        catch (Exception exception)
        {
            Log.Info($"{_name} :: write error, connection will be reset; {exception.Message}");
            Disconnect();
        }
    }

    private void Disconnect()
    {
        if (_connection is not { } connection)
            return;

        _connection = null;
        _onDisconnected();
        try
        {
            connection.Dispose();
        }
        catch (Exception exception)
        {
            Log.Info($"{_name} :: reset connection failed {exception.Message}");
            Log.Error(exception);
        }

        Log.Info(_name + " :: disconnected");
    }
}
