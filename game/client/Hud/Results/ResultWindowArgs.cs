using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

public sealed record BattleEndWidgetArgs(
    GameMode GameMode, BattleResultType ResultType, int AllyScore, int EnemyScore, bool IsTimeOut, bool ShowBattleScore) : IWindowArgs;

/// <param name="DestroyedBy">The line that names who destroyed the hero; empty when nobody did.</param>
public sealed record BattleIOEndWidgetArgs(int Waves, int Kills, string DestroyedBy) : IWindowArgs;

/// <param name="DestroyedBy">The line that names who destroyed the hero.</param>
/// <param name="ExitAction">Runs when the eliminated player leaves the battle.</param>
public sealed record BattleRoyalDefeatWindowArgs(string DestroyedBy, Action ExitAction) : IWindowArgs;

/// <param name="Callback">Runs when the continue button is pressed.</param>
public sealed record BattleResultWindowArgument(BattleResultParam? Result, BattleResultType ResultType, Action? Callback) : IWindowArgs;

/// <param name="ExitAction">Runs when the close button is pressed.</param>
public sealed record BattleRewardWindowArgument(BattleRewardWindowConfig Config, Action ExitAction) : IWindowArgs;
