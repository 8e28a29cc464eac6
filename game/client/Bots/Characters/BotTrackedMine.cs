/*
 * Lets a bot tree drive a tracked mine: move commands go to the input resolver of the mine's own
 * movement, which also supplies the reported velocity. Aim and attack commands keep the base
 * class's empty versions.
 */
using Grimtread.Client.Vehicles.Deployables;
using Grimtread.Model.Rules;
using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Characters;

/// <summary>A self-driving mine placed by an ability.</summary>
public sealed class BotTrackedMine : CharacterAdapter
{
    private readonly TrackedMineBehaviour _trackedMine;

    public BotTrackedMine(TrackedMineBehaviour trackedMine) : base(trackedMine)
    {
        _trackedMine = trackedMine;
        var model = GameConfigStorage.ConfigModel.AdvantageFactor;
        // The owner's level is read once, so a later vehicle of the owner does not change this
        // mine's strength.
        FullAdvantageFactor = model.TrackedMineBase + GetOwnerVehicleLevel() * model.TrackedMineFactor;
    }

    public bool IsMoving => _trackedMine.IsMoving;

    /// <summary>The velocity in the mine's local space.</summary>
    public override Vector2 InstantVelocity => _trackedMine.Movement.LocalInstantVelocity;

    public override void Move(Vector2 moveVector) => Steer(_trackedMine.Movement.BotMoveInputResolver, moveVector);
}
