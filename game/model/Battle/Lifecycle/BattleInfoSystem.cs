using Grimtread.Model.Maps;
using Grimtread.Model.Missions;
using Grimtread.Model.Vehicles;
using Vek.Core.Configuration;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Grimtread.Model.Battle.Lifecycle;

/// <summary>The battle's mode, map and participants. Filled in just before the battle starts.</summary>
public sealed class BattleInfoSystem : IGameWorldSystem
{
    private readonly List<PlayerInfo> _players = [];

    public GameMode GameMode { get; set; }

    public GameModifier GameModifier { get; set; }

    public TeamMode TeamMode { get; set; }

    public MapConfig? MapConfig { get; set; }

    /// <summary>Whether the battle has one player and otherwise only bots.</summary>
    public bool IsSinglePlay { get; set; }

    public IReadOnlyList<PlayerInfo> Players => _players;

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    public void InitOnBattleStarted(
        GameMode gameMode,
        GameModifier gameModifier,
        TeamMode teamMode,
        bool isSinglePlay,
        MapConfig? mapConfig,
        IEnumerable<PlayerInfo> playerData)
    {
        MapConfig = mapConfig;
        IsSinglePlay = isSinglePlay;
        GameMode = gameMode;
        TeamMode = teamMode;
        GameModifier = gameModifier;
        _players.AddRange(playerData);
    }

    public PlayerInfo? GetPlayerInfo(byte ownerId)
    {
        foreach (var player in _players)
        {
            if (player.OwnerId == ownerId)
                return player;
        }

        return null;
    }

    /// <summary>One participant, player or bot, as the rules of battle need it.</summary>
    public sealed class PlayerInfo
    {
        public byte OwnerId { get; init; }

        public required VehicleSlot VehicleSlot { get; init; }

        /// <summary>The daily missions. The battle updates the counters of these instances in place.</summary>
        public List<Mission> DailyMissions { get; init; } = [];

        public List<Mission> WeeklyMissions { get; init; } = [];

        public UserCategory UserCategory { get; init; }

        public byte TeamIndex { get; init; }
    }
}

public static class GameWorldExtension
{
    /// <summary>Returns the game mode of this world's battle.</summary>
    public static GameMode GetGameMode(this GameWorld gameWorld) => gameWorld.GetSystem<BattleInfoSystem>()!.GameMode;
}
