using Vek.Core.Events;

namespace Grimtread.Client.Vehicles;

/// <summary>Raised when the stunned, blinded or knocked-out state of any vehicle changes.</summary>
public sealed class VehicleWeaknessEvent(VehicleWeaknessEvent.CauseType cause, VehicleBehaviour heroCharacterBehaviour) : Event
{
    public enum CauseType
    {
        StunEnabled = 0,
        StunDisabled = 1,
        BlindEnabled = 2,
        BlindDisabled = 3,
        KnockedOutEnabled = 4,
        KnockedOutDisabled = 5,
    }

    public CauseType Cause => cause;

    /// <summary>The vehicle whose state changed, which need not be the hero's.</summary>
    public VehicleBehaviour HeroCharacterBehaviour => heroCharacterBehaviour;
}
