using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Core.Json;
using Vek.Core.Logging;
using Vek.Core.Threading;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.Service;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Servers;

/// <summary>One server in this process. Stops on process exit at the latest.</summary>
public sealed class Application(ServerApplicationType type)
{
    // A single instance, because the converter list detects duplicates by reference.
    private static readonly DataTableJsonConverter DataTableConverter = new();

    public ServerApplicationType ServerApplicationType => type;

    /// <summary>The running server, or null while it is stopped.</summary>
    public IInstance? CurrentInstance { get; private set; }

    /// <summary>Starts a network server. Clients can connect once this returns.</summary>
    public void StartOnline(NetworkEngine.Config config, IContextInitializer initializer) =>
        Start(() => new Instance(config, initializer));

    /// <summary>Starts a server for the in-process client only.</summary>
    public void StartOffline(IContextInitializer initializer) => Start(() => new OfflineInstance(initializer));

    /// <summary>
    /// Disconnects the peers, saves their data and stops this server's threads. Other servers in the process keep running.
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

    /// <summary>Registers the framework's messages and parameter types. The game registers its own in its initializer.</summary>
    private static void Register()
    {
        ParamRegistrator.Register();
        JsonConverters.AddConverter(DataTableConverter);
        foreach (var module in new[] { typeof(ParamRegistrator).Assembly, typeof(Application).Assembly })
        {
            NetworkOperationFactory.Init(module);
            ServiceOperationFactory.Init(module);
        }

        NetworkOperationFactory.RegisterRequest(RequestCode.Battle.CharacterBatchMovement, CharacterBatchMovementRequest.Rent);
    }

    private static void UnhandledExceptionTrapper(object sender, UnhandledExceptionEventArgs args)
    {
        Log.Error("application :: unhandled exception, runtime will terminate = " + args.IsTerminating);
        if (args.ExceptionObject is Exception exception)
            Log.Error(exception);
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
