using Vek.Core.Registry;
using Vek.Core.Threading;

namespace Vek.Simulation.Client;

public static class Initialization
{
    /// <summary>
    /// Registers the client's battle managers. Idempotent. Requires the scheduler and the network engine to be registered.
    /// </summary>
    public static void Init()
    {
        var context = GlobalContext.Instance;
        if (context.Exist<AmmoManager>())
            return;

        ThreadAssert.SetMainThread();

        // The managers receive events in this order.
        context.Add<AmmoManager>();
        context.Add<GameplayManager>();
        context.Add<CharacterManager>();
        context.Add<EntityManager>();
        context.Add<BotManager>();
        context.Add<CollectableManager>();
        context.Add<OwnerManager>();
        context.Add<DynamicObstacleSyncManager>();
    }
}
