using Grimtread.Model;

namespace Grimtread.Client.Hud;

/// <summary>Groups a game mode with its tutorial variant, which has the same HUD.</summary>
internal static class HudGameModes
{
    public static bool IsWaveMode(this GameMode mode) => mode is GameMode.BattleIO or GameMode.BattleIOTutorial;

    public static bool IsRoyalMode(this GameMode mode) => mode is GameMode.BattleRoyal or GameMode.BattleRoyalTutorial;

    public static bool IsSectorMode(this GameMode mode) => mode is GameMode.ControlSectors or GameMode.ControlSectorsTutorial;
}
