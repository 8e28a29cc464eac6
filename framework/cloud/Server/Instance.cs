using Vek.Cloud.Server.Network;
using Vek.Core.Threading;
using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>A running server: its contexts and its client transport.</summary>
public interface IInstance
{
    ContextStorage ContextStorage { get; }

    /// <summary>Stops only this server: first its clients, then its contexts, then their threads.</summary>
    void Stop();
}

/// <summary>A server that clients reach over the network.</summary>
public sealed class Instance : IInstance
{
    private static readonly TimeSpan WaitTimeout = TimeSpan.FromSeconds(5);

    private readonly IThreadPool _operationPool;
    private readonly NetworkEngine _engine;

    /// <summary>Starts the server. Clients can connect once this returns.</summary>
    public Instance(NetworkEngine.Config engineConfig, IContextInitializer initializer)
    {
        ContextStorage = new ContextStorage(initializer);
        _operationPool = ThreadManagement.GetSharedThreadPool("operation_thread_pool", engineConfig.OperationThreads);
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

    /// <summary>Stops the server and waits until player data is saved, unless a context hangs past the timeout.</summary>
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

/// <summary>An in-process server for the local client.</summary>
public sealed class OfflineInstance : IInstance
{
    private readonly OfflineNetworkEngine _engine;

    public OfflineInstance(IContextInitializer initializer)
    {
        ContextStorage = new ContextStorage(initializer);
        _engine = new OfflineNetworkEngine(new ClientPeerFactory(LimbContext.Open(1, ContextStorage)));
    }

    public ContextStorage ContextStorage { get; }

    /// <summary>Stops the server without waiting, because the contexts may run on the calling thread.</summary>
    public void Stop()
    {
        _engine.Stop();
        ContextStorage.Terminate(TimeSpan.Zero);
    }
}
