using Grimtread.Client.Battle.Lifecycle;

namespace Grimtread.Client.Bots.Controllers;

/// <summary>Drives this client's bots for the length of one battle.</summary>
public interface IBotController : ILifecycleListener
{
    /// <summary>Turns a character into a bot. Only the tutorial's controller supports it; the others follow the battle server.</summary>
    void SpawnBot(IBotSpawnParams spawnParams);
}
