using Vek.Core.Events;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>Raised when the hero pulls the trigger and cannot fire.</summary>
public sealed class HeroCantShotEvent(HeroCantShotEvent.ReasonType reason, VehicleBehaviour heroCharacterBehaviour) : Event
{
    public enum ReasonType
    {
        Undefined = 0,
        NoAmmo = 1,
        Blind = 2,
    }

    public ReasonType Reason => reason;

    public VehicleBehaviour HeroCharacterBehaviour => heroCharacterBehaviour;
}
