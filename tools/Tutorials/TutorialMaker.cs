/*
 * Assembles the battle from the loaded game and play configs, so both storages must be filled
 * before Make is called. Make lists the player first and then the bots, each built by
 * MakeOpponent, and derives the battle's abilities from that same list.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;

namespace Grimtread.Tools.Tutorials;

/// <summary>
/// Generates the tutorial battle: a player slot with the default vehicle, and one bot for each enemy vehicle type in game.json.
/// </summary>
public static class TutorialMaker
{
    /// <summary>
    /// Bots count down from -1, so their ids can't collide with this one.
    /// </summary>
    private const int PlayerIndex = 0;
    private const byte PlayersTeam = 1;
    private const byte BotsTeam = 2;

    /// <summary>
    /// Names repeat when there are more bots than entries: the ninth bot, at index 8, is Rusty
    /// again.
    /// </summary>
    private static readonly string[] BotNames = ["Rusty", "Dusty", "Sparky", "Skipper", "Gizmo", "Buster", "Patch", "Cog"];

    public static TutorialConfig Make()
    {
        // A vehicle type listed several times yields a single bot.
        var bots = GameConfigStorage.ConfigModel.Tutorial.Bots.Select(bot => bot.VehicleIdentifier).Distinct();
        List<BattleOpponent> opponents =
        [
            MakeOpponent(PlayerIndex, "", PlayersTeam, PlayConfigStorage.ConfigModel.DefaultVehicle),
            .. bots.Select((vehicle, i) => MakeOpponent(-(i + 1), BotNames[i % BotNames.Length], BotsTeam, vehicle)),
        ];
        return new TutorialConfig
        {
            Configuration = new BattleConfiguration
            {
                MapIdentifier = MapConfig.Identifier.TutorialControls,
                GameMode = GameMode.Tutorial,
                TeamMode = TeamMode.Single,
                IsSinglePlay = true,
                BattleOpponents = opponents,
                BattleAbilities = BattleAbilitiesFactory.Create(opponents),
                BattleModifiers = new BattleModifiers(),
            },
        };
    }

    /// <summary>
    /// Map, game mode and team mode repeat the values Make sets on the battle, so change them in
    /// both places.
    /// </summary>
    private static BattleOpponent MakeOpponent(int userId, string name, byte team, VehicleConfig.Identifier vehicle)
    {
        // The level passed here has to match VehicleLevel below, or the character and ammo configs
        // would belong to another level than the one shown.
        var level = VehicleSlot.GetLevelConfig(vehicle, 1, []);
        var orvane = new OrvaneData(userId);
        return new BattleOpponent
        {
            UserId = userId,
            PlayerName = name,
            TeamIndex = team,
            VehicleIdentifier = vehicle,
            VehicleLevel = 1,
            MapIdentifier = MapConfig.Identifier.TutorialControls,
            GameMode = GameMode.Tutorial,
            TeamMode = TeamMode.Single,
            OrvaneCharacterConfig = orvane.GetCharacterConfig(level, 0),
            OrvaneAmmoConfig = orvane.GetAmmoConfig(level),
        };
    }
}
