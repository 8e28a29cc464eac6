using Vek.Core.Registry;
using Vek.Core.Threading;

namespace Vek.Simulation.Client;

public static class Initialization
{
    /// <summary>
    /// Registers everything that keeps a client's picture of a battle, once; further calls do nothing. The scheduler and the network engine
    /// must be there.
    /// </summary>
    public static void Init()
    {
        var context = GlobalContext.Instance;
        if (context.Exist<AmmoManager>())
            return;

        ThreadAssert.SetMainThread();

        // They hear of an event in this order.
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
