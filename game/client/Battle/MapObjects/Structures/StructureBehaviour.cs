using Grimtread.Client.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects.Structures;

/// <summary>The base of the views of stationary, destructible characters: containers and radars.</summary>
public abstract class StructureBehaviour : StandardCharacterBehaviour
{
    public override Vector2 Velocity => Vector2.Zero;

    public override void Die()
    {
        base.Die();
        Battle.ObjectFactory.SpawnVehicleExplosion(Transform.Position);
        Object.Destroy();
    }

    protected override void OnCreated() => OnSetup += MakeValid;
}
