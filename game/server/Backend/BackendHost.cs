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
    private static readonly TimeSpan QueueTimeout = TimeSpan.FromSeconds(30);

    private readonly BackendStore _store;
    private readonly ProfileService _profiles;
    private readonly BaseContext[] _contexts;

    /// <summary>Throws a <see cref="DatabaseException"/> when the database can't be opened or another backend holds it.</summary>
    /// <param name="homeFolder">The base folder for relative paths in the settings.</param>
    public BackendHost(BackendSettings settings, string homeFolder)
    {
        _store = new BackendStore(string.IsNullOrEmpty(settings.Postgres)
            ? new SqliteEngine(Path.Combine(homeFolder, settings.DatabaseFile))
            : new PostgresEngine(settings.Postgres));

        // Profiles, presence, friends and parties share a fiber: what a lobby sends about one user is handled strictly in order.
        var presence = new PresenceService(_store);
        _profiles = new ProfileService(_store, presence, settings.DeveloperDevices);
        _contexts =
        [
            Launch(new MatchMakingContext(_store)),
            Launch(new ProfileContext(), _profiles, presence, new FriendService(_store, presence), new PartyService(_store, presence)),
            Launch(new DocumentContext(), new DocumentService(_store, new GiftFile(Path.Combine(homeFolder, settings.GiftFile)))),
            Launch(new TechContext(), new UpdateConfigComponent(), new BackendHealthComponent()),
        ];
    }

    /// <summary>Finishes the queued requests and closes the database.</summary>
    public void Dispose()
    {
        SpinWait.SpinUntil(() => !_profiles.HasOpenProfiles, LastSavesTimeout);
        foreach (var context in _contexts)
            context.Terminate();
        foreach (var context in _contexts.Where(context => !context.WaitForEnd(QueueTimeout)))
            Log.Error("backend :: a context is still running: " + context.GetType().Name);
        _store.Dispose();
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
