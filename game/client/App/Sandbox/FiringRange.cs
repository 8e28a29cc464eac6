using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Controllers;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Maps;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;

namespace Grimtread.Client.App.Sandbox;

/// <summary>
/// A sandbox battle for trying one weapon: the player's vehicle stands on open ground, with two idle enemies to its right and an ability
/// that costs nothing. It changes the loaded configuration.
/// </summary>
public sealed record FiringRange(VehicleConfig.Identifier Vehicle)
{
    private const MapConfig.Identifier Map = MapConfig.Identifier.TeamDeathMatch01;
    private static readonly Vector2 HeroPosition = new(-8f, -33f);

    /// <summary>The ability to try, or null for the vehicle's own.</summary>
    public AbilityConfig.Identifier? Ability { get; init; }

    /// <summary>The vehicle's talents, as node ids.</summary>
    public List<short> Talents { get; init; } = [];

    /// <summary>The enemies' vehicle, or null to let the sandbox choose.</summary>
    public VehicleConfig.Identifier? Enemy { get; init; }

    /// <summary>The distance to the first enemy. The second stands five units behind it.</summary>
    public float Distance { get; init; } = 9f;

    /// <summary>The player's team: 1, or 2 to see the map from the other end.</summary>
    public byte Team { get; init; } = 1;

    public static VehicleBehaviour Hero => (VehicleBehaviour)CharacterObjectManager.Instance.GetHeroCharacter()!;

    /// <summary>The enemy vehicle that is nearest to the player's.</summary>
    public static VehicleBehaviour? Target => CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>()
        .Where(vehicle => vehicle.IsEnemy).MinBy(vehicle => Vector2.Distance(vehicle.Position2d, Hero.Position2d));

    private static BattleSession Battle => BattleLifecycle.Instance.Battle;

    /// <summary>Stops the bots that drive vehicles; turrets and tracked mines stay active. Call it once the battle has started.</summary>
    public static void HoldBots()
    {
        var controller = (RegularBotController)Battle.BotController;
        controller.OnStop();
        foreach (var bot in controller.Bots)
            bot.IsEnabled = false;

        controller.OnStart();
    }

    /// <summary>Holds the gun's or the ability's stick so that it aims at the point.</summary>
    public static void AimAt(Vector2 point, bool useAbility)
    {
        var offset = point - Hero.Position2d;
        var range = useAbility ? Hero.AbilityConfig01!.MaxRange : Hero.Aiming.MaxRange;
        Battle.AbilityController.ToggleAbility(useAbility);
        Battle.InputController.OnNewAttackState(Stick(offset, MathF.Min(1f, offset.Length / range)));
    }

    public static void Release() => Battle.InputController.OnNewAttackState(null);

    /// <summary>Holds the move stick in a direction of the battle plane; null releases it.</summary>
    public static void Drive(Vector2? direction) =>
        Battle.InputController.OnNewMoveState(direction is { } held ? Stick(held, 1f) : null);

    /// <summary>Goes to the battle scene. <see cref="SandboxProfile.Load"/> must have run.</summary>
    public void Start()
    {
        var config = Application.Get<VehicleConfigStorage>().GetConfig(Vehicle)!;
        config.AbilityIdentifier = Ability ?? config.AbilityIdentifier;
        Application.Get<AbilityConfigStorage>().GetConfig(config.AbilityIdentifier)!.PowerRequired = 0f;
        PlayConfigStorage.PlayConfig.AvailableAbilities.Add(config.AbilityIdentifier);
        var enemyTeam = (byte)(3 - Team);
        Application.Get<MapConfigStorage>().GetConfig(Map)!.SpawnPoints =
            [SpawnPoint(0f, Team), SpawnPoint(Distance, enemyTeam), SpawnPoint(Distance + 5f, enemyTeam)];

        var sandbox = new SandboxBattle(GameMode.TeamDeathmatch)
        {
            Map = Map, Vehicle = Vehicle, Talents = Talents, Team = Team, BotCount = 2, BotVehicle = Enemy,
        };
        var battle = sandbox.CreateConfiguration();
        battle.BattleOpponents![2].TeamIndex = enemyTeam;
        sandbox.Start(battle);
    }

    private static MapConfig.SpawnPoint SpawnPoint(float offset, byte team) =>
        new() { X = HeroPosition.x + offset, Y = HeroPosition.y, TeamIndex = team };

    private static InputState Stick(Vector2 direction, float amplitude) => new()
    {
        Direction = direction.Normalized * (Battle.InputController.IsInversedInput ? -1f : 1f),
        AbsoluteAmplitude = amplitude,
    };
}
