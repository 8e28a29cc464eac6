using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using AbilityKey = Grimtread.Model.Battle.Ammunition.AmmoExtentions.UserDataKey.Ability;
using GearEffectKey = Grimtread.Model.Battle.Ammunition.AmmoExtentions.UserDataKey.GearEffect;

namespace Grimtread.Model.Battle.Ammunition;

/// <summary>
/// Typed access to a shot's extended user data: stun time, strike position, gun charge and so on. Times are in seconds. The table may come
/// from a client, so a value of the wrong type counts as missing.
/// </summary>
public static class AmmoExtentions
{
    // Two gear effects travel as one byte each: up to 12.75 in steps of 0.05.
    private const float StepsPerUnit = 20;

    public static DataTable ConfigurateFireWallExtendedUserData(float slowDownLength) =>
        new() { [AbilityKey.FireWallSlowDownLength] = slowDownLength };

    public static DataTable ConfigurateNapalmExtendedUserData(float slowDownLength) =>
        new() { [AbilityKey.NapalmSlowDownLength] = slowDownLength };

    public static DataTable ConfigurateFlashBangExtendedUserData(float slowDownLength, float blindnessLength) => new()
    {
        [AbilityKey.FlashBangSlowDownLength] = slowDownLength,
        [AbilityKey.FlashBangBlindnessLength] = blindnessLength,
    };

    public static DataTable ConfiguratePollutionExtendedUserData(float pollutionSlowDownLength) =>
        new() { [AbilityKey.PollutionSlowDownLength] = pollutionSlowDownLength };

    public static DataTable ConfigurateRocketStrikeIncomingStrikeExtendedUserData(Vector2 incomingStrikePosition) =>
        new() { [AbilityKey.RocketStrikeIncomingStrikePosition] = incomingStrikePosition };

    public static DataTable ConfigurateSmokeGrenadeExtendedUserData(Vector2 hidingAreaPosition) =>
        new() { [AbilityKey.SmokeGrenadeHidingAreaPosition] = hidingAreaPosition };

    /// <summary>Creates the data of a shot from a charging gun: its charged range, angle and damage.</summary>
    /// <param name="angle">The cone angle in degrees.</param>
    /// <param name="damage">Replaces the shooter's damage multiplier.</param>
    public static DataTable ConfigureAmmoChargingExtendedUserData(float range, float angle, float cutRatio, float damage) => new()
    {
        [UserDataKey.Ammo.Range] = range,
        [UserDataKey.Ammo.Angle] = angle,
        [UserDataKey.Ammo.CutRatio] = cutRatio,
        [UserDataKey.Ammo.Damage] = damage,
    };

    /// <summary>Whether a key is one of the charge values, the only data that a client may attach to a shot.</summary>
    public static bool IsChargeKey(object key) =>
        key is UserDataKey.Ammo.Range or UserDataKey.Ammo.Angle or UserDataKey.Ammo.CutRatio or UserDataKey.Ammo.Damage;

    public static float GetAmmoChargingRange(this Ammo ammo) => Read<float>(ammo, UserDataKey.Ammo.Range);

    public static float GetAmmoChargingAngle(this Ammo ammo) => Read<float>(ammo, UserDataKey.Ammo.Angle);

    public static float GetAmmoChargingDamage(this Ammo ammo) => Read<float>(ammo, UserDataKey.Ammo.Damage);

    public static float GetFireWallSlowDownLength(this Ammo ammo) => Read<float>(ammo, AbilityKey.FireWallSlowDownLength);

    public static float GetNapalmSlowDownLength(this Ammo ammo) => Read<float>(ammo, AbilityKey.NapalmSlowDownLength);

    public static float GetFlashBangSlowDownLength(this Ammo ammo) => Read<float>(ammo, AbilityKey.FlashBangSlowDownLength);

    public static float GetFlashBangBlindnessLength(this Ammo ammo) => Read<float>(ammo, AbilityKey.FlashBangBlindnessLength);

    public static float GetPollutionSlowDownLength(this Ammo ammo) => Read<float>(ammo, AbilityKey.PollutionSlowDownLength);

    public static Vector2 GetRocketStrikeIncomingStrikePosition(this Ammo ammo) =>
        Read<Vector2>(ammo, AbilityKey.RocketStrikeIncomingStrikePosition);

    public static Vector2 GetSmokeGrenadeHidingAreaPosition(this Ammo ammo) =>
        Read<Vector2>(ammo, AbilityKey.SmokeGrenadeHidingAreaPosition);

