using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using static Grimtread.Model.Battle.Characters.CharacterExtensions.UserDataKey;

namespace Grimtread.Model.Battle.Characters;

/// <summary>
/// Status effects that abilities, gear, items and emojis put on a character. The server writes them and clients read the replicated
/// entries. An effect stores its end time, so it expires by itself; a new one replaces a running one of its kind, even a longer one.
/// Durations are in seconds unless noted. Slowdown factors are the fraction of speed lost, 0 to 1, and read as 0 while inactive.
/// </summary>
public static partial class CharacterExtensions
{
    private static readonly byte[] StunKeys =
        [Ability.DashStunEndTimestamp, Ability.ShotgunStunEndTimestamp, GearEffect.StunEndTimestamp];

    private static readonly byte[] BlindnessKeys = [Ability.FlashBangBlindnessEndTimestamp, Ability.LeapBlindnessEndTimestamp];

    /// <summary>Sets the ability's charge as a fraction; at 1 it can be used.</summary>
    public static void SetAbilityPowerLoadRatio(this Character character, float value)
    {
        character.UserData.Set(Ability.PowerLoadRatio, value);
        character.UserData.Set(Ability.CanUseAbility, value > 1 || value.IsApproximatelyEqual(1));
    }

    public static float GetAbilityPowerLoadRatio(this Character character) => GetOr(character, Ability.PowerLoadRatio, 0f);

    public static bool GetCanUseAbility(this Character character) => GetOr(character, Ability.CanUseAbility, false);

    /// <summary>Starts a dash that lasts until it is deactivated, with the damage and stun for the vehicles that it rams.</summary>
    public static void ActivateAbilityDash(this Character character, int damage, float stunDuration)
    {
        character.UserData.Set(Ability.DashDamage, damage);
        character.UserData.Set(Ability.DashStunDuration, stunDuration);
    }

    public static void DeactivateAbilityDash(this Character character)
    {
        character.UserData.Delete(Ability.DashDamage);
        character.UserData.Delete(Ability.DashStunDuration);
    }

    public static bool IsAbilityDashActive(this Character character) => character.UserData.Has(Ability.DashDamage);

    /// <summary>Returns the dash's damage. Throws unless the character is dashing.</summary>
    public static int GetAbilityDashDamage(this Character character) => character.UserData.Get<int>(Ability.DashDamage);

    /// <summary>Returns the dash's stun duration in seconds. Throws unless the character is dashing.</summary>
    public static float GetAbilityDashStunDuration(this Character character) => character.UserData.Get<float>(Ability.DashStunDuration);

    public static void SetDashStun(this Character character, float duration) => SetEnd(character, Ability.DashStunEndTimestamp, duration);

    public static bool IsDashStunActive(this Character character) => IsRunning(character, Ability.DashStunEndTimestamp);

    public static void ResetDashStun(this Character character) => character.UserData.Delete(Ability.DashStunEndTimestamp);

    /// <summary>Whether sudden position changes are legitimate, as they are for a dashing vehicle and its victims.</summary>
    public static bool CanTeleport(Character character) => character.IsDashStunActive() || character.IsAbilityDashActive();

    /// <summary>Whether a stun keeps the character from driving, firing and using its ability.</summary>
    public static bool IsStunned(this Character character) => GetLastEnd(character, StunKeys) > 0;

    /// <summary>Whether the character sees nothing, and so can neither fire nor use its ability.</summary>
    public static bool IsBlinded(this Character character) => !character.IsImmortal && GetLastEnd(character, BlindnessKeys) > 0;

    /// <summary>
    /// Returns when the last of the character's stuns and blindnesses ends, as a server timestamp in milliseconds, or 0 if it has none.
    /// </summary>
    public static long GetStunEnd(this Character character) =>
        Math.Max(GetLastEnd(character, StunKeys), character.IsImmortal ? 0 : GetLastEnd(character, BlindnessKeys));

    public static void SetFlashBangBlindness(this Character character, float duration) =>
        SetEnd(character, Ability.FlashBangBlindnessEndTimestamp, duration);

    /// <summary>Whether a flashbang blinds the character; always false while it is immortal.</summary>
    public static bool IsFlashBangBlindness(this Character character) =>
        !character.IsImmortal && IsRunning(character, Ability.FlashBangBlindnessEndTimestamp);

    public static void ResetFlashBangBlindness(this Character character) =>
        character.UserData.Delete(Ability.FlashBangBlindnessEndTimestamp);

