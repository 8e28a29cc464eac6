/*
 * Checks how battle participants get their identity, stats and ability configs. The first test
 * turns a BotReflection into opponents through OpponentBotFactory, the second passes the opponents
 * of TestBattle players to BattleAbilitiesFactory, and the third asks a bare Owner for data it has
 * not received. The last two also check the logged errors.
 */
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Owners;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.Owners;

public sealed class OwnersTests
{
    [Fact]
    public void A_bot_uses_its_own_stats_and_config_ids()
    {
        using var battle = new TestBattle();
        // AddPlayer stores this config under an id of its own, and the bot's slot refers to it by
        // that id.
        var vehicle = battle.AddPlayer(vehicle: new VehicleConfig { AmmoDamage = 45 }).VehicleConfig;
        var bot = new BotReflection
        {
            BotIdentifier = -3,
            Name = "Rusty",
            TeamIndex = 2,
            DamageModifier = 0.5f,
            CannonGearId = GearConfig.Identifier.GearCannonRamer,
            CannonGearLevel = 4,
            VehicleSlot = new VehicleSlot { VehicleConfigId = vehicle.ConfigId, Level = 5, Trophies = 120, Experience = 70 },
        };

        // The skin is drawn at random, so one bot could not show both values. Twenty bots bring up
        // 0 and 1, repeatably because TestBattle reseeds the generator. ToList keeps the same
        // twenty for the later assertions.
        var opponents = Enumerable.Range(0, 20).Select(_ => Create(isIOEnemy: false)).ToList();

        var opponent = opponents[0];
        Assert.Equal((true, "Rusty", 2, 5, 120, 70), (
            opponent.IsBot,
            opponent.PlayerName,
            opponent.TeamIndex,
            opponent.VehicleLevel,
            opponent.VehicleTrophies,
            opponent.VehicleExp));
        // The damage is 45 * 0.5 = 22.5, which ends up as the whole number 22.
        Assert.Equal((-3100, -3300, 22), (
            opponent.OrvaneCharacterConfig!.ConfigId, opponent.OrvaneAmmoConfig!.ConfigId, opponent.OrvaneAmmoConfig.Damage));
        Assert.Equal((GearConfig.Identifier.GearCannonRamer, 4), (opponent.CannonGearIdentifier, opponent.CannonGearLevel));
        // The stored config is shared with the player's vehicle, so the bot's damage modifier must
        // not be written back into it.
        Assert.Equal(45, Application.Get<VehicleConfigStorage>().GetConfig(vehicle.ConfigId)!.AmmoDamage);
        Assert.Equal([0, 1], opponents.Select(each => (int)each.VehicleSkinId).Distinct().Order());
        Assert.Equal(2, Create(isIOEnemy: true).OrvaneCharacterConfig!.Skin);

        BattleOpponent Create(bool isIOEnemy) => OpponentBotFactory.CreateBotOpponent(
            bot, GameMode.TeamDeathmatch, GameModifier.Undefined, TeamMode.Single, isEasyMode: true, isIOEnemy);
    }

    [Fact]
    public void Every_participant_gets_its_ability_even_one_that_is_not_on_offer()
    {
        using var battle = new TestBattle();
        using var log = new LogCapture();
        BattleOpponent[] opponents =
        [
            battle.AddPlayer(ability: new AbilityMinesConfig()).Owner.GetOpponent()!,
            battle.AddPlayer(ability: new AbilityTurretConfig { Health = 70 }, isBot: true).Owner.GetOpponent()!,
            battle.AddPlayer().Owner.GetOpponent()!,
        ];

        var abilities = BattleAbilitiesFactory.Create(opponents);

        Assert.IsType<GrenadeConfig>(abilities[0].OrvaneAbilityAmmoConfig);
        Assert.Equal((1400, null), (abilities[0].OrvaneAbilityAmmoConfig!.ConfigId, abilities[0].OrvaneAbilityCharacterConfig));
        // The unavailable turret still gets both its ammo and its character, with the configured
        // health of 70 as MaxHealth. The negative ids go with the negative user id that AddPlayer
        // gives a bot.
        Assert.Equal((-2401, -2201, 70), (
            abilities[1].OrvaneAbilityAmmoConfig!.ConfigId,
            abilities[1].OrvaneAbilityCharacterConfig!.ConfigId,
            abilities[1].OrvaneAbilityCharacterConfig!.MaxHealth));
        Assert.Equal((AbilityConfig.Identifier.Undefined, null), (abilities[2].AbilityIdentifier, abilities[2].OrvaneAbilityAmmoConfig));
        Assert.Equal(
            [
                "[Error] battle ability factory :: ability Turret is not available",
                "[Error] battle ability factory :: ability Undefined is not available",
            ],
            log.Errors);
    }

    [Fact]
    public void Looking_up_an_owners_identity_too_early_is_logged()
    {
        using var log = new LogCapture();
        // Created directly, without the SetUniqueIdentifier and SetOpponent calls that AddPlayer
        // makes. The getters then return 0 and null and log an error instead of throwing.
        var owner = new Owner(4);

        Assert.Equal((0, null), (owner.GetUserId(), owner.GetOpponent()));

        // Exactly two lines, in the order of the calls above. The second is compared by its start
        // because the hash at its end is not known in advance.
        Assert.Collection(
            log.Errors,
            line => Assert.Equal("[Error] UniqueIdentifier is not set", line),
            line => Assert.StartsWith("[Error] Opponent is not set; ownerId = 4; ownerHash = ", line));
    }
}
