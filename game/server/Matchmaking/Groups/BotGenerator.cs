using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Bots;
using Grimtread.Model.Play;
using Grimtread.Model.Rules;
using Grimtread.Model.Trophies;
using Grimtread.Model.Vehicles;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>Generates the bots of one group.</summary>
/// <param name="opponents">The group's current members; the list is read anew for every bot.</param>
public sealed class BotGenerator(GameMode mode, IReadOnlyList<BattleOpponent> opponents)
{
    private const string NameRegion = "en";
    private const int MaxNameDraws = 10;

    private static int _botCounter;

    private static PlayConfig Play => PlayConfigStorage.PlayConfig;

    /// <summary>Returns a new bot's user id. They count down from -1 and start again before configuration ids would overflow.</summary>
    public static int GetBotIdentifier() =>
        -1 - (int)((uint)(Interlocked.Increment(ref _botCounter) - 1) % OrvaneConfigurator.MaxUserId);

    public BotReflection Create(int botIdentifier, byte teamIndex, BotRequirements requirements)
    {
        var vehicle = ChooseVehicle(teamIndex, requirements.TotalTrophies);
        var experience = requirements.VehicleExp + Random.Instance.Range(Play.Bots.BotExpDeltaRange);
        experience = Math.Clamp(experience, 0, short.MaxValue); // it travels as 16 bits
        return new BotReflection
        {
            BotIdentifier = botIdentifier,
            TeamIndex = teamIndex,
            Name = mode switch
            {
                GameMode.Tutorial or GameMode.Trial => "",
                GameMode.BattleRoyalTutorial => $"Bot_{-botIdentifier % 10}",
                _ => DrawName(),
            },
            DamageModifier = GetDamageModifier(teamIndex, requirements),
            VehicleSlot = new VehicleSlot
            {
                VehicleConfigId = vehicle,
                Level = 1,
                Experience = experience,
                Talents = DrawTalents(vehicle, experience),
            },
            CannonGearLevel = 1,
            EngineGearLevel = 1,
            BodyGearLevel = 1,
            CommanderLevel = 1,
            CurrentLeague = 1,
        };
    }

    private static List<short> DrawTalents(VehicleConfig.Identifier vehicle, int experience)
    {
        var count = new VehicleLevelModule(vehicle, experience, null).TalentsTotal;
        List<short> remaining = [.. Application.Get<VehicleTalentsConfigStorage>().GetConfig(vehicle)?.TalentsIds ?? []];
        var talents = new List<short>();
        while (talents.Count < count && remaining.Count > 0)
        {
            var index = Random.Instance.Range(0, remaining.Count);
            talents.Add(remaining[index]);
            remaining.RemoveAt(index);
        }

        return talents;
    }

    /// <summary>Picks another random name while this one is taken, so that the kill feed and the scoreboard are unambiguous.</summary>
    private string DrawName()
    {
        var storage = Application.Get<BotConfigStorage>();
        var name = storage.GetRandomName(mode, NameRegion);
        for (var i = 0; i < MaxNameDraws && opponents.Any(other => other.PlayerName == name); i++)
            name = storage.GetRandomName(mode, NameRegion);

        return name;
    }

    /// <summary>
    /// Returns a bot's damage factor. In a player's first battles, allied bots hit harder and enemy bots softer. With players in several
    /// teams, the bots of all teams hit equally soft.
    /// </summary>
    private float GetDamageModifier(byte teamIndex, BotRequirements requirements)
    {
        var isTutorial = mode == GameMode.ControlSectorsTutorial;
        if (!isTutorial && !requirements.IsEasyMode)
            return 1;
        var modifier = isTutorial ? Play.Bots.TutorialDamageModifier : Play.Bots.DamageModifier;
        return requirements.OnlyTeam == teamIndex ? 1 + modifier : 1 - modifier;
    }

    private VehicleConfig.Identifier ChooseVehicle(byte teamIndex, int trophies)
    {
        if (mode is GameMode.BattleIO or GameMode.BattleIOTutorial)
            return Play.AvailableVehicles[opponents.Count % Play.AvailableVehicles.Count];

        var vehicle = GetVehicleIdentifier(trophies);
        for (var i = 0; i < Play.Bots.DiversityIterations && IsInTeam(vehicle, teamIndex); i++)
            vehicle = GetVehicleIdentifier(trophies);
        return vehicle;
    }

    private bool IsInTeam(VehicleConfig.Identifier vehicle, byte teamIndex) =>
        opponents.Any(other => other.TeamIndex == teamIndex && other.VehicleIdentifier == vehicle);

    private VehicleConfig.Identifier GetVehicleIdentifier(int trophies)
    {
        var scripted = GameConfigStorage.ConfigModel.Tutorial.Bots;
        var botIndex = opponents.Count(other => other.IsBot);
        return mode == GameMode.Tutorial && botIndex < scripted.Count
            ? scripted[botIndex].VehicleIdentifier
            : Play.GetVehicleForBot(new TrophyRoadModule(trophies).Level);
    }
}
