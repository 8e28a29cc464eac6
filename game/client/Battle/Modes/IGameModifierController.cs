using Grimtread.Client.Battle.Lifecycle;

namespace Grimtread.Client.Battle.Modes;

/// <summary>The client's controller of one game modifier.</summary>
public interface IGameModifierController : ILifecycleListener;
