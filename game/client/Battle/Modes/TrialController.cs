namespace Grimtread.Client.Battle.Modes;

/// <summary>The test drive has no state or widgets of its own on the client.</summary>
public sealed class TrialController : IGameModeController;
