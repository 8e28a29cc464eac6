/*
 * Checks how the damage and health systems change a character's health and what they report about
 * it. The constructor puts a victim and a damager with different owners into a battle world and
 * records the OnDamage events in _damages. The tests then call ProcessDamage or a healing method
 * directly and compare the victim's fields with the recorded events. xUnit builds a new instance
 * for each test case, so health, events and installed modifiers do not carry over.
 */
using Vek.Core.Geometry;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Damage;
using Vek.Simulation.Tests.World;

namespace Vek.Simulation.Tests.Damage;

public sealed class DamageTests : IDisposable
{
    private readonly Battlefield _battle = new();
    private readonly List<DamageSystem.DamageInfo> _damages = [];
    private readonly Character _victim;
    private readonly Character _damager;

    public DamageTests()
    {
        _victim = _battle.AddVehicle(Vector2.Zero, ownerId: 1);
        _damager = _battle.AddVehicle(new Vector2(9, 0), ownerId: 2);
        _damager.TeamIndex = 2;
        _battle.World.DamageSystem.OnDamage += _damages.Add;
    }

    public void Dispose() => _battle.Dispose();

    /// <summary>
    /// Damage is scaled first and then capped by the health left: 25 * 0.5 = 12.5 is taken as 12,
    /// and 50 against 30 health is taken as 30. A hit equal to the remaining health is already
    /// deadly.
    /// </summary>
    [Theory]
    [InlineData(30, 50, 1, false, 30, true)]
    [InlineData(30, 30, 1, false, 30, true)]
    [InlineData(30, 29, 1, false, 29, false)]
    [InlineData(30, 25, 0.5f, false, 12, false)]
    [InlineData(30, 40, 1, true, 0, false)] // an immortal registers the hit but loses no health
    [InlineData(0, 10, 1, false, 0, true)]
    public void Damage_is_limited_to_the_remaining_health(
        int health, int damage, float takingMultiplier, bool isImmortal, int taken, bool isDeadly)
    {
        _victim.Health = health;
        _victim.DamageTakingMultiplier = takingMultiplier;
        if (isImmortal)
            _battle.World.CharacterSystem.SetCharacterImmortalPeriod(_victim, 1000);

        _battle.World.DamageSystem.ProcessDamage(_victim, _damager, damage, damageType: 2);

        var info = Assert.Single(_damages);
        Assert.Equal((taken, isDeadly, (byte)2), (info.Damage, info.IsDeadly, info.DamageType));
        Assert.Equal(health - taken, _victim.Health);
        // With no health at the start the attacker's id must stay 0, although the hit is still
        // reported as deadly.
        Assert.Equal(health > 0 ? _damager.CharacterId : 0, _victim.DamagerCharacterId); // a wreck keeps who killed it
    }

    /// <summary>
    /// Both rows put victim and damager in one team, so only the character type differs: the turret
    /// drops from 100 to 60, the vehicle keeps 100.
    /// </summary>
    [Theory]
    [InlineData(CharacterType.Vehicle, 100, false)]
    [InlineData(CharacterType.Turret, 60, true)]
    public void A_team_can_harm_its_turrets_but_not_its_vehicles(CharacterType type, int health, bool canHarm)
    {
        (_victim.TeamIndex, _victim.CharacterType) = (_damager.TeamIndex, type);

        _battle.World.DamageSystem.ProcessDamage(_victim, _damager, 40, damageType: 2);

        Assert.Equal(health, _victim.Health);
        Assert.Equal(canHarm, _battle.World.DamageSystem.CanHarm(_damager.TeamIndex, _victim));
    }

    [Fact]
    public void Modifiers_build_on_one_another_in_the_order_of_their_installation()
    {
        _battle.World.DamageSystem.CustomDamageModifier += (_, _, damage, _) => damage / 2;
        _battle.World.DamageSystem.CustomDamageModifier += (_, _, damage, _) => damage - 5;

        _battle.World.DamageSystem.ProcessDamage(_victim, _damager, 40, damageType: 0);

        // 40 / 2 = 20, then 20 - 5 = 15, which leaves 85; the reverse order would take 17.
        Assert.Equal(85, _victim.Health);
    }

    [Fact]
    public void A_shot_is_credited_to_its_shooter_even_after_removal()
    {
        var shot = new Ammo(1, new AmmoConfig { DamageType = 3 }) { OwnerId = 8, OwnerCharacterId = 80 };

        // No damager is passed, so the owner, character and damage type can only come from the
        // shot itself.
        _battle.World.DamageSystem.ProcessDamage(_victim, null, 10, shot);

        var info = Assert.Single(_damages);
        Assert.Equal((8, 80, 3), (info.DamagerOwnerId, info.DamagerCharacterId, info.DamageType));
        Assert.Equal((8, 80, 3), (_victim.DamagerOwnerId, _victim.DamagerCharacterId, _victim.ReceivedDamageType));
    }

    [Fact]
    public void No_damage_is_dealt_after_the_battle()
    {
        _battle.World.DamageSystem.IsDamageEnabled = false;

        _battle.World.DamageSystem.ProcessDamage(_victim, _damager, 40, damageType: 0);

        Assert.Equal(100, _victim.Health);
        Assert.Empty(_damages);
    }

    [Fact]
    public void Health_never_passes_its_maximum()
    {
        var health = _battle.World.HealthSystem;

        // HealBy takes a share of the maximum, not of the current health: 60 + 0.25 * 100 = 85.
        // Results are held between 0 and 100 on every route, and none of them raises a damage
        // event, not even the negative heal.
        Assert.Equal(100, After(60, () => health.HealBy(_victim, 0.5f)));
        Assert.Equal(85, After(60, () => health.HealBy(_victim, 0.25f)));
        Assert.Equal(70, After(60, () => health.ProcessHeal(_victim, 10)));
        Assert.Equal(100, After(60, () => health.ProcessHeal(_victim, 500)));
        Assert.Equal(0, After(60, () => health.ProcessHeal(_victim, -500)));
        Assert.Equal(100, After(60, () => health.SetHealth(_victim, 101)));
        Assert.Empty(_damages);

        int After(int before, Action change)
        {
            _victim.Health = before;
            change();
            return _victim.Health;
        }
    }
}