    /// <summary>Blinds the character for a number of seconds, unless it is immortal.</summary>
    public static void SetLeapBlindness(this Character character, float duration)
    {
        if (!character.IsImmortal)
            SetEnd(character, Ability.LeapBlindnessEndTimestamp, duration);
    }

    /// <summary>Whether a leap blinds the character; always false while it is immortal.</summary>
    public static bool IsLeapBlindness(this Character character) =>
        !character.IsImmortal && IsRunning(character, Ability.LeapBlindnessEndTimestamp);

    public static void ResetLeapBlindness(this Character character) => character.UserData.Delete(Ability.LeapBlindnessEndTimestamp);

    public static void ActivateAbilityStealth(this Character character, float stealthDuration) =>
        SetEnd(character, Ability.StealthEndTimestamp, stealthDuration);

    public static bool IsAbilityStealthActive(this Character character) => IsRunning(character, Ability.StealthEndTimestamp);

    public static void DeactivateAbilityStealth(this Character character) => character.UserData.Delete(Ability.StealthEndTimestamp);

    public static void SetShotgunStun(this Character character, float duration) =>
        SetEnd(character, Ability.ShotgunStunEndTimestamp, duration);

    public static bool IsShotgunStunActive(this Character character) => IsRunning(character, Ability.ShotgunStunEndTimestamp);

    /// <summary>Returns the remaining seconds of the stun. Throws if none was set.</summary>
    public static float GetShotgunStunDuration(this Character character) => GetLeft(character, Ability.ShotgunStunEndTimestamp);

    public static void ResetShotgunStun(this Character character) => character.UserData.Delete(Ability.ShotgunStunEndTimestamp);

    public static void SetKnockOut(this Character character, float duration) => SetEnd(character, Ability.KnockOutEndTimestamp, duration);

    public static bool IsKnockOutActive(this Character character) => IsRunning(character, Ability.KnockOutEndTimestamp);

    /// <summary>Returns the remaining seconds of the knock-out. Throws if none was set.</summary>
    public static float GetKnockOutDuration(this Character character) => GetLeft(character, Ability.KnockOutEndTimestamp);

    public static void ResetKnockOut(this Character character) => character.UserData.Delete(Ability.KnockOutEndTimestamp);

    /// <param name="factor">Fraction of the speed that is lost, 0 to 1.</param>
    public static void SetFlashBangSlowDown(this Character character, float time, float factor) =>
        SetSlowDown(character, Ability.FlashBangSlowDownEndTimestamp, Ability.FlashBangSlowDownFactor, time, factor);

    /// <summary>Returns the fraction of speed lost to a flashbang, or 0 while that is inactive.</summary>
    public static float GetFlashBangSlowDownFactor(this Character character) =>
        GetWhileRunning(character, Ability.FlashBangSlowDownEndTimestamp, Ability.FlashBangSlowDownFactor, 0);

    public static void SetNapalmSlowDown(this Character character, float time, float factor) =>
        SetSlowDown(character, Ability.NapalmSlowDownEndTimestamp, Ability.NapalmSlowDownFactor, time, factor);

    public static float GetNapalmSlowDownFactor(this Character character) =>
        GetWhileRunning(character, Ability.NapalmSlowDownEndTimestamp, Ability.NapalmSlowDownFactor, 0);

    public static void SetPollutionSlowDown(this Character character, float time, float factor) =>
        SetSlowDown(character, Ability.PollutionSlowDownEndTimestamp, Ability.PollutionSlowDownFactor, time, factor);

    public static float GetPollutionSlowDownFactor(this Character character) =>
        GetWhileRunning(character, Ability.PollutionSlowDownEndTimestamp, Ability.PollutionSlowDownFactor, 0);

    public static void SetFireWallSlowDown(this Character character, float time, float factor) =>
        SetSlowDown(character, Ability.FireWallSlowDownEndTimestamp, Ability.FireWallSlowDownFactor, time, factor);

    public static float GetFireWallSlowDownFactor(this Character character) =>
        GetWhileRunning(character, Ability.FireWallSlowDownEndTimestamp, Ability.FireWallSlowDownFactor, 0);

    public static void SetChainLightningSlowDown(this Character character, float time, float factor) =>
        SetSlowDown(character, Ability.ChainLightningSlowDownEndTimestamp, Ability.ChainLightningSlowDownFactor, time, factor);

    public static float GetChainLightningSlowDownFactor(this Character character) =>
        GetWhileRunning(character, Ability.ChainLightningSlowDownEndTimestamp, Ability.ChainLightningSlowDownFactor, 0);

