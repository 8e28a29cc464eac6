using Grimtread.Model;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

/// <summary>Assets that all screens share: HUD templates, icons and team colours.</summary>
[Settings("global_registry", "Resources/Registries")]
public sealed class GlobalRegistry : SystemSettings<GlobalRegistry>
{
    public string AudioEffectAmmo { get; set; } = "audio_effect_ammo";

    public string AudioEffect { get; set; } = "audio_effect";

    public string HudHero { get; set; } = "hud_hero";

    public string HudAlly { get; set; } = "hud_ally";

    public string HudEnemy { get; set; } = "hud_enemy";

    public string HudBox { get; set; } = "hud_box";

    public Dictionary<GameMode, string> GameModeIcons { get; set; } = [];

    public Dictionary<GameMode, string> GameModeBackgrounds { get; set; } = [];

    public Dictionary<string, string> TalentsMainIcons { get; set; } = [];

    public Dictionary<string, string> TalentsMiniIcons { get; set; } = [];

    /// <summary>Two colours: that of the local player's team, then that of the other teams.</summary>
    public List<Color> EnvironmentColors { get; set; } = [];

    public List<Color> MinimapColors { get; set; } = [];

    public List<Color> BorderColors { get; set; } = [];

    public List<Color> TextColors { get; set; } = [];

    /// <summary>Returns the mode's icon, or null when it has no icon.</summary>
    public Sprite? GetGameModeIcon(GameMode mode) => Find(GameModeIcons, PlayedMode(mode));

    /// <inheritdoc cref="GetGameModeIcon"/>
    public Sprite? GetGameModeBackground(GameMode mode) => Find(GameModeBackgrounds, PlayedMode(mode));

    /// <summary>Returns the talent's icon, or null for an unknown key.</summary>
    public Sprite? GetTalentsMainIcon(string? key) => Find(TalentsMainIcons, key ?? "");

    /// <inheritdoc cref="GetTalentsMainIcon"/>
    public Sprite? GetTalentsMiniIcon(string? key) => Find(TalentsMiniIcons, key ?? "");

    public Color GetMinimapSectorColor(byte teamIndex) => TeamColor(MinimapColors, teamIndex);

    public Color GetEnvironmentColor(byte teamIndex) => TeamColor(EnvironmentColors, teamIndex);

    public Color GetZoneBorderColor(byte teamIndex) => TeamColor(BorderColors, teamIndex);

    public Color GetTeamTextColor(byte teamIndex) => TeamColor(TextColors, teamIndex);

    /// <summary>Maps a tutorial mode to the mode that it teaches; other modes map to themselves.</summary>
    private static GameMode PlayedMode(GameMode mode) => mode switch
    {
        GameMode.BattleIOTutorial => GameMode.BattleIO,
        GameMode.BattleRoyalTutorial => GameMode.BattleRoyal,
        _ => mode,
    };

    private static Sprite? Find<T>(Dictionary<T, string> art, T key) where T : notnull =>
        art.TryGetValue(key, out var name) ? Sprite.Load(name) : null;

    private static Color TeamColor(List<Color> colors, byte teamIndex) => colors[teamIndex == LocalPlayer.Current.TeamIndex ? 0 : 1];
}
