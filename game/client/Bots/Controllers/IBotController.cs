using Grimtread.Client.Battle.Lifecycle;

namespace Grimtread.Client.Bots.Controllers;

// SHELL(bots)
public interface IBotController : ILifecycleListener;
