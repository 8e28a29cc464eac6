using Grimtread.Client.Session.Profile;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Vek.Cloud.Client.LobbyServer;
using Vek.Cloud.Messages;
using Vek.Core.Events;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Client;

namespace Grimtread.Client.Session.Rotation;

/// <summary>The player has selected another game mode.</summary>
public sealed class BattleRotationChangedEvent : Event;

/// <summary>
/// Decides which mode and map the play button starts. The player picks the mode; the map follows the minute of the lobby server's clock, so
/// that players whose own clocks differ meet on the same one.
/// </summary>
public sealed class BattleRotationManager : BaseManager<BattleRotationManager>
{
    private const float DefaultMapChangeMinutes = 5;

    private readonly BattleRotationItem _defaultBattleRotation = BattleIO;
    private BattleRotationItem? _currentBattleRotation = BattleIO;

    // In milliseconds. Unlike the synchronised clock's own offset, it outlasts a solo battle.
    private long _lobbyClockOffset;

    public BattleRotationManager()
    {
        _ = new NetworkEventObserver<BattleRotationEvent>(OnBattleRotationEvent);
        _ = new NetworkEventObserver<TimeSyncEvent>(OnTimeSyncEvent);
    }

    public static BattleRotationItem Tutorial => Predefined(GameMode.Tutorial, MapConfig.Identifier.TutorialControls, 3);

    public static BattleRotationItem BattleRoyalTutorial => Predefined(GameMode.BattleRoyalTutorial, MapConfig.Identifier.BattleRoyal01, 3);

    public static BattleRotationItem BattleIOTutorial => Predefined(GameMode.BattleIOTutorial, MapConfig.Identifier.BattleIO01, 3);

    public static BattleRotationItem BattleRoyal => Predefined(GameMode.BattleRoyal, MapConfig.Identifier.BattleRoyal01, 1);

    public static BattleRotationItem BattleIO => Predefined(GameMode.BattleIO, MapConfig.Identifier.BattleIO01, 3);

    public static BattleRotationItem Trial => Predefined(GameMode.Trial, MapConfig.Identifier.Trial, 2);

    /// <summary>The map that the lobby server last offered. The choice of the battle does not use it.</summary>
    public MapConfig.Identifier ServerMap { get; private set; } = MapConfig.Identifier.TeamDeathMatch01;

    /// <summary>The mode that the lobby server last offered. The choice of the battle does not use it.</summary>
    public GameMode ServerMode { get; private set; } = GameMode.TeamDeathmatch;

    private static PlayConfig Play => PlayConfigStorage.PlayConfig;

    private int Minute => DateTimeOffset.FromUnixTimeMilliseconds(TimeInfo.LocalTimestamp + _lobbyClockOffset).Minute;

    public static BattleRotationItem ControlSectors(MapConfig.Identifier map) => Predefined(GameMode.ControlSectors, map, 1);

    public static BattleRotationItem TeamDeathMatch(MapConfig.Identifier map) => Predefined(GameMode.TeamDeathmatch, map, 1);

    /// <inheritdoc cref="PlayConfigExtension.GetTrophiesRequirement"/>
    public static int GetTrophiesRequirement(GameMode mode) => Play.GetTrophiesRequirement(mode);

    public static bool HasTrophiesFor(GameMode mode) =>
        LocalProfile.Instance.User.TrophyRoad.ValueOrDefault >= GetTrophiesRequirement(mode);

    /// <summary>
    /// Returns whether the mode is locked. A mode of the trophy road stays locked until it has been both reached and presented.
    /// </summary>
    public static bool IsGameModeLocked(GameMode mode) =>
        IsOnTrophyRoad(mode) && !(HasTrophiesFor(mode) && InternalLocalProfile.IsGameModePresented(mode));

    public BattleRotationItem? GetCurrentBattleRotation() => _currentBattleRotation;

    public void SetCurrentBattleRotation(BattleRotationItem? item) => _currentBattleRotation = item;

    public BattleRotationItem GetDefault() => _defaultBattleRotation;

