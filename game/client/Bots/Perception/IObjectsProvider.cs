using Grimtread.Client.Bots.Characters;
using Vek.Core.Geometry;
using Vek.Simulation.Collectables;
using Vek.Simulation.Entities;

namespace Grimtread.Client.Bots.Perception;

/// <summary>The live objects of the battle. Every search for the nearest collectable or box skips those outside the safe area.</summary>
public interface IObjectsProvider
{
    IReadOnlyList<ICharacter> AllCharacters { get; }

    /// <summary>Every collectable on the ground.</summary>
    IReadOnlyList<CollectableItem> Resources { get; }

    /// <summary>The views of the control points; empty outside the control-sector modes.</summary>
    IReadOnlyList<IEntityBehaviour> ControlPointBehaviours { get; }

    BotBase? EnemyBase { get; }

    BotBase? OwnBase { get; }

    CollectableItem? GetNearestResource(float range = float.MaxValue);

    /// <summary>Returns the nearest collectable of any kind.</summary>
    CollectableItem? GetNearestPowerUp();

    ICharacter? GetNearestPowerUpBox(float range = float.MaxValue);

    ControlPointProximity GetControlPointProximity();

    /// <summary>Returns how far the position is inside the death area's edge: negative outside, the largest float without one.</summary>
    float DistanceToDeathArea(Vector2 position);

    /// <summary>Whether the position is more than 3 units inside the death area's edge.</summary>
    bool IsInSafeArea(Vector2 position);

    CollectableItem? GetNearestHealthSource();

    CollectableItem? GetNearestBoosterSource();

    CollectableItem? GetNearestPointsSource();
}
