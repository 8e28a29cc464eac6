using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using TrapPoint = Vek.Simulation.Navigation.NavigationConfig.TrapPoint;

namespace Grimtread.Client.Bots.Perception;

/// <summary>The fixed points of the battle's map.</summary>
public interface IMapProvider
{
    /// <summary>The spawn positions of the first team that is not the bot's.</summary>
    IReadOnlyList<Vector2> EnemySpawnPositions { get; }

    IReadOnlyList<Vector2> OwnSpawnPositions { get; }

    IReadOnlyList<MapConfig.ResourcePoint> ResourcePoints { get; }

    /// <summary>Returns the nearest hide point in the safe area, or the first one when no point is safe.</summary>
    Vector2 GetHidingPosition(Vector2 position);

    /// <summary>Returns the nearest patrol point in the safe area, or the first one when no point is safe.</summary>
    Vector2 GetPatrolPosition(Vector2 position);

    TrapPoint? GetMinePoint(Vector2 position, float range);

    TrapPoint? GetTurretPoint(Vector2 position, float range);

    /// <summary>Returns the positions of all mine and turret points.</summary>
    IReadOnlyList<Vector2> GetScoutPoints();

    IReadOnlyList<Vector2> GetAdvancePoints();
}
