using System.Data.Common;
using Grimtread.Server.Backend.Database;
using Grimtread.Server.Backend.Documents;
using Grimtread.Server.Backend.Maintenance;
using Grimtread.Server.Backend.Matching;
using Grimtread.Server.Backend.Parties;
using Grimtread.Server.Backend.Profiles;
using Vek.Cloud.Service.Context;
using Vek.Core.Logging;

namespace Grimtread.Server.Backend;

/// <summary>The running services of the backend, on four fibers. They receive requests once the process's service bus is started.</summary>
public sealed class BackendHost : IDisposable
{
    /// <summary>Shutdown's timeout for the lobby servers' last saves, for when a whole deployment is stopped at once.</summary>
    private static readonly TimeSpan LastSavesTimeout = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan DatabaseRetryPeriod = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan QueueTimeout = TimeSpan.FromSeconds(30);

    private readonly ProfileService _profiles;
    private readonly BaseContext[] _contexts;

    /// <param name="store">The database. It must outlive the host.</param>
    /// <param name="homeFolder">The base folder for relative paths in the settings.</param>
    /// <param name="serverKey">The key with which servers register with the master server.</param>
    public BackendHost(BackendStore store, BackendSettings settings, string homeFolder, string serverKey)
    {
        // Profiles, presence, friends and parties share a fiber: what a lobby sends about one user is handled strictly in order.
        var presence = new PresenceService(store);
        _profiles = new ProfileService(store, presence, settings.DeveloperDevices);
        _contexts =
        [
            Launch(new MatchMakingContext(store)),
            Launch(new ProfileContext(), _profiles, presence, new FriendService(store, presence), new PartyService(store, presence)),
            Launch(new DocumentContext(), new DocumentService(store, new GiftFile(Path.Combine(homeFolder, settings.GiftFile)))),
            Launch(new TechContext(), new UpdateConfigComponent(), new BackendHealthComponent(), new ServerKeyService(serverKey)),
        ];
    }

    /// <summary>
    /// Opens the database, and waits for a server that can't be reached yet, as after a reboot. Throws a <see cref="DatabaseException"/>
    /// when the database can't be used or another backend holds it, and an <see cref="OperationCanceledException"/> on cancellation.
    /// </summary>
    /// <param name="homeFolder">The base folder for relative paths in the settings.</param>
    public static BackendStore OpenStore(BackendSettings settings, string homeFolder, CancellationToken cancellation)
    {
        var warning = new RepeatedWarning();
        while (true)
        {
            try
            {
                return new BackendStore(string.IsNullOrEmpty(settings.Postgres)
                    ? new SqliteEngine(Path.Combine(homeFolder, settings.DatabaseFile))
                    : new PostgresEngine(settings.Postgres));
            }
            catch (DatabaseException exception) when (exception.InnerException is DbException { IsTransient: true })
            {
                warning.Report(exception.Message + "; trying again");
                cancellation.WaitHandle.WaitOne(DatabaseRetryPeriod);
                cancellation.ThrowIfCancellationRequested();
            }
        }
    }

    /// <summary>Finishes the queued requests.</summary>
    public void Dispose()
    {
        SpinWait.SpinUntil(() => !_profiles.HasOpenProfiles, LastSavesTimeout);
        foreach (var context in _contexts)
            context.Terminate();
        foreach (var context in _contexts.Where(context => !context.WaitForEnd(QueueTimeout)))
            Log.Error("backend :: a context is still running: " + context.GetType().Name);
    }

    private static BaseContext Launch(BaseContext context, params IContextComponent[] components)
    {
        context.Init();
        foreach (var component in components)
            context.AddCustomComponent(component);
        context.Start();
        return context;
    }

    private sealed class ProfileContext : BaseContext;

    private sealed class DocumentContext : BaseContext;

    private sealed class TechContext : BaseContext;
}
