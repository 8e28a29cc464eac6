using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Service;

namespace Vek.Simulation.Servers;

/// <summary>One server of this process. It ends with the process, or before.</summary>
public sealed class Application(ServerApplicationType type)
{
    // One for the process: the list of converters knows them by identity.
    private static readonly DataTableJsonConverter DataTableConverter = new();

    public ServerApplicationType ServerApplicationType => type;

    /// <summary>None before the start and after the end.</summary>
    public IInstance? CurrentInstance { get; private set; }

    /// <summary>Returns when clients can connect.</summary>
    public void StartOnline(NetworkEngine.Config config, IContextInitializer initializer) =>
        Start(() => new Instance(config, initializer));

    /// <summary>For the client of this process only.</summary>
    public void StartOffline(IContextInitializer initializer) => Start(() => new OfflineInstance(initializer));

    /// <summary>
    /// Tells the peers, has everything saved that belongs to them and ends the threads of this server. Other servers of the process go on.
    /// </summary>
    public void Stop()
    {
        ApplicationExit.OnExit -= Stop;
        AppDomain.CurrentDomain.UnhandledException -= UnhandledExceptionTrapper;
        if (CurrentInstance == null)
            return;

        Log.Info("application :: stopping server application");
        CurrentInstance.Stop();
        CurrentInstance = null;
        Log.Info("application :: server app is stopped");
    }

    /// <summary>What both ends of every connection must know. The game adds its own in its initializer.</summary>
    private static void Register()
    {
        ParamRegistrator.Register();
        JsonConverters.AddConverter(DataTableConverter);
        foreach (var module in new[] { typeof(ParamRegistrator).Assembly, typeof(Application).Assembly })
        {
            NetworkOperationFactory.Init(module);
            ServiceOperationFactory.Init(module);
        }
    }

    private static void UnhandledExceptionTrapper(object sender, UnhandledExceptionEventArgs args)
    {
        Log.Error("application :: unhandled exception, runtime will terminate = " + args.IsTerminating);
        if (args.ExceptionObject is Exception failure)
            Log.Error(failure);
    }

    private void Start(Func<IInstance> create)
    {
        if (CurrentInstance != null)
            throw new InvalidOperationException("application :: can not start new instance, instance already exist");

        Register();
        CurrentInstance = create();
        ApplicationExit.OnExit += Stop;
        AppDomain.CurrentDomain.UnhandledException += UnhandledExceptionTrapper;
    }
}
