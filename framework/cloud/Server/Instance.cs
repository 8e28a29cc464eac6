using Vek.Cloud.Server.Network;
using Vek.Core.Threading;
using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>A running server: its contexts and the road by which clients reach them.</summary>
public interface IInstance
{
    ContextStorage ContextStorage { get; }

    /// <summary>Ends this server and nothing else in the process: the clients first, then the contexts, then their threads.</summary>
    void Stop();
}

/// <summary>A server that clients reach over the network.</summary>
public sealed class Instance : IInstance
{
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(5);

    private readonly IThreadPool _operationPool;
    private readonly NetworkEngine _engine;

    /// <summary>Returns when clients can connect.</summary>
    public Instance(NetworkEngine.Config engineConfig, IContextInitializer initializer)
    {
        ContextStorage = new ContextStorage(initializer);
        _operationPool = ThreadManagement.GetThreadPool("operation_thread_pool", engineConfig.OperationThreads, canSubstitute: false);
        try
        {
            _engine = new NetworkEngine(new ClientPeerFactory(StartContexts(), _operationPool), engineConfig);
        }
        catch
        {
            End();
            throw;
        }
    }

    public ContextStorage ContextStorage { get; }

    /// <summary>What is to be saved for the players is saved when this returns, unless a context hangs for seconds.</summary>
    public void Stop()
    {
        _engine.Stop(WaitTimeout);
        End();
    }

    private void End()
    {
        ContextStorage.Terminate(WaitTimeout);
        _operationPool.Stop();
    }

    private IReadOnlyList<IContext> StartContexts() => ServerConfig.Limb.UseLimb
        ? LimbContext.Open(ServerConfig.Limb.ContextAmount, ContextStorage)
        : ContextStorage.GetContextList<INexusContext>();
}

/// <summary>A server for the client of its own process.</summary>
public sealed class OfflineInstance : IInstance
{
    private readonly OfflineNetworkEngine _engine;

    public OfflineInstance(IContextInitializer initializer)
    {
        ContextStorage = new ContextStorage(initializer);
        _engine = new OfflineNetworkEngine(new ClientPeerFactory(LimbContext.Open(1, ContextStorage)));
    }

    public ContextStorage ContextStorage { get; }

    /// <summary>Waits for nothing: the contexts may run on the thread that calls this.</summary>
    public void Stop()
    {
        _engine.Stop();
        ContextStorage.Terminate(TimeSpan.Zero);
    }
}