    /// <summary>Returns the fraction of its speed that stuns and slowdowns leave to the character, 0 to 1.</summary>
    public static float GetSpeedFactor(this Character character)
    {
        if (character.IsStunned() || character.IsKnockOutActive())
            return 0;

        var loss = MathF.Max(character.GetFlashBangSlowDownFactor(), character.GetNapalmSlowDownFactor());
        loss = MathF.Max(loss, character.GetPollutionSlowDownFactor());
        loss = MathF.Max(loss, character.GetFireWallSlowDownFactor());
        return 1 - MathF.Max(loss, character.GetChainLightningSlowDownFactor());
    }

    /// <summary>Starts a leap to a point; the character is in the air until <see cref="ResetLeap"/>.</summary>
    public static void SetLeapPosition(this Character character, Vector2 position) =>
        character.UserData.Set(Ability.LeapPosition, position);

    public static bool IsLeapActive(this Character character) => character.UserData.Has(Ability.LeapPosition);

    /// <summary>Returns the leap's target. Throws unless the character is leaping.</summary>
    public static Vector2 GetLeapPosition(this Character character) => character.UserData.Get<Vector2>(Ability.LeapPosition);

    public static void ResetLeap(this Character character) => character.UserData.Delete(Ability.LeapPosition);

    /// <param name="time">Duration in milliseconds.</param>
    public static void SetRageReloadSpeed(this Character character, long time, float factor)
    {
        character.UserData.Set(Ability.RageReloadSpeedEndTimestamp, TimeInfo.GlobalTimestamp + time);
        character.UserData.Set(Ability.RageReloadSpeedFactor, factor);
    }

    /// <summary>Returns the reload speed multiplier; 1 without rage.</summary>
    public static float GetRageReloadSpeedFactor(this Character character) =>
        GetWhileRunning(character, Ability.RageReloadSpeedEndTimestamp, Ability.RageReloadSpeedFactor, 1);

    public static void SetAbilityIndicator(this Character character, byte state) => character.UserData.Set(Ability.IndicatorState, state);

    public static AbilityIndicatorState GetAbilityIndicator(this Character? character) =>
        character == null ? AbilityIndicatorState.Undefined : (AbilityIndicatorState)GetOr<byte>(character, Ability.IndicatorState, 0);

    public static void SetGearEffectStun(this Character character, float duration) =>
        SetEnd(character, GearEffect.StunEndTimestamp, duration);

    public static bool IsGearEffectStunActive(this Character character) => IsRunning(character, GearEffect.StunEndTimestamp);

    /// <summary>Returns the remaining seconds of the stun. Throws if none was set.</summary>
    public static float GetGearEffectStunDuration(this Character character) => GetLeft(character, GearEffect.StunEndTimestamp);

    public static void ResetGearEffectStun(this Character character) => character.UserData.Delete(GearEffect.StunEndTimestamp);

    public static void SetGearEffectIncreasedSpeedLowHealth(this Character character, float duration, float speedModifier)
    {
        SetEnd(character, GearEffect.IncreasedSpeedLowHealth.EndTimestamp, duration);
        character.UserData.Set(GearEffect.IncreasedSpeedLowHealth.SpeedModifier, speedModifier);
    }

    public static bool IsGearEffectIncreasedSpeedLowHealthActive(this Character character) =>
        IsRunning(character, GearEffect.IncreasedSpeedLowHealth.EndTimestamp);

    /// <summary>
    /// Whether the effect can trigger again: it has never run, or ended more than <paramref name="cooldown"/> seconds ago.
    /// </summary>
    public static bool IsCooldownPassed_GearEffectIncreasedSpeedLowHealth(this Character character, float cooldown) =>
        !character.UserData.TryGet<long>(GearEffect.IncreasedSpeedLowHealth.EndTimestamp, out var end)
        || end + TimeInfo.ToMilliseconds(cooldown) < TimeInfo.GlobalTimestamp;

    /// <summary>Returns the effect's speed multiplier, or 1 while it is inactive.</summary>
    public static float GetSpeedModifier_GearEffectIncreasedSpeedLowHealth(this Character character) => GetWhileRunning(
        character, GearEffect.IncreasedSpeedLowHealth.EndTimestamp, GearEffect.IncreasedSpeedLowHealth.SpeedModifier, 1);

    /// <summary>Returns the remaining seconds of the effect. Throws if it was never set.</summary>
    public static float GetDuration_GearEffectIncreasedSpeedLowHealth(this Character character) =>
        GetLeft(character, GearEffect.IncreasedSpeedLowHealth.EndTimestamp);

