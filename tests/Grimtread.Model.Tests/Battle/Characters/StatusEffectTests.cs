using Grimtread.Model.Battle.Characters;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;

namespace Grimtread.Model.Tests.Battle.Characters;

public sealed class StatusEffectTests : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly Character _character = new(new CharacterConfig());

    public StatusEffectTests() => Clock.Replace(_time);

    public void Dispose() => Clock.Reset();

    public static TheoryData<string, byte, Action<Character, float>, Func<Character, bool>> TimedEffects => new()
    {
        { "dash stun", 3, CharacterExtensions.SetDashStun, CharacterExtensions.IsDashStunActive },
        { "flash-bang blindness", 4, CharacterExtensions.SetFlashBangBlindness, CharacterExtensions.IsFlashBangBlindness },
        { "flash-bang", 5, (c, s) => c.SetFlashBangSlowDown(s, 0.5f), c => c.GetFlashBangSlowDownFactor() == 0.5f },
        { "napalm", 7, (c, s) => c.SetNapalmSlowDown(s, 0.5f), c => c.GetNapalmSlowDownFactor() == 0.5f },
        { "stealth", 9, CharacterExtensions.ActivateAbilityStealth, CharacterExtensions.IsAbilityStealthActive },
        { "shotgun stun", 10, CharacterExtensions.SetShotgunStun, CharacterExtensions.IsShotgunStunActive },
        { "pollution", 11, (c, s) => c.SetPollutionSlowDown(s, 0.5f), c => c.GetPollutionSlowDownFactor() == 0.5f },
        { "knock-out", 13, CharacterExtensions.SetKnockOut, CharacterExtensions.IsKnockOutActive },
        { "fire wall", 15, (c, s) => c.SetFireWallSlowDown(s, 0.5f), c => c.GetFireWallSlowDownFactor() == 0.5f },
        { "leap blindness", 19, CharacterExtensions.SetLeapBlindness, CharacterExtensions.IsLeapBlindness },
        { "lightning", 20, (c, s) => c.SetChainLightningSlowDown(s, 0.5f), c => c.GetChainLightningSlowDownFactor() == 0.5f },
        { "rage", 22, (c, s) => c.SetRageReloadSpeed((long)(s * 1000), 2), c => c.GetRageReloadSpeedFactor() == 2 },
        { "gear stun", 30, CharacterExtensions.SetGearEffectStun, CharacterExtensions.IsGearEffectStunActive },
        { "last speed", 31, (c, s) => c.SetGearEffectIncreasedSpeedLowHealth(s, 2),
            c => c.IsGearEffectIncreasedSpeedLowHealthActive() && c.GetSpeedModifier_GearEffectIncreasedSpeedLowHealth() == 2 },
        { "speed after ability", 33, (c, s) => c.SetGearEffectIncreasedSpeedAfterAbility(s, 2),
            c => c.IsGearEffectIncreasedSpeedAfterAbilityActive() && c.GetSpeedModifier_GearEffectIncreasedSpeedAfterAbility() == 2 },
    };

    [Theory]
    [MemberData(nameof(TimedEffects))]
    public void An_effect_expires_and_a_new_one_replaces_it_even_if_shorter(
        string effect, byte key, Action<Character, float> set, Func<Character, bool> isActive)
    {
        Assert.False(isActive(_character), effect);

        set(_character, 10);
        set(_character, 1.0005f);

        Assert.Equal(TimeInfo.GlobalTimestamp + 1000, _character.UserData[key]);
        _time.Advance(TimeSpan.FromMilliseconds(999));
        Assert.True(isActive(_character));
        _time.Advance(TimeSpan.FromMilliseconds(1));
        Assert.False(isActive(_character));
    }

    [Fact]
    public void An_expired_effect_changes_nothing()
    {
        _character.SetNapalmSlowDown(1, 0.5f);
        _character.SetRageReloadSpeed(1000, 3);
        _character.SetGearEffectIncreasedSpeedLowHealth(1, 3);
        _character.SetShotgunStun(1);
        _time.Advance(TimeSpan.FromSeconds(2));

        Assert.Equal(0, _character.GetNapalmSlowDownFactor());
        Assert.Equal(1, _character.GetRageReloadSpeedFactor());
        Assert.Equal(1, _character.GetSpeedModifier_GearEffectIncreasedSpeedLowHealth());
        Assert.Equal(0, _character.GetShotgunStunDuration());
    }

    [Fact]
    public void An_immortal_vehicle_cannot_be_blinded()
    {
        _character.SetFlashBangBlindness(5);
        _character.ImmortalTillTimestamp = TimeInfo.GlobalTimestamp + 1000;
        _character.SetLeapBlindness(5);
        Assert.False(_character.IsFlashBangBlindness());

        _time.Advance(TimeSpan.FromMilliseconds(1001));

        Assert.Equal((true, false), (_character.IsFlashBangBlindness(), _character.IsLeapBlindness()));
    }

    [Theory]
    [InlineData(0.999f, false)]
    [InlineData(0.99995f, true)]
    [InlineData(1.2f, true)]
    public void An_almost_fully_charged_ability_can_be_used(float ratio, bool expected)
    {
        _character.SetAbilityPowerLoadRatio(ratio);

        Assert.Equal((ratio, expected), (_character.GetAbilityPowerLoadRatio(), _character.GetCanUseAbility()));
    }

    [Fact]
    public void States_persist_until_cleared()
    {
        _character.ActivateAbilityDash(50, 1.5f);
        Assert.Equal((true, 50, 1.5f, true), (
            _character.IsAbilityDashActive(),
            _character.GetAbilityDashDamage(),
            _character.GetAbilityDashStunDuration(),
            CharacterExtensions.CanTeleport(_character)));
        _character.SetLeapPosition(new Vector2(3, 4));
        Assert.Equal((true, new Vector2(3, 4)), (_character.IsLeapActive(), _character.GetLeapPosition()));
        _character.ActivateEmoji(6);
        Assert.Equal(6, _character.GetActiveEmoji());

        _character.DeactivateAbilityDash();
        _character.ResetLeap();
        _character.DeactivateEmoji();

        Assert.Empty(_character.UserData);
        Assert.Equal((false, false, 0), (_character.IsAbilityDashActive(), _character.IsLeapActive(), _character.GetActiveEmoji()));
        Assert.Throws<KeyNotFoundException>(() => _character.GetAbilityDashDamage());
    }

    [Fact]
    public void A_pending_damage_bonus_is_consumed_once()
    {
        _character.SetGearEffectIncreasedDamageAfterAbility(4);

        Assert.True(_character.IsGearEffectIncreasedDamageAfterAbilityActive());
        Assert.Equal(4, _character.GetGearEffectIncreasedDamageAfterAbilityDuration());
        Assert.Equal(0, _character.GetGearEffectIncreasedDamageAfterAbilityDuration());
    }

    [Fact]
    public void The_low_health_speed_boost_has_a_cooldown()
    {
        Assert.True(_character.IsCooldownPassed_GearEffectIncreasedSpeedLowHealth(10));
        _character.SetGearEffectIncreasedSpeedLowHealth(2, 1.5f);

        _time.Advance(TimeSpan.FromSeconds(12));
        Assert.False(_character.IsCooldownPassed_GearEffectIncreasedSpeedLowHealth(10));
        _time.Advance(TimeSpan.FromMilliseconds(1));
        Assert.True(_character.IsCooldownPassed_GearEffectIncreasedSpeedLowHealth(10));
    }
}
