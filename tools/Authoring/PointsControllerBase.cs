using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Tools.Authoring.Markers;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using NavigationConfig = Grimtread.Model.Maps.NavigationConfig;

namespace Grimtread.Tools.Authoring;

/// <summary>The base of the tools that keep one <see cref="PointGizmo"/> for each record of their list.</summary>
public abstract class PointsControllerBase : Component
{
    public virtual void Clear() => this.ClearContainer();

    public T AddPoint<T>(Point point, string name)
        where T : PointGizmo, new()
    {
        var marker = new SceneObject(
            $"{name}_{point.ChestType.GetJsonPropertyName()}_{point.CollectableType.GetJsonPropertyName()}_{Transform.ChildCount + 1}",
            Transform);
        marker.Transform.LocalPosition = new Vector3(point.X, 0f, point.Y);
        marker.Transform.LocalEulerAngles = new Vector3(0f, point.Angle, 0f);
        return marker.Add(new T
        {
            Radius = point.Radius,
            TeamMode = point.TeamMode,
            ChestType = point.ChestType,
            CollectableType = point.CollectableType,
            GameMode = point.GameMode,
            TeamMask = point.TeamMask,
            SectorId = point.SectorId,
        });
    }

    protected List<TRecord> SavePoints<TRecord>(Func<Point, TRecord> convert) =>
        [.. this.Markers<PointGizmo>().Select(marker => convert(marker.ToPoint()))];

    /// <summary>The values that the different kinds of point records share.</summary>
    public sealed record Point
    {
        public float X { get; init; }

        public float Y { get; init; }

        /// <summary>The facing in degrees.</summary>
        public float Angle { get; init; }

        public float Radius { get; init; } = 1f;

        public int TeamMask { get; init; } = -1;

        public int SectorId { get; init; } = -1;

        public TeamMode TeamMode { get; init; } = TeamMode.Single;

        public ChestType ChestType { get; init; } = ChestType.Chest;

        public CollectableType CollectableType { get; init; } = CollectableType.Booster;

        public GameMode GameMode { get; init; } = GameMode.Undefined;

        public MapConfig.SpawnPoint ToSpawnPoint() =>
            new() { X = X, Y = Y, Angle = Angle, TeamIndex = TeamMask, SectorId = SectorId, TeamMode = TeamMode };

        public MapConfig.ChestPoint ToChestPoint() =>
            new() { X = X, Y = Y, Angle = Angle, CollectableType = CollectableType, ChestType = ChestType, GameMode = GameMode };

        public MapConfig.RadarPoint ToRadarPoint() => new() { X = X, Y = Y, Angle = Angle, TeamMask = TeamMask };

        public MapConfig.GameModifierPoint ToGameModifierPoint() => new() { X = X, Y = Y, Radius = Radius };

        public NavigationConfig.TrapPoint ToTrapPoint() => new() { X = X, Y = Y, Radius = Radius, TeamMask = TeamMask };
    }
}
