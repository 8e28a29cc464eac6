/*
 * Gives both bars the configured kill goal when shown, then passes them the current scores on
 * every update. Each bar gets its own score first and the other team's second, so at most one sees
 * itself ahead and blinks.
 */
using Grimtread.Model.Rules;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Modes;

/// <summary>The two kill bars of a team deathmatch.</summary>
[Window(WindowItemType.Widget)]
public sealed class TeamDeathMatchWidget : HudWindow
{
    public required TeamDeathMatchProgressWidget AllyProgress;
    public required TeamDeathMatchProgressWidget EnemyProgress;

    public override void OnShow(IWindowArgs? args)
    {
        var killsRequired = GameConfigStorage.ConfigModel.TeamDeathmatch.KillsRequired;
        AllyProgress.Setup(killsRequired);
        EnemyProgress.Setup(killsRequired);
    }

    protected override void OnUpdate()
    {
        var score = Battle.RoundScoreController;
        var (ally, enemy) = (score.AllyScore, score.EnemyScore);
        AllyProgress.SetProgress(ally, enemy);
        EnemyProgress.SetProgress(enemy, ally);
    }
}
