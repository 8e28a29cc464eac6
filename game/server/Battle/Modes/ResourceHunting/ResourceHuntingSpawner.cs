using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Collectables;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Core.Chance;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Modes.ResourceHunting;

/// <summary>Places resources at the map's resource points on a schedule, and scatters those of a destroyed vehicle.</summary>
public sealed class ResourceHuntingSpawner(RoomContext room, List<MapConfig.ResourcePoint> points, TimerComponent timer)
{
    // A room that is behind its schedule catches up with this pause between two resources.
    private const int DropBreak = 1000;
    private const int PositionCandidates = 30;

    private readonly GameWorld _world = room.GameWorldComponent.GameWorld;
    private readonly GameConfigModel.ResourceHuntingModel _config = GameConfigStorage.ConfigModel.ResourceHunting;
    private int _dropBreakTime;
    private bool _dropFirstInform;
    private int _resourceSpawned;

    private long FirstDelay => (long)(_config.ResourceSpawnFirstDelay * 1000);

    private long Period => Math.Max(1, (long)(_config.ResourceSpawnPeriod * 1000));

    /// <summary>The number of resources that should have spawned by now.</summary>
    private long ResourcesSupposed => timer.RoundTimePassed < FirstDelay ? 0 : (timer.RoundTimePassed - FirstDelay) / Period + 1;

    /// <param name="delta">Milliseconds since the last call.</param>
    public void OnUpdate(int delta)
    {
        if (points.Count == 0)
            return;

        if (!_dropFirstInform)
        {
            _dropFirstInform = true;
            BroadcastPrepareSpawnInfo(FirstDelay);
        }

        if (_dropBreakTime > 0)
        {
            _dropBreakTime -= delta;
            return;
        }

        if (_resourceSpawned >= Math.Min(ResourcesSupposed, _config.ResourceTotalMax))
            return;

        _dropBreakTime = DropBreak;
        SpawnResource(points[_resourceSpawned++ % points.Count]);
        if (_resourceSpawned < _config.ResourceTotalMax)
            BroadcastPrepareSpawnInfo(Period);
    }

    /// <summary>Scatters resources on a circle around the wreck, never behind an obstacle.</summary>
    public void SpawnCharactersResources(Character wreck, int resources)
    {
        var radius = _config.ResourceDropRadiusFromKilledPlayer;
        var clearance = GameConfigStorage.ConfigModel.BattleRoyal.SizeRadius / 2;
        for (var i = 0; i < resources; i++)
        {
            var target = Random.Instance.PointFromCircle(wreck.Position, radius, radius);
            var position = _world.FixtureSystem.StopAtObstacle(wreck.Position, target, clearance);
            room.SpawnCollectable(OrvaneConfigurator.ResourceCollectableConfigId, wreck.Position, position).SetIsVehicleDrop();
        }
    }

    /// <summary>Spawns a resource at the candidate position that is farthest from the resources already lying there.</summary>
    private void SpawnResource(MapConfig.ResourcePoint point)
    {
        var center = new Vector2(point.X, point.Y);
        var nearby = _world.CollectableSystem.Collectables.FindAll(item => Vector2.Distance(item.Position, center) <= point.MaxRadius);
        var position = Enumerable.Range(0, PositionCandidates)
            .Select(_ => Random.Instance.PointFromCirclPie(
                center, point.MinRadius, point.MaxRadius, point.DirectionAngle, point.SpreadAngle))
            .MaxBy(candidate => nearby.Count == 0 ? float.MaxValue : nearby.Min(item => Vector2.Distance(item.Position, candidate)));
        room.SpawnCollectable(OrvaneConfigurator.ResourceCollectableConfigId, center, position);
        room.BroadcastSpawnedInfo();
    }

    private void BroadcastPrepareSpawnInfo(long delay)
    {
        var info = NetworkPool.GetOperation<ResourceInfoEvent>();
        info.InfoType.Value = ResourceInfoTypeParam.InfoType.Prepare;
        info.SpawnAfterTimestamp.Value = short.CreateSaturating(delay);
        room.Broadcast(info);
    }
}
