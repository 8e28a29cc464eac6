using Grimtread.Client.App.Scenes;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Bots;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;
using Application = Grimtread.Model.Application;

namespace Grimtread.Client.App.Sandbox;

/// <summary>A battle against bots that runs inside the client without any server, for the gallery and for tests.</summary>
public sealed record SandboxBattle(GameMode Mode)
{
    /// <summary>The map, or null for the mode's first.</summary>
    public MapConfig.Identifier? Map { get; init; }

    /// <summary>The player's vehicle, or null for the one that a new player starts with.</summary>
    public VehicleConfig.Identifier? Vehicle { get; init; }

    /// <summary>The talents of the player's vehicle, as node ids.</summary>
    public List<short> Talents { get; init; } = [];

    public byte Team { get; init; } = 1;

    public GameModifier Modifier { get; init; }

    /// <summary>The vehicle of all bots, or null to give them all vehicles in turn.</summary>
    public VehicleConfig.Identifier? BotVehicle { get; init; }

    /// <summary>The vehicles that the bots get in turn; null for all. <see cref="BotVehicle"/> takes precedence.</summary>
    public IReadOnlyList<VehicleConfig.Identifier>? BotVehicles { get; init; }

    /// <summary>The number of bots, or null to fill the map.</summary>
    public int? BotCount { get; init; }

    /// <summary>Whether the player has finished the mode's training. False shows its hints.</summary>
    public bool IsTrained { get; init; } = true;

    private bool IsWaveMode => Mode is GameMode.BattleIO or GameMode.BattleIOTutorial;

    /// <summary>Goes to the battle scene. <see cref="SandboxProfile.Load"/> must have run.</summary>
    public void Start() => Start(CreateConfiguration());

    /// <summary>
    /// Goes to the battle scene with a configuration from <see cref="CreateConfiguration"/> that the caller has adjusted.
    /// </summary>
    public void Start(BattleConfiguration battle)
    {
        var profile = LocalProfile.Instance;
        profile.User.SelectedVehicleId = profile.User.CurrentVehicleId = battle.BattleOpponents![0].VehicleIdentifier;
        if (Mode == GameMode.Tutorial)
        {
            profile.Tutorial.Restart();
        }
        else if (IsTrained)
        {
            InternalLocalProfile.SetGameModeTrained(Mode);
        }

        SceneTransitionManager.Instance.PlayIsolated(battle);
    }

    /// <summary>Creates the battle's configuration, with the player as its first opponent.</summary>
    public BattleConfiguration CreateConfiguration()
    {
        if (Mode == GameMode.Tutorial)
        {
            var tutorial = Application.Get<TutorialConfigStorage>().GetCopyOfConfig()!;
            tutorial.SetHeroUserId(SandboxProfile.UserId);
            return tutorial.Configuration;
        }

        var item = new BattleRotationItem { GameMode = Mode };
        var map = Application.Get<MapConfigStorage>().GetConfig(Map ?? item.Maps[0])!;
        var vehicles = BotVehicle is { } same ? [same] : BotVehicles ?? PlayConfigStorage.PlayConfig.AvailableVehicles;
        var names = Application.Get<BotConfigStorage>().GetNames("en");
        var own = Vehicle ?? PlayConfigStorage.PlayConfig.DefaultVehicle;
        List<BattleOpponent> opponents = [CreateOpponent(SandboxProfile.UserId, SandboxProfile.PlayerName, Team, own, Talents, map)];
        for (var bot = 1; bot <= (BotCount ?? map.MaxPlayers - 1); bot++)
            opponents.Add(CreateOpponent(-bot, names[bot % names.Count], TeamOfBot(bot, map), vehicles[bot % vehicles.Count], [], map));

        return new BattleConfiguration
        {
            MapIdentifier = map.ConfigId,
            GameMode = Mode,
            GameModifier = Modifier,
            TeamMode = TeamMode.Single,
            IsSinglePlay = true,
            BattleOpponents = opponents,
            BattleAbilities = BattleAbilitiesFactory.Create(opponents),
            BattleModifiers = new BattleModifiers(),
        };
    }

    private byte TeamOfBot(int bot, MapConfig map)
    {
        if (IsWaveMode || Mode == GameMode.Trial)
            return 2;

        var teamCount = Math.Max(map.MaxPlayers / map.TeamSize, 2);
        return (byte)((Team - 1 + bot) % teamCount + 1);
    }

    private BattleOpponent CreateOpponent(
        int userId, string name, byte team, VehicleConfig.Identifier vehicle, List<short> talents, MapConfig map)
    {
        var config = VehicleSlot.GetLevelConfig(vehicle, 1, talents);
        var skin = (byte)(IsWaveMode && userId < 0 ? 2 : 0);
        var world = new OrvaneData(userId);
        return new BattleOpponent
        {
            UserId = userId,
            PlayerName = name,
            TeamIndex = team,
            VehicleIdentifier = vehicle,
            VehicleLevel = 1,
            VehicleTalents = talents,
            VehicleSkinId = skin,
            MapIdentifier = map.ConfigId,
            GameMode = Mode,
            GameModifier = Modifier,
            TeamMode = TeamMode.Single,
            BotDifficulty = Mode switch
            {
                GameMode.BattleIO => BotConfig.BotDifficulty.Level.IO,
                GameMode.BattleIOTutorial => BotConfig.BotDifficulty.Level.IOTutorial,
                _ => BotConfig.BotDifficulty.Level.Level2,
            },
            OrvaneCharacterConfig = world.GetCharacterConfig(config, skin),
            OrvaneAmmoConfig = world.GetAmmoConfig(config),
            DailyMissions = [],
            WeeklyMissions = [],
        };
    }
}