    /// <summary>Records how much of the shot's damage is the stealth bonus.</summary>
    public static void SetStealthDamage(this Ammo ammo, int stealthDamage) => Write(ammo, AbilityKey.StealthDamage, stealthDamage);

    public static int GetStealthDamage(this Ammo ammo) => Read<int>(ammo, AbilityKey.StealthDamage);

    public static void SetShotgunStun(this Ammo ammo, float duration) => Write(ammo, AbilityKey.ShotgunStun, duration);

    public static bool HasShotgunStun(this Ammo ammo) => Has<float>(ammo, AbilityKey.ShotgunStun);

    public static float GetShotgunStun(this Ammo ammo) => Read<float>(ammo, AbilityKey.ShotgunStun);

    public static void SetKnockOut(this Ammo ammo, float duration) => Write(ammo, AbilityKey.KnockOut, duration);

    public static bool HasKnockOut(this Ammo ammo) => Has<float>(ammo, AbilityKey.KnockOut);

    public static float GetKnockOut(this Ammo ammo) => Read<float>(ammo, AbilityKey.KnockOut);

    /// <param name="duration">Kept in steps of 0.05, up to 12.75.</param>
    public static void SetGearEffect_Stun(this Ammo ammo, float duration) => Write(ammo, GearEffectKey.Stun, ToSteps(duration));

    public static bool HasGearEffect_Stun(this Ammo ammo) => Has<byte>(ammo, GearEffectKey.Stun);

    public static float GetGearEffect_Stun(this Ammo ammo) => Read<byte>(ammo, GearEffectKey.Stun) / StepsPerUnit;

    /// <param name="radius">Kept in steps of 0.05, up to 12.75.</param>
    public static void SetGearEffect_Explosion_Radius(this Ammo ammo, float radius) =>
        Write(ammo, GearEffectKey.Explosion, ToSteps(radius));

    public static bool HasGearEffect_Explosion(this Ammo ammo) => Has<byte>(ammo, GearEffectKey.Explosion);

    public static float GetGearEffect_Explosion_Radius(this Ammo ammo) => Read<byte>(ammo, GearEffectKey.Explosion) / StepsPerUnit;

    /// <summary>Records how much of the shot's damage is the gear's bonus after an ability.</summary>
    public static void SetGearEffect_IncreasedDamageAfterAbility(this Ammo ammo, int damage) =>
        Write(ammo, GearEffectKey.IncreasedDamageAfterAbility, damage);

    public static int GetGearEffect_IncreasedDamageAfterAbility(this Ammo ammo) =>
        Read<int>(ammo, GearEffectKey.IncreasedDamageAfterAbility);

    private static byte ToSteps(float value) => (byte)Math.Clamp(value * StepsPerUnit, 0, byte.MaxValue);

    private static void Write(Ammo ammo, byte key, object value) => (ammo.ExtendedUserData ??= []).Set(key, value);

    private static bool Has<T>(Ammo ammo, byte key) => ammo.ExtendedUserData?.TryGet<object>(key, out var value) == true && value is T;

    private static T Read<T>(Ammo ammo, byte key)
        where T : struct =>
        ammo.ExtendedUserData?.TryGet<object>(key, out var value) == true && value is T known ? known : default;

    /// <summary>The keys of a shot's extended user data.</summary>
    public static class UserDataKey
    {
        public static class Ability
        {
            public const byte FlashBangBlindnessLength = 1;
            public const byte FlashBangSlowDownLength = 2;
            public const byte NapalmSlowDownLength = 3;
            public const byte SmokeGrenadeHidingAreaPosition = 4;
            public const byte RocketStrikeIncomingStrikePosition = 5;
            public const byte StealthDamage = 6;
            public const byte ShotgunStun = 7;
            public const byte PollutionSlowDownLength = 8;
            public const byte KnockOut = 9;
            public const byte FireWallSlowDownLength = 10;
        }

        public static class GearEffect
        {
            public const byte Stun = 30;
            public const byte Explosion = 31;
            public const byte IncreasedDamageAfterAbility = 32;
        }

        public static class Ammo
        {
            public const byte Range = ChargeKeys.Range;
            public const byte Angle = ChargeKeys.Angle;
            public const byte CutRatio = 42;
            public const byte Damage = ChargeKeys.Damage;
        }
    }
}
