/*
 * Turns a bot made up by matchmaking into the same participant record that the battle uses for its
 * opponents. The vehicle's level config is resolved from the bot's slot, its damage is scaled, and
 * OrvaneData then builds the simulation's configs from it under the bot's negative id.
 */
using Grimtread.Model.Vehicles;

namespace Grimtread.Model.Battle.Owners;

/// <summary>Creates the <see cref="BattleOpponent"/> of a bot.</summary>
public static class OpponentBotFactory
{
    // Enemies of the wave mode have a skin of their own; other bots wear one of the first.
    private const byte WaveEnemySkin = 2;

    public static BattleOpponent CreateBotOpponent(
        BotReflection bot, GameMode gameMode, GameModifier gameModifier, TeamMode teamMode, bool isEasyMode, bool isIOEnemy)
    {
        var slot = bot.VehicleSlot;
        var vehicle = VehicleSlot.GetLevelConfig(slot.VehicleConfigId, slot.Level, slot.Talents);
        // Must come before GetAmmoConfig below, which copies this damage into the ammunition
        // config. The cast drops the fraction: a modifier of 0.5 on 25 damage gives 12.
        vehicle.AmmoDamage = (int)(bot.DamageModifier * vehicle.AmmoDamage);

        // Chosen once and kept, because the record and the character config must name the same
        // skin.
        var skin = isIOEnemy ? WaveEnemySkin : (byte)Random.Instance.Range(0, WaveEnemySkin);
        var orvane = new OrvaneData(bot.BotIdentifier);
        return new BattleOpponent
        {
            GameMode = gameMode,
            GameModifier = gameModifier,
            TeamMode = teamMode,
            UserId = bot.BotIdentifier,
            TotalTrophies = bot.TotalTrophies,
            CurrentLeague = bot.CurrentLeague,
            VehicleTrophies = slot.Trophies,
            VehicleRank = slot.Rank,
            VehicleLevel = slot.Level,
            VehicleExp = slot.Experience,
            VehicleTalents = slot.Talents,
            VehicleIdentifier = slot.VehicleConfigId,
            VehicleSkinId = skin,
            CannonGearIdentifier = bot.CannonGearId,
            EngineGearIdentifier = bot.EngineGearId,
            BodyGearIdentifier = bot.BodyGearId,
            CannonGearLevel = bot.CannonGearLevel,
            EngineGearLevel = bot.EngineGearLevel,
            BodyGearLevel = bot.BodyGearLevel,
            CommanderIdentifier = bot.CommanderId,
            CommanderLevel = bot.CommanderLevel,
            TeamIndex = bot.TeamIndex,
            PlayerName = bot.Name,
            OrvaneAmmoConfig = orvane.GetAmmoConfig(vehicle),
            OrvaneCharacterConfig = orvane.GetCharacterConfig(vehicle, skin),
            DailyMissions = [],
            WeeklyMissions = [],
            IsEasyMode = isEasyMode,
        };
    }
}
