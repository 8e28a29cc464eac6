using Grimtread.Apps;
using Grimtread.ServerApp;
using Vek.Cloud.Master;
using Vek.Cloud.Server;
using Vek.Cloud.Service;
using Vek.Cloud.Service.Cache;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Simulation.Servers;
using GameProcess = Grimtread.Model.Application;

if (Options.Parse(args) is not { } options)
    return 2;

using var ending = new ProgramEnd();
try
{
    GameProcess.ServerType = options.ServerType;
    GameProcess.Environment = options.Environment;
    GameProcess.Version = typeof(Options).Assembly.GetName().Version!.Build;
    Log.Settings.LogLevel = 0; // the game's configuration may ask for more
    var settings = ServerSettings.Load(options);
    if (options.ServerType == ServerApplicationType.MatchMaking)
        RunBackend(settings);
    else
        RunServer(settings, game: null); // the game's contexts and components come in here
    return 0;
}
catch (Exception failure)
{
    Log.Error(failure);
    return 1;
}

// What lobby and battle servers build on. It ends after them.
void RunBackend(ServerSettings settings)
{
    ApplicationWrapper.SwitchLog("logs/backend.txt");
    using var dataServer = settings.NeedsDataServer ? new DataServer(settings.DataServer!.Port, settings.DataServer.Password) : null;
    using var masterServer = new MasterServer(settings.MasterServer); // the game's services come in after it
    ending.Token.WaitHandle.WaitOne();
}

// What is saved when the players leave goes over the bus, so that ends last.
void RunServer(ServerSettings settings, IContextInitializer? game)
{
    using var cache = (CacheServerEngine)StaticSingleton<ICacheServer, CacheServerEngine>.Instance;
    using var bus = (BrokerEngine)StaticSingleton<IBroker, BrokerEngine>.Instance;
    cache.Start(settings.DescribeCache());
    bus.Start(settings.DescribeServiceBus());
    ApplicationWrapper.StartApplication(options.ServerType, game, options.Environment.GetDescription(), GameProcess.Version);
    ending.Token.WaitHandle.WaitOne();
    ApplicationWrapper.StopAllApplications();
}
