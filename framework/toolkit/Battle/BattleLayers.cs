using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Vek.Toolkit.Battle;

/// <summary>What an object of the battlefield is, by its layer.</summary>
public static class BattleLayers
{
    public static int Environment => PhysicsLayers.Of("Environment");

    public static bool IsCharacter(this SceneObject touched) => touched.Layer == PhysicsLayers.Of("Character");

    public static bool IsOwnerColliderProxy(this SceneObject touched) => touched.Layer == PhysicsLayers.Of("OwnerColliderProxy");

    /// <summary>It stops bullets.</summary>
    public static bool IsObstacle(this SceneObject touched) =>
        touched.Layer == PhysicsLayers.Of("ObstacleCollider") || touched.Layer == PhysicsLayers.Of("DynamicObstacleCollider");

    /// <summary>The character whose collider was touched.</summary>
    public static CharacterBehaviour? GetCharacterBehaviour(this SceneObject touched) =>
        touched.IsCharacter() ? touched.InParents<CharacterBehaviour>() : null;
}
