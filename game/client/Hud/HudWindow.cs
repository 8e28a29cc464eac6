using Grimtread.Client.Battle.Lifecycle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud;

/// <summary>
/// A window that belongs to a battle: the <see cref="BattleSession"/> that it is opened with, or by default the current one.
/// </summary>
public abstract class HudWindow : Window
{
    protected BattleSession Battle => CurrentArgument as BattleSession ?? BattleLifecycle.Instance.Battle;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
