using Grimtread.Client.Battle.Lifecycle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud;

/// <summary>A window that belongs to a battle. It is opened with its <see cref="BattleSession"/> as the argument.</summary>
public abstract class HudWindow : Window
{
    protected BattleSession Battle => CurrentArgument as BattleSession ?? BattleLifecycle.Instance.Battle;

    public override void OnShow(IWindowArgs? args)
    {
    }
}
