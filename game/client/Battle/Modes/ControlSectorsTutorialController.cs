using Grimtread.Client.Battle.Lifecycle;

namespace Grimtread.Client.Battle.Modes;

/// <summary>The sectors tutorial opens its widgets in <see cref="BattleStartMinimapTutorial"/>, before the battle starts.</summary>
public sealed class ControlSectorsTutorialController : IGameModeController;
