using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Movement;

/// <summary>A view whose solid colliders pass through those of its team-mates.</summary>
public interface ITeamBody
{
    Collider[] CollisionColliders { get; }
}
