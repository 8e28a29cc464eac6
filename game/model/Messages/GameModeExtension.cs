namespace Grimtread.Model.Messages;

/// <summary>In what the modes of the game differ for those who run and show a battle.</summary>
public static class GameModeExtension
{
    public static bool IsOnlyTeamMode(this GameMode mode) =>
        mode is GameMode.ResourceHunting or GameMode.BaseDestroy or GameMode.ControlPoints or GameMode.TeamDeathmatch;

    /// <summary>No screen with results follows.</summary>
    public static bool IsSkipResults(this GameMode mode) => mode.IsForSurvivors();

    /// <summary>A player who was cut off is offered to come back.</summary>
    public static bool IsSuitableForReconnect(this GameMode mode) => !mode.IsSinglePlayOnly() && !mode.IsForSurvivors();

    public static bool IsSuitableForKickForInactivity(this GameMode mode) => false;

    public static bool IsSinglePlayOnly(this GameMode mode) => mode is GameMode.Trial or GameMode.Tutorial;

    public static bool IsInitialCameraFlightNeeded(this GameMode mode) => true;

    /// <summary>After the player's death the camera follows who did it.</summary>
    public static bool IsKillerTrackingNeeded(this GameMode mode) => mode is not (GameMode.BattleIO or GameMode.BattleIOTutorial);

    /// <summary>The players of the second team see the map from the other side.</summary>
    public static bool IsFlipNeeded(this GameMode mode) => !mode.IsForSurvivors();

    public static bool IsDeathAreaNeeded(this GameMode mode) => mode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial;

    private static bool IsForSurvivors(this GameMode mode) =>
        mode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial or GameMode.BattleIO or GameMode.BattleIOTutorial;
}
