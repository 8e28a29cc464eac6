using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

public sealed record BattleStartCounterWidgetArgs(int Timer) : IWindowArgs;
