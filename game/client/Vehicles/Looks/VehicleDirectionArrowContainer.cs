using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Shows an arrow along the hero's move input.</summary>
public sealed class VehicleDirectionArrowContainer : VehiclePart
{
    public SceneObject Arrow = null!;

    protected override void OnViewLateUpdate(float deltaTime)
    {
        Arrow.SetActive(Behaviour is { IsMoving: true, IsLeaping: false, IsHeroOwner: true });
        if (Arrow.IsActive && Behaviour.Movement.MoveInput is { IsZero: false } input)
            Arrow.Transform.Rotation = input.ToRotation();
    }

    protected override void StopUpdate() => Arrow.SetActive(false);
}
