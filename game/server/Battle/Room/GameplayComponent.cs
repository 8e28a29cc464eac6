using Grimtread.Model;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Results;
using Vek.Simulation.Owners;
using Vek.Simulation.Records;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Room;

/// <summary>The hub of one battle: creates the mode, the modifier and the timer, and starts them together with the world.</summary>
public sealed class GameplayComponent(
    RoomContext room,
    RoomConfiguratorComponent configurator,
    Func<GameMode, RoomContext, IGameModeComponent> createMode,
    Func<GameModifier, RoomContext, IGameModifierComponent?> createModifier) : RoomComponent(room)
{
    public BattleResultCollector BattleResultCollector { get; } = new(room, configurator);

    /// <summary>The round timer; idle until the battle starts.</summary>
    public TimerComponent TimerComponent { get; } = new(room, configurator);

    /// <summary>The component that runs the game mode; null until the battle is prepared.</summary>
    public IGameModeComponent? GameModeComponent { get; private set; }

    /// <summary>The component that runs the modifier; null for most modifiers, which run inside the world.</summary>
    public IGameModifierComponent? GameModifierComponent { get; private set; }

    public bool IsBattleStarted { get; private set; }

    public bool IsBattleFinished => GameModeComponent is { Conditions.IsFinished: true };

    public void OnBattlePrepare()
    {
        GameModeComponent = createMode(configurator.GameMode, Room);
        GameModifierComponent = createModifier(configurator.GameModifier, Room);
        if (GameModifierComponent != null)
            Room.AddCustomComponent(GameModifierComponent);

        Room.AddCustomComponent(GameModeComponent);
        Room.AddCustomComponent(TimerComponent);
        GameModeComponent.OnBattlePrepare();
        GameModifierComponent?.OnBattlePrepare();
        World.RequireSystem<BattleLifecycleSystem>().InvokeBattlePrepared();
    }

    public void OnBattleStart()
    {
        var mode = GameModeComponent ?? throw new InvalidOperationException("The battle was not prepared.");
        CreateObstacles(configurator.Map);
        World.RequireSystem<BattleInfoSystem>().InitOnBattleStarted(
            configurator.GameMode,
            configurator.GameModifier,
            configurator.TeamMode,
            configurator.IsSinglePlay,
            configurator.Map,
            World.OwnerSystem.Owners.Select(CreatePlayerInfo));
        TimerComponent.OnBattleStart();
        mode.OnBattleStart();
        World.RequireSystem<BattleLifecycleSystem>().InvokeBattleStarted();
        GameModifierComponent?.OnBattleStart();
        IsBattleStarted = true;
    }

    private static BattleInfoSystem.PlayerInfo CreatePlayerInfo(Owner owner)
    {
        var opponent = owner.GetOpponent()!;
        return new BattleInfoSystem.PlayerInfo
        {
            OwnerId = owner.OwnerId,
            VehicleSlot = opponent.VehicleSlot,
            TeamIndex = opponent.TeamIndex,
            DailyMissions = opponent.DailyMissions ?? [],
            WeeklyMissions = opponent.WeeklyMissions ?? [],
            UserCategory = opponent.UserCategory,
        };
    }

    private void CreateObstacles(MapConfig map)
    {
        var staticObstacles = map.StaticObstacles ?? [];
        staticObstacles.ForEach(World.ObstacleSystem.CreateObstacle);
        map.DynamicObstacles.ForEach(World.DynamicObstacleSystem.CreateDynamicObstacle);
        if (GameConfigStorage.ConfigModel.Debug.BattleRecord)
            World.Recorder = new GameWorldRecorder();

        World.Recorder?.SaveObstacles(staticObstacles);
    }
}
