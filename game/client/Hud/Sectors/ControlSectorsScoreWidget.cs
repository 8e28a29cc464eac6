using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Battle.Modes;
using Grimtread.Model;
using Vek.Core.Events;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>Keeps the two team bars of the control-sectors mode up to date.</summary>
public sealed class ControlSectorsScoreWidget : Component
{
    public required TeamScoreItem Ally;
    public required TeamScoreItem Enemy;

    private readonly EventObserver<ScoreChangedEvent> _scoreObserver = new();
    private RoundScoreController? _score;

    public void Setup(BattleSession battle)
    {
        _score = battle.RoundScoreController;
        Ally.ControlPoints = Enemy.ControlPoints = battle.ControlPointsRegistry.ControlPoints;
        ReDraw(_score);
    }

    protected override void OnEnabled() => _scoreObserver.Subscribe(OnScoreChanged);

    protected override void OnDisabled() => _scoreObserver.Unsubscribe();

    private void OnScoreChanged(ScoreChangedEvent e)
    {
        if (_score != null)
            ReDraw(_score);
    }

    private void ReDraw(RoundScoreController score)
    {
        var heroTeam = LocalPlayer.Current.TeamIndex;
        Ally.Setup(score.AllyScore, heroTeam);
        Enemy.Setup(score.EnemyScore, heroTeam == 1 ? 2 : 1);
    }
}
