using Grimtread.Client.Battle.Lifecycle;

namespace Grimtread.Client.Battle.Modes;

/// <summary>The client's controller of one game mode.</summary>
public interface IGameModeController : ILifecycleListener;
