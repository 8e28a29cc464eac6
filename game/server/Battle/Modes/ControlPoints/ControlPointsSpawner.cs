using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Maps;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.ControlPoints;

public static class ControlPointsSpawner
{
    /// <summary>Creates an entity for each control point of the map. Call it before the world raises the battle start.</summary>
    public static void Spawn(GameWorld world, MapConfig map)
    {
        foreach (var point in map.ControlPoints ?? [])
        {
            var entity = world.EntitySystem.CreateEntity(new ControlPointConfig())!;
            ((ControlPointControl)world.EntitySystem.GetEntityControl(entity.EntityId)!).Setup(point);
        }
    }
}
