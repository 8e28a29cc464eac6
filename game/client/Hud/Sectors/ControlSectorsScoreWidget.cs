using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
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

    protected override void OnEnabled()
    {
        _scoreObserver.Subscribe(OnScoreChanged);
        ReDraw();
    }

    protected override void OnDisabled() => _scoreObserver.Unsubscribe();

    private void OnScoreChanged(ScoreChangedEvent e) => ReDraw();

    private void ReDraw()
    {
        var heroTeam = LocalPlayer.Current.TeamIndex;
        var score = BattleLifecycle.Instance.RoundScoreController;
        Ally.Setup(score.AllyScore, heroTeam);
        Enemy.Setup(score.EnemyScore, heroTeam == 1 ? 2 : 1);
    }
}
