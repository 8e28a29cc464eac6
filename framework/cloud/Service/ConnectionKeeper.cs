using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Core.Threading;

namespace Vek.Cloud.Service;

/// <summary>
/// Connects to a server again and again, and works with it on one thread, so whoever adds work never waits. Work for a connection that is
/// lost meanwhile isn't done late over the next one.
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
    private volatile TConnection? _connection; // changed on the fiber only

    /// <param name="name">Marks the lines in the log.</param>
    /// <param name="server">Its address, for the log.</param>
    /// <param name="connect">Throws when the server can't be reached.</param>
    /// <param name="work">Does one piece of work; without a connection when that was lost. When it throws, the connection ends.</param>
    /// <param name="onDisconnected">Called whenever a connection has ended.</param>
    public ConnectionKeeper(
        string name, string server, Func<TConnection> connect, Action<TConnection?, TWork> work, Action onDisconnected)
    {
        _name = name;
        _server = server;
        _connect = connect;
        _work = work;
        _onDisconnected = onDisconnected;
        _fiber = new Fiber(name);
        _queue = new WorkQueue<(TConnection, TWork)>(Do, _fiber.Enqueue);
        _queue.Open();
        _fiber.Enqueue(KeepConnected);
        _fiber.ScheduleOnInterval(KeepConnected, ReconnectPeriod, ReconnectPeriod);
    }

    public bool IsConnected => _connection is { IsConnected: true };

    /// <summary>False without a connection: then the work is dropped.</summary>
    public bool TryAdd(TWork work) => _connection is { IsConnected: true } connection && _queue.TryAdd((connection, work));

    /// <summary>Waits a moment for the work that is left. Without a connection there is none.</summary>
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

        Log.Info($"{_name} :: start connection {_server}");
        try
        {
            _connection = _connect();
            Log.Info($"{_name} :: connected to {_server}");
        }
        catch (Exception failure)
        {
            Log.Info(_name + " :: connection failed " + failure.Message);
            Log.Error(failure);
        }
    }

    private void Do((TConnection Connection, TWork Work) item)
    {
        try
        {
            _work(item.Connection == _connection ? item.Connection : null, item.Work);
        }
        catch (Exception failure)
        {
            Log.Info($"{_name} :: write error, connection will be reset; {failure.Message}");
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
        catch (Exception failure)
        {
            Log.Info($"{_name} :: reset connection failed {failure.Message}");
            Log.Error(failure);
        }

        Log.Info(_name + " :: disconnected");
    }
}
