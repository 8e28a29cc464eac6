/*
 * Checks when, where and how protected a destroyed vehicle comes back. Each test sets a vehicle's
 * health to zero and passes server time until it reappears, then compares its position with the
 * spawn points of the map. The expected times and points are read from the configuration, so the
 * tests follow changes to it.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Vek.Core.Geometry;

namespace Grimtread.Server.Tests.Battle;

public sealed class RespawnTests : IDisposable
{
    private readonly TestBattleServer _server = new();

    /// <summary>
    /// Needs a running room, so it can be read only after Start.
    /// </summary>
    private MapConfig Map => _server.Rooms[0].RequireComponent<RoomConfiguratorComponent>().Map;

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_destroyed_vehicle_returns_on_time_and_far_from_all_others_and_is_safe_for_two_seconds()
    {
        var players = _server.Start(GameMode.TeamDeathmatch, (1, 1), (2, 1), (3, 2));
        var points = Map.SpawnPoints.FindAll(point => point.TeamIndex == 1).ConvertAll(point => new Vector2(point.X, point.Y));
        // The other two vehicles wait 3 units from the team's first and last spawn points, which
        // makes those two poor choices.
        Vector2[] others = [points[0] + Vector2.Up * 3, points[^1] + Vector2.Up * 3];
        _server.World.HealthSystem.SetHealth(_server.Vehicle(1), 0);
        _server.Move(players[1], others[0]);
        _server.Move(players[2], others[1]);

        // The two steps check 300 milliseconds before the respawn time and 200 after it.
        _server.Pass(1000 * Map.RespawnTime - 300);
        Assert.Null(_server.FindVehicle(1));
        _server.Pass(500);
        var vehicle = _server.Vehicle(1);
        // The best point is the one whose nearest neighbour is farthest away. With points at 0, 10
        // and 20 and others at 0 and 20, it is 10.
        Assert.Equal(points.MaxBy(point => others.Min(other => Vector2.Distance(other, point))), vehicle.Position);

        // The vehicle has existed for up to 200 milliseconds, so the first hit falls at least 200
        // before its protection ends, and the second at least 100 after.
        _server.Pass((int)(1000 * GameConfigStorage.ConfigModel.Gameplay.ImmortalTime) - 400);
        Hit();
        Assert.Equal(vehicle.MaxHealth, vehicle.Health);
        _server.Pass(500);
        Hit();
        Assert.Equal(vehicle.MaxHealth - 1, vehicle.Health);

        void Hit() => _server.World.DamageSystem.ProcessDamage(vehicle, _server.Vehicle(3), 1, DamageType.Regular);
    }

    [Fact]
    public void A_vehicle_returns_in_the_sector_that_its_team_has_captured()
    {
        var players = _server.Start(GameMode.ControlSectors, (1, 1), (2, 2));
        var point = Map.ControlPoints!.Find(point => point.Id == 4)!; // in front of the enemy's own spawn points
        _server.Move(players[0], point.Position);
        _server.RunUntil(() => _server.World.RequireSystem<ControlPointsSystem>().IsSectorCapturedBy(point.Id, 1));
        _server.World.HealthSystem.SetHealth(_server.Vehicle(1), 0);
        // Lets the destroyed vehicle disappear first, or the wait below might end at once with the
        // old one.
        _server.Pass(100);
        _server.RunUntil(() => _server.FindVehicle(1) != null);

        var position = _server.Vehicle(1).Position;
        // The vehicle must stand exactly on a spawn point, otherwise Find returns null and the
        // test fails.
        Assert.Equal(point.Id, Map.SpawnPoints.Find(spawn => new Vector2(spawn.X, spawn.Y) == position)!.SectorId);
    }
}
