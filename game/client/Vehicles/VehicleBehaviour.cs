using Grimtread.Client.Battle.Characters;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;

namespace Grimtread.Client.Vehicles;

// SHELL(vehicles)
public sealed class VehicleBehaviour : StandardCharacterBehaviour
{
    public VehicleVisual Visual = null!;

    public VehicleConfig VehicleConfig { get; private set; } = null!;

    public override Type CharacterType => Type.Vehicle;

    public override Vector2 Velocity => Vector2.Zero;

    public override float ViewRadius => VehicleConfig.ViewRadius;

    public void SetupAbility()
    {
    }

    public void NotifyAbilityActivated()
    {
    }
}
