/*
 * Carries a timer value and game mode as read-only window arguments.
 */
using Grimtread.Model;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

public sealed record BattleStartCounterWidgetArgs(int Timer, GameMode GameMode) : IWindowArgs;
