/*
 * Turns a saved profile and a battle choice into the record that matchmaking and battles work
 * with. The main method looks up the chosen vehicle's slot, settles the skin, and fills in levels,
 * statistics and missions, copying the lists on the way. Bot difficulty is fixed by the game mode
 * for some modes and adapts to the player's past battles for others. Both the difficulty and the
 * game index rest on the same per-mode battle counter.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Equipment;
using Grimtread.Model.Missions;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players.Saves;
using Vek.Core.Collections;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Server.Players;

/// <summary>Builds a player's battle record from the saved profile.</summary>
public static class BattleOpponentFactory
{
    /// <summary>
    /// Builds the record. It shares no list with the profile, so other fibers may use it. A skin that isn't owned becomes skin 0.
    /// </summary>
    public static BattleOpponent CreateOpponent(SaveItem save, UserCategory category, BattleChoice choice)
    {
        var (identity, model) = (save.UserIdentity, save.Model);
        var slots = model.SlotsData;
        // A vehicle missing from the profile gets a temporary slot with default values, which
        // isn't added to the save.
        var slot = slots.Vehicles.Find(owned => owned.VehicleConfigId == choice.Vehicle)
            ?? new VehicleSlot { VehicleConfigId = choice.Vehicle };
        // Each bit of the owned skins stands for one skin. With 5 (binary 101), skin 2 gives 5 >>
        // 2 = 1 and is kept, while skin 1 gives 2, whose lowest bit is 0, and becomes skin 0. The
        // range check is needed because shift counts wrap: 64 would test bit 0.
        var skin = choice.SkinId < VehicleSlot.SkinCount && (slot.OwnedSkins >> choice.SkinId & 1) != 0 ? choice.SkinId : (byte)0;
        var vehicle = slot.GetCurrentLevelConfig(category);
        var orvane = new OrvaneData(identity.UserId);
        return new BattleOpponent
        {
            UserId = identity.UserId,
            UserCategory = category,
            PlayerName = identity.UserName ?? string.Empty,
            IsDeveloper = model.AccessData.IsDeveloper || model.AccessData.IsGameMaster,
            TotalTrophies = model.PlayerData.TrophyRoad,
            CurrentLeague = model.PlayerData.CurrentLeague,
            VehicleIdentifier = choice.Vehicle,
            VehicleSkinId = skin,
            VehicleTrophies = slot.Trophies,
            VehicleRank = slot.Rank,
            VehicleLevel = slot.Level,
            VehicleExp = Math.Min(slot.Experience, short.MaxValue), // it travels as 16 bits
            VehicleTalents = [.. slot.Talents],
            BodyGearIdentifier = slot.BodyGearId,
            CannonGearIdentifier = slot.CannonGearId,
            EngineGearIdentifier = slot.EngineGearId,
            CommanderIdentifier = slot.CommanderId,
            BodyGearLevel = GearLevel(slot.BodyGearId),
            CannonGearLevel = GearLevel(slot.CannonGearId),
            EngineGearLevel = GearLevel(slot.EngineGearId),
            CommanderLevel = slots.Commanders.Find(commander => commander.CommanderConfigId == slot.CommanderId)?.Level ?? 1,
            OrvaneAmmoConfig = orvane.GetAmmoConfig(vehicle),
            OrvaneCharacterConfig = orvane.GetCharacterConfig(vehicle, skin),
            BattleRotationIdentifier = choice.BattleRotationIdentifier,
            MapIdentifier = choice.Map,
            GameMode = choice.GameMode,
            GameModifier = choice.GameModifier,
            TeamMode = choice.TeamMode,
            TotalBattlesPlayed = model.StatisticsData.TotalBattles,
            GameModeGameIndex = CountBattles(model.StatisticsData, choice.GameMode),
            BotDifficulty = CalculateBotDifficulty(model.StatisticsData, choice.GameMode),
            DailyMissions = model.DailyMissions.Missions.ConvertAll(CopyForBattle),
            WeeklyMissions = model.WeeklyMissions.Missions.ConvertAll(CopyForBattle),
            WinStreak = model.MatchMakingData.WinStrike,
            LoseStreak = model.MatchMakingData.LoseStrike,
        };

        // Gear that the player doesn't have, or an empty gear slot without a matching entry,
        // counts as level 1, so the record has a level in either case.
        int GearLevel(GearConfig.Identifier id) => slots.Gears.Find(gear => gear.GearConfigId == id)?.Level ?? 1;
    }

    /// <summary>The difficulty of the bots that a player with these statistics meets.</summary>
    public static Level CalculateBotDifficulty(SaveModel.Statistics statistics, GameMode gameMode) => gameMode switch
    {
        GameMode.Tutorial or GameMode.ControlSectorsTutorial or GameMode.BattleRoyalTutorial => Level.Level1,
        GameMode.BattleIO => Level.IO,
        GameMode.BattleIOTutorial => Level.IOTutorial,
        GameMode.TeamDeathmatch or GameMode.ControlSectors or GameMode.BattleRoyal => AdaptDifficulty(statistics, gameMode),
        GameMode.ResourceHunting or GameMode.BaseDestroy or GameMode.Convoy or GameMode.Trial or GameMode.ControlPoints =>
            PlayConfigStorage.PlayConfig.Bots.DefaultDifficulty,
        _ => throw new ArgumentOutOfRangeException(nameof(gameMode), gameMode, "Unknown game mode."),
    };

    /// <summary>
    /// Tries the rules in a fixed order, and the first that applies wins: few battles in this mode,
    /// then a range of total battles, then a step from the previous difficulty.
    /// </summary>
    private static Level AdaptDifficulty(SaveModel.Statistics statistics, GameMode gameMode)
    {
        var bots = PlayConfigStorage.PlayConfig.Bots;
        // Counts this mode alone, so an experienced player also starts a new mode at the lowest
        // level. With a limit of 3, the battles entered with counts 0, 1 and 2 are easy.
        if (CountBattles(statistics, gameMode) < bots.EasyModeGamesCount)
            return Level.Level1;
        // Uses the total over the player's battles, not the mode's count, and takes the first
        // matching range if several overlap.
        if (bots.DifficultyByBattlePlayed.Find(entry => entry.Range.IsFit(statistics.TotalBattles)) is { } scripted)
            return scripted.Difficulty;
        // The table gives both neighbours of the previous difficulty: a win moves to the upper one
        // and a loss to the lower one.
        if (bots.BotDifficultyChanges.TryGetValue(statistics.PreviousBotDifficulty, out var step))
            return statistics.IsPreviousBattleWin ? step.Up : step.Down;

        // A missing table entry is logged, and the default keeps the record from failing.
        Log.Error($"battle opponent factory :: no difficulty in dictionary for {statistics.PreviousBotDifficulty}");
        return bots.DefaultDifficulty;
    }

    /// <summary>
    /// Modes without a counter give 0, which becomes their game index. The three modes with
    /// adaptive difficulty each need a counter here, or their players would stay below the easy
    /// limit.
    /// </summary>
    private static int CountBattles(SaveModel.Statistics statistics, GameMode gameMode) => gameMode switch
    {
        GameMode.TeamDeathmatch => statistics.TotalTeamDeathmatchBattles,
        GameMode.ControlSectors => statistics.TotalControlSectorBattles,
        GameMode.BattleRoyal => statistics.TotalBattleRoyalBattles,
        GameMode.BattleIO => statistics.TotalBattleIOBattles,
        _ => 0,
    };

    private static Mission CopyForBattle(Mission mission)
    {
        // The clone must come first, since the next two assignments would otherwise overwrite the
        // objective and conditions of the saved mission.
        var copy = ObjectCopier.Clone(mission);
        copy.ObjectiveType = MissionConfig.ObjectiveDescription.Type.Win;
        copy.Conditions = [];
        return copy;
    }
}
