using Grimtread.Apps;
using Grimtread.Model;
using Grimtread.Server;
using Grimtread.Server.Backend;
using Grimtread.ServerApp;
using System.Text;
using Vek.Cloud.Master;
using Vek.Cloud.Service;
using Vek.Cloud.Service.Cache;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Core.Threading;
using Vek.Simulation.Servers;
using GameProcess = Grimtread.Model.Application;

if (args.Contains(Supervision.Option))
    Console.OutputEncoding = Encoding.UTF8; // Windows has another default

SafeConsole.Install();
if (args.Any(arg => arg is "-h" or "--help"))
{
    Console.WriteLine(Options.Usage);
    return 0;
}

Options options;
try
{
    options = Options.Parse(args);
}
catch (ArgumentException exception)
{
    Console.Error.WriteLine($"grimtread-server: {exception.Message}\n\n{Options.Usage}");
    return 2;
}

// Ctrl+C, a closed terminal and the SIGTERM of a logout reach the whole process group. A supervised server leaves it to its parent to end
// the servers in order, or the backend would be gone before the lobby has saved its players.
using var ending = new ProgramEnd(ignoreSignals: options.IsSupervised);
try
{
    SleepPrecision.Refine();
    Log.Settings.IsConsoleWriterEnabled = !options.IsSupervised;
    if (options.IsSupervised)
        ParentLink.Watch(options.ServerType, ending.End);

    GameProcess.ServerType = options.ServerType;
    GameProcess.Environment = options.Environment;
    GameProcess.Version = Options.ReadVersion();
    Log.Settings.LogLevel = 0; // until the game configuration is loaded
    var settings = ServerSettings.Load(options);
    HomeFolder.Enter();
    ApplicationWrapper.SwitchLog(options.ServerType); // before the first connection, whose failure is logged once a minute
    Log.Info("application :: version = " + GameProcess.Version);
    Log.Info("application :: server type = " + options.TypeWord);
    Log.Info("application :: server port = " + (options.Port ?? 0));
    Log.Info("application :: server environment = " + options.EnvironmentWord);
    ServerBootstrap.Prepare();
    if (options.ServerType == ServerApplicationType.MatchMaking)
        RunBackend(settings);
    else
        RunServer(settings);
    return 0;
}
catch (OperationCanceledException) when (ending.Token.IsCancellationRequested)
{
    return 0; // stopped while it was still waiting for the database
}
catch (Exception exception)
{
    Log.Settings.IsConsoleWriterEnabled = false; // the file gets the stack trace, the console the reason
    Log.Error(exception);
    Console.Error.WriteLine(exception.Message);
    return 1;
}

void RunUntilEnded()
{
    if (options.IsSupervised)
        ParentLink.ReportReady(options.ServerType, ending.Token);

    ending.Token.WaitHandle.WaitOne();
}

// Runs the services that lobby and battle servers depend on. Shut it down after them.
void RunBackend(ServerSettings settings)
{
    // First, so that players and servers don't find a backend that can't serve them, and a second one doesn't take a single message.
    using var store = BackendHost.OpenStore(settings.Backend, HomeFolder.Path, ending.Token);
    settings.RequireUsablePorts(options);
    using var dataServer = settings.NeedsDataServer ? new DataServer(settings.DataServer!.Port, settings.DataServer.Password) : null;
    using var masterServer = new MasterServer(settings.MasterServer with { BasePath = HomeFolder.UrlPath });
    using var services = ServerBootstrap.StartBackend(
        store, settings.Backend, HomeFolder.Path, settings.MasterServer.ServerKey, settings.DescribeServiceBus);
    RunUntilEnded();
}

void RunServer(ServerSettings settings)
{
    settings.RequireUsablePorts(options);
    using var cache = (CacheServerEngine)StaticSingleton<ICacheServer, CacheServerEngine>.Instance;
    cache.Start(settings.DescribeCache());
    using var server = ServerBootstrap.StartServer(options.ServerType, settings.BattleCheats, settings.DescribeServiceBus);
    RunUntilEnded();
}
