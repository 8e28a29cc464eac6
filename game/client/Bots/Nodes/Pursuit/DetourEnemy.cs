using Grimtread.Client.Bots.Characters;
using Vek.Core.Chance;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>Takes a short step toward a comfortable distance from a human player's vehicle.</summary>
public sealed class DetourEnemy(IBotEnvironment botEnvironment) : PursuitAndPatrolEnemy(botEnvironment)
{
    private const int PositionMaxAttemptCount = 3;

    public override void OnEnter()
    {
        Target.Clear();
        base.OnEnter();
    }

    protected override bool IsSuitable(ICharacter character) => character is { Type: ViewType.Vehicle, IsBot: false };

    protected override Vector2 GenerateMovePosition()
    {
        UpdateSearchRadius();
        if (FindReachablePoint(PositionMaxAttemptCount) is { } point)
            return point;

        Log.Info("detour enemy :: direct target was set because random position unreachable");
        return Map.GetHidingPosition(Self.Position);
    }

    protected override Vector2 DrawPoint()
    {
        // The angle is unsigned: a bot on the target's +x side crosses over to the other side.
        var angle = Vector2.Angle(Vector2.Up, Self.Position - Target.Position);
        var sector = Config.Utility.PursuitAndPatrolEnemy.RetreatSector;
        var goal = Random.Instance.PointFromCirclPie(Target.Position, SearchRadius.Min, SearchRadius.Max, angle, sector);
        return Vector2.MoveTowards(Self.Position, goal, Config.NearRange * 0.5f);
    }
}
