using Grimtread.Model;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Play;
using Grimtread.Server.Battle.Room;
using Vek.Core.Time;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.ControlPoints;

/// <summary>Pays teams for the control points that they hold, once per score period.</summary>
public sealed class ControlPointsIncome(GameWorld world)
{
    private readonly ControlPointsSystem _controlPoints = world.RequireSystem<ControlPointsSystem>();
    private readonly Stopwatch _timer = Stopwatch.StartNew();

    /// <summary>Returns true, and starts the next period, when the current one is over.</summary>
    public bool TryCompletePeriod()
    {
        if (_timer.ElapsedMilliseconds <= PlayConfigStorage.PlayConfig.Mode.ScoreAddPeriod)
            return false;

        _timer.Restart();
        return true;
    }

    /// <summary>Returns the value of the team's control points, scaled by the modifier for their number.</summary>
    public int GetIncome(byte teamIndex)
    {
        var modifier = Application.Get<PlayConfigStorage>().GetScoreModifier(_controlPoints.GetTeamCapturedPointsCount(teamIndex));
        return (int)((modifier?.Modifier ?? 1) * _controlPoints.GetTeamCapturedPointsTotalScore(teamIndex));
    }
}
