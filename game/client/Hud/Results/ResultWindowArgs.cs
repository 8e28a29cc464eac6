using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

public sealed record BattleEndWidgetArgs(
    GameMode GameMode, BattleResultType ResultType, int AllyScore, int EnemyScore, bool IsTimeOut, bool ShowBattleScore) : IWindowArgs;

public sealed record BattleIOEndWidgetArgs(int Waves, int Kills) : IWindowArgs;

/// <param name="ExitAction">Runs when the eliminated player leaves the battle.</param>
public sealed record BattleRoyalDefeatWindowArgs(Action ExitAction) : IWindowArgs;

/// <param name="Callback">Runs when the continue button is pressed.</param>
public sealed record BattleResultWindowArgument(BattleResultParam? Result, BattleResultType ResultType, Action? Callback) : IWindowArgs;

public sealed record BattleRewardWindowArgument(BattleRewardWindowConfig Config) : IWindowArgs;
