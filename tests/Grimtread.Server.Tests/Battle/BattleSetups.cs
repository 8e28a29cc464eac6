/*
 * Supplies battle tests with configuration: it loads the shipped files into the shared storage
 * collection and builds battle configurations from a mode and a list of seats. Storages must be
 * loaded before code that looks up configs through the collection can use them.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Loading;
using Grimtread.Model.Maps;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Core.Content;

namespace Grimtread.Server.Tests.Battle;

/// <summary>The shipped configuration, and battle configurations as a lobby would make them from it.</summary>
internal static class BattleSetups
{
    public static void LoadShippedContent()
    {
        // The list is walked twice, once to fill the storages and once to register them. ToList
        // keeps both passes on the same storage objects even if the source is evaluated lazily.
        var bindings = GlobalConfig.GetConfigNotSingletoneBindings(Model.Environment.Development, UserCategory.A).ToList();
        foreach (var (entity, storage) in bindings)
            storage.InitConfigs(File.ReadAllText(ContentFiles.PathOf("Configs/0", entity.File)), 1);

        // The collection is a single shared instance, so it is reset before the freshly filled
        // storages are registered.
        ConfigStorageCollection.Instance.Reset();
        ConfigStorageCollection.Instance.GetStorageCollector(UserCategory.A)!.InitConfigStorages([.. bindings.Select(pair => pair.Value)]);
    }

    /// <param name="seats">Negative user ids are bots. All drive the heavy tank, whose ability is the dash.</param>
    public static BattleConfiguration Create(GameMode mode, params (int UserId, byte Team)[] seats) =>
        Create(mode, VehicleConfig.Identifier.TankHeavy01, seats);

    /// <summary>
    /// Opponents are created first because the abilities are derived from them. The modifiers are a
    /// fresh object, which a test may change before it starts the battle, as the radar test does.
    /// </summary>
    public static BattleConfiguration Create(GameMode mode, VehicleConfig.Identifier vehicle, params (int UserId, byte Team)[] seats)
    {
        var opponents = seats.Select(seat => CreateOpponent(mode, vehicle, seat.UserId, seat.Team)).ToList();
        return new BattleConfiguration
        {
            GameMode = mode,
            MapIdentifier = GetMap(mode),
            BattleOpponents = opponents,
            BattleAbilities = BattleAbilitiesFactory.Create(opponents),
            BattleModifiers = new BattleModifiers(),
        };
    }

    /// <summary>
    /// Players and bots alike go through the bot factory; only the sign of the user id tells them
    /// apart here. Every vehicle has level 1, the level from which tests count upgrades.
    /// </summary>
    private static BattleOpponent CreateOpponent(GameMode mode, VehicleConfig.Identifier vehicle, int userId, byte team)
    {
        var slot = new VehicleSlot { VehicleConfigId = vehicle, Level = 1 };
        var seat = new BotReflection { BotIdentifier = userId, TeamIndex = team, VehicleSlot = slot, Name = "player " + userId };
        return OpponentBotFactory.CreateBotOpponent(seat, mode, GameModifier.Undefined, TeamMode.Single, false, false);
    }

    /// <summary>
    /// Modes not listed, such as team deathmatch, base destroy and resource hunting, fall through
    /// to the team deathmatch map. A new mode with a map of its own needs a case here.
    /// </summary>
    private static MapConfig.Identifier GetMap(GameMode mode) => mode switch
    {
        GameMode.Tutorial => MapConfig.Identifier.TutorialControls,
        GameMode.Trial => MapConfig.Identifier.Trial,
        GameMode.ControlSectors or GameMode.ControlPoints => MapConfig.Identifier.ControlSectors01,
        GameMode.ControlSectorsTutorial => MapConfig.Identifier.ControlSectorsTutorial,
        GameMode.BattleRoyal or GameMode.BattleRoyalTutorial => MapConfig.Identifier.BattleRoyal01,
        GameMode.BattleIO or GameMode.BattleIOTutorial => MapConfig.Identifier.BattleIO01,
        _ => MapConfig.Identifier.TeamDeathMatch01,
    };
}