    public static void SetGearEffectIncreasedSpeedAfterAbility(this Character character, float duration, float speedModifier)
    {
        SetEnd(character, GearEffect.IncreasedSpeedAfterAbility.EndTimestamp, duration);
        character.UserData.Set(GearEffect.IncreasedSpeedAfterAbility.SpeedModifier, speedModifier);
    }

    public static bool IsGearEffectIncreasedSpeedAfterAbilityActive(this Character character) =>
        IsRunning(character, GearEffect.IncreasedSpeedAfterAbility.EndTimestamp);

    public static float GetSpeedModifier_GearEffectIncreasedSpeedAfterAbility(this Character character) => GetWhileRunning(
        character, GearEffect.IncreasedSpeedAfterAbility.EndTimestamp, GearEffect.IncreasedSpeedAfterAbility.SpeedModifier, 1);

    public static float GetDuration_GearEffectIncreasedSpeedAfterAbility(this Character character) =>
        GetLeft(character, GearEffect.IncreasedSpeedAfterAbility.EndTimestamp);

    /// <summary>Returns the speed multiplier of all running gear effects.</summary>
    public static float GetGearSpeedModifier(this Character character) =>
        character.GetSpeedModifier_GearEffectIncreasedSpeedLowHealth()
        * character.GetSpeedModifier_GearEffectIncreasedSpeedAfterAbility();

    /// <summary>Stores a duration in seconds for the character's view, which consumes it and shows the effect for that long.</summary>
    public static void SetGearEffectIncreasedDamageAfterAbility(this Character character, float duration) =>
        character.UserData.Set(GearEffect.IncreasedDamageAfterAbility.Duration, duration);

    public static bool IsGearEffectIncreasedDamageAfterAbilityActive(this Character character) =>
        character.UserData.Has(GearEffect.IncreasedDamageAfterAbility.Duration);

    /// <summary>Returns the stored duration and clears it; 0 if there is none.</summary>
    public static float GetGearEffectIncreasedDamageAfterAbilityDuration(this Character character)
    {
        var duration = GetOr(character, GearEffect.IncreasedDamageAfterAbility.Duration, 0f);
        character.UserData.Delete(GearEffect.IncreasedDamageAfterAbility.Duration);
        return duration;
    }

    public static void ActivateEmoji(this Character character, int emojiId) => character.UserData.Set(General.ActiveEmoji, emojiId);

    public static void DeactivateEmoji(this Character character) => character.UserData.Delete(General.ActiveEmoji);

    /// <summary>Returns the id of the emoji being shown, or 0.</summary>
    public static int GetActiveEmoji(this Character character) => GetOr(character, General.ActiveEmoji, 0);

    public static void SetVehicleIdentifier(this Character character, VehicleConfig.Identifier identifier) =>
        character.UserData.Set(General.VehicleIdentifier, unchecked((byte)identifier));

    /// <summary>Returns the character's vehicle id. Throws if none was set.</summary>
    public static VehicleConfig.Identifier GetVehicleIdentifier(this Character character) =>
        (VehicleConfig.Identifier)character.UserData.Get<byte>(General.VehicleIdentifier);

    private static void SetEnd(Character character, byte key, float duration) =>
        character.UserData.Set(key, TimeInfo.GlobalTimestamp + TimeInfo.ToMilliseconds(duration));

    private static bool IsRunning(Character character, byte key) =>
        character.UserData.TryGet<long>(key, out var end) && TimeInfo.GlobalTimestamp < end;

    /// <summary>Returns the end timestamp of the effect that lasts longest, or 0 if none is running.</summary>
    private static long GetLastEnd(Character character, byte[] keys)
    {
        var last = 0L;
        foreach (var key in keys)
        {
            if (character.UserData.TryGet<long>(key, out var end) && end > last)
                last = end;
        }

        return last > TimeInfo.GlobalTimestamp ? last : 0;
    }

    private static float GetLeft(Character character, byte key) =>
        Math.Max(0, (character.UserData.Get<long>(key) - TimeInfo.GlobalTimestamp) / 1000f);

    private static T GetOr<T>(Character character, byte key, T otherwise) =>
        character.UserData.TryGet<T>(key, out var value) ? value : otherwise;

    private static void SetSlowDown(Character character, byte endKey, byte factorKey, float time, float factor)
    {
        SetEnd(character, endKey, time);
        character.UserData.Set(factorKey, factor);
    }

    private static float GetWhileRunning(Character character, byte endKey, byte factorKey, float otherwise) =>
        IsRunning(character, endKey) ? GetOr(character, factorKey, otherwise) : otherwise;
}