    public void SetDefault() => _currentBattleRotation = _defaultBattleRotation;

    public void SetTutorial() => _currentBattleRotation = Tutorial;

    public void SetBattleRoyalTutorial() => _currentBattleRotation = BattleRoyalTutorial;

    public void SetBattleIOTutorial() => _currentBattleRotation = BattleIOTutorial;

    /// <summary>Makes the mode's item current. Only the two team modes use the map.</summary>
    public void SetCommon(GameMode gameMode, MapConfig.Identifier map) => _currentBattleRotation = gameMode switch
    {
        GameMode.TeamDeathmatch => TeamDeathMatch(map),
        GameMode.ControlSectors => ControlSectors(map),
        GameMode.BattleRoyal => BattleRoyal,
        GameMode.BattleRoyalTutorial => BattleRoyalTutorial,
        GameMode.BattleIO => BattleIO,
        GameMode.BattleIOTutorial => BattleIOTutorial,
        _ => throw new ArgumentOutOfRangeException(nameof(gameMode), gameMode, "the lobby can't start this mode"),
    };

    /// <summary>Stores the player's selection.</summary>
    public void SetGameMode(GameMode mode)
    {
        InternalLocalProfile.SetGameModeSelected(mode);
        new BattleRotationChangedEvent().Launch();
    }

    /// <summary>The mode and map to play now. A selection that the player may not play is replaced by the default mode.</summary>
    public PlayConfig.BattleRotation GetRotationConfig()
    {
        var mode = InternalLocalProfile.GetGameModeSelected();
        if (mode == GameMode.BattleRoyal && IsAllowed(mode) && !InternalLocalProfile.IsGameModeTrained(GameMode.BattleRoyalTutorial))
            return RotationOf(BattleRoyalTutorial);

        if (mode == GameMode.BattleIO && !InternalLocalProfile.IsGameModeTrained(GameMode.BattleIOTutorial))
            return RotationOf(BattleIOTutorial);

        if (!IsAllowed(mode))
        {
            mode = _defaultBattleRotation.GameMode;
            InternalLocalProfile.SetGameModeSelected(mode);
        }

        var rotations = Play.AvailableRotations.FindAll(rotation => rotation.Mode == mode);
        if (rotations.Count == 0)
            return RotationOf(_defaultBattleRotation);

        var minutesPerMap = Play.RotationMapChangeTime > 0 ? Play.RotationMapChangeTime : DefaultMapChangeMinutes;
        var slot = (int)MathF.Ceiling(Minute / minutesPerMap);
        return new PlayConfig.BattleRotation { Mode = mode, Map = rotations[slot % rotations.Count].Map };
    }

    private static bool IsOnTrophyRoad(GameMode mode) =>
        Play.GameModesRequirements.Exists(entry => entry.Mode == mode && entry.IsTrophyRoad);

    private static bool IsAllowed(GameMode mode) =>
        Play.GameModesRequirements.Exists(entry => entry.Mode == mode) && (!IsOnTrophyRoad(mode) || HasTrophiesFor(mode));

    private static PlayConfig.BattleRotation RotationOf(BattleRotationItem item) =>
        new() { Mode = item.GameMode, Map = item.MapIdentifier };

    private static BattleRotationItem Predefined(GameMode mode, MapConfig.Identifier map, int index) => new()
    {
        IsAvailable = true,
        GameMode = mode,
        GameModifier = GameModifier.Undefined,
        TeamMode = TeamMode.Single,
        MapIdentifier = map,
        EndTimestamp = long.MaxValue,
        ModeIndex = index,
        SlotIndex = index,
    };

    private void OnBattleRotationEvent(BattleRotationEvent e) =>
        (ServerMap, ServerMode) = ((MapConfig.Identifier)e.MapIdentifier.Value, (GameMode)e.GameMode.Value);

    private void OnTimeSyncEvent(TimeSyncEvent e)
    {
        if (LobbyServerManager.Instance.IsAuthorized)
            _lobbyClockOffset = e.ServerTimestamp.Value - TimeInfo.LocalTimestamp;
    }
}
