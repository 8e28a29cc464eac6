namespace Grimtread.Model.Messages;

/// <summary>Per-mode rules for the code that runs and shows a battle.</summary>
public static class GameModeExtension
{
    public static bool IsOnlyTeamMode(this GameMode mode) =>
        mode is GameMode.ResourceHunting or GameMode.BaseDestroy or GameMode.ControlPoints or GameMode.TeamDeathmatch;

    /// <summary>Whether the mode ends without a results screen.</summary>
    public static bool IsSkipResults(this GameMode mode) => mode.IsForSurvivors();

    /// <summary>Whether a disconnected player is offered to rejoin.</summary>
    public static bool IsSuitableForReconnect(this GameMode mode) => !mode.IsSinglePlayOnly() && !mode.IsForSurvivors();

    public static bool IsSuitableForKickForInactivity(this GameMode mode) => false;

    public static bool IsSinglePlayOnly(this GameMode mode) => mode is GameMode.Trial or GameMode.Tutorial;

    public static bool IsInitialCameraFlightNeeded(this GameMode mode) => true;

    /// <summary>Whether the camera follows the killer after the player's death.</summary>
    public static bool IsKillerTrackingNeeded(this GameMode mode) => mode is not (GameMode.BattleIO or GameMode.BattleIOTutorial);

    /// <summary>Whether the second team sees the map from the other side.</summary>
    public static bool IsFlipNeeded(this GameMode mode) => !mode.IsForSurvivors();

    public static bool IsDeathAreaNeeded(this GameMode mode) => mode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial;

    private static bool IsForSurvivors(this GameMode mode) =>
        mode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial or GameMode.BattleIO or GameMode.BattleIOTutorial;
}
