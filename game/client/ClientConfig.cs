/*
 * Gathers what the client has to look up by name: addresses to open or call, physics layers and
 * the strengths of vehicle animation. The links and the master server's addresses are computed on
 * each read, from OutsideServices or from the current environment and deployment. The layers are
 * built once, and each resolves its engine number from its name at that moment. The two layer
 * tests then compare a plain layer number with those stored ids.
 */
using Grimtread.Model;
using Grimtread.Model.Loading;
using Vek.Core.Collections;
using Vek.Engine.Physics;

namespace Grimtread.Client;

/// <summary>The client's links, physics layers and animation factors.</summary>
public static class ClientConfig
{
    public static class Privacy
    {
        /// <summary>The address of the privacy policy; empty when the operator has none.</summary>
        public static string Link => OutsideServices.Current.PrivacyLink;
    }

    public static class Store
    {
        public const string AppleLink = "";

        /// <summary>The address of the game's store page; empty when the operator has none.</summary>
        public static string GoogleLink => OutsideServices.Current.StoreLink;
    }

    public static class MasterServer
    {
        /// <summary>
        /// Joins the gate of the current environment and deployment with the environment's
        /// description and a fixed path. VersionCheck appends to the result, so a change here moves
        /// that address too.
        /// </summary>
        public static string Gate =>
            GlobalConfig.GetApiGate(Application.Environment, Application.Deployment)
            + $"/{Application.Environment.GetDescription()}/master/client";

        public static string VersionCheck(int version) => $"{Gate}/version/{version}";
    }

    public static class Layer
    {
        public static readonly NamedLayer Environment = new("Environment");
        public static readonly NamedLayer Character = new("Character");
        public static readonly NamedLayer OwnerColliderProxy = new("OwnerColliderProxy");
        public static readonly NamedLayer PrecipiceObstacle = new("PrecipiceObstacle");
        public static readonly NamedLayer Hummock = new("Hummock");
        public static readonly NamedLayer ObstacleCollider = new("ObstacleCollider");
        public static readonly NamedLayer DynamicObstacleCollider = new("DynamicObstacleCollider");
        /// <summary>
        /// The lookup uses the string, which here differs from the field's name; changing the
        /// string selects another layer.
        /// </summary>
        public static readonly NamedLayer ObstacleIgnoreShootingCollider = new("IgnoreShootingCollider");
        public static readonly NamedLayer MoveZone = new("MoveZone");

        /// <summary>True for the layers of static obstacles that stop a vehicle.</summary>
        public static bool IsObstacleLayer(int id) =>
            id == ObstacleCollider.Id || id == ObstacleIgnoreShootingCollider.Id || id == PrecipiceObstacle.Id;

        /// <summary>
        /// Accepts dynamic obstacles but not ObstacleIgnoreShootingCollider or PrecipiceObstacle,
        /// which IsObstacleLayer accepts: those two count as obstacles for a vehicle but not for a
        /// bullet.
        /// </summary>
        public static bool IsLayerCollisionForBullets(int id) => id == ObstacleCollider.Id || id == DynamicObstacleCollider.Id;
    }

    public static class VehicleAnimation
    {
        public const float FrontBounceLerp = 1;
        public const float SideBounceLerp = 1;
        public const float ColorAffect = 1;
        public const float FrontBounceAmplitude = 1;
        public const float SideBounceAmplitude = 1;
        public const float ShotBounceAmplitude = 1;
        public const float HitBounceAmplitude = 0.5f;
        public const float HitJumpAmplitude = 1;
        public const float HitJumpTime = 1;
        public const float HitTint = 1;
    }

    /// <summary>A physics layer's name and the engine's number for it.</summary>
    public sealed record NamedLayer(string Name)
    {
        /// <summary>
        /// Resolved once, in the constructor. A copy made by "with" and another Name would keep the
        /// old number, because initializers don't run again for a copy.
        /// </summary>
        public int Id { get; } = PhysicsLayers.Of(Name);
    }
}
