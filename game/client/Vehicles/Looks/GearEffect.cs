namespace Grimtread.Client.Vehicles.Looks;

/// <summary>The gear effects that are shown on a vehicle or on its shots.</summary>
public enum GearEffect
{
    AmmoStun = 0,
    IncreaseSpeedLowHealth = 1,
    IncreaseSpeedAfterAbility = 2,
    IncreasedFirstAmmoDamage = 3,
    IncreasedDamageAfterAbility = 4,
}
