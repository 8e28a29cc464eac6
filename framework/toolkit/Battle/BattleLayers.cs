using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Vek.Toolkit.Battle;

/// <summary>Classifies battlefield objects by their physics layer.</summary>
public static class BattleLayers
{
    public static int Environment => PhysicsLayers.Of("Environment");

    public static bool IsCharacter(this SceneObject touched) => touched.Layer == PhysicsLayers.Of("Character");

    public static bool IsOwnerColliderProxy(this SceneObject touched) => touched.Layer == PhysicsLayers.Of("OwnerColliderProxy");

    /// <summary>Checks whether the object is an obstacle that stops bullets.</summary>
    public static bool IsObstacle(this SceneObject touched) =>
        touched.Layer == PhysicsLayers.Of("ObstacleCollider") || touched.Layer == PhysicsLayers.Of("DynamicObstacleCollider");

    /// <summary>Returns the character that this collider object belongs to, or null.</summary>
    public static CharacterBehaviour? GetCharacterBehaviour(this SceneObject touched) =>
        touched.IsCharacter() ? touched.InParents<CharacterBehaviour>() : null;
}
