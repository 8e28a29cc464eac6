namespace Grimtread.Client.Battle.Modes;

/// <summary>Base destruction has no state or widgets of its own on the client.</summary>
public sealed class BaseDestroyController : IGameModeController;
