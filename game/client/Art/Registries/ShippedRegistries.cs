using Grimtread.Client.Art.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Engine.Drawing;
using Vek.Engine.Storage;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

/// <summary>
/// Fills the asset registries. Templates and icons are named after what they show: "vehicle_sniper_battle" is the template of a sniper in
/// battle, mode-battle_io.svg the icon of the wave mode.
/// </summary>
public static class ShippedRegistries
{
    private static readonly Color Own = Color.Hex("#4CC4FF");
    private static readonly Color Enemy = Color.Hex("#FF4657");

    private static readonly GameMode[] Modes =
    [
        GameMode.BattleIO, GameMode.TeamDeathmatch, GameMode.ControlSectors, GameMode.BattleRoyal, GameMode.ControlPoints,
        GameMode.BaseDestroy, GameMode.ResourceHunting, GameMode.Trial,
    ];

    private static readonly string[] Talents =
        ["ammo", "health", "damage", "speed", "reload", "shell_speed", "range", "shell_size", "power", "reach", "blast"];

    private static readonly string[] Emojis = ["attack", "like", "laugh", "cry", "rage", "defend"];

    /// <summary>Registers all registries. Call it once at start-up.</summary>
    public static void Register()
    {
        Register(() => new VehiclesRegistry { Vehicles = [.. VehicleModels.Identifiers.Select(MakeVehicle)] });
        Register(MakeGlobal);
        Register(() => new EmojiRegistry { Emojis = Emojis.ToDictionary(name => name, name => "emoji-" + name) });
        Register(() => new AmmoRegistry());
        Register(() => new EffectsRegistry());
        Register(() => new ExplosionsRegistry());
        Register(() => new UnitsRegistry());
        Register(() => new QualitySettingsRegistry());
    }

    private static void Register<T>(Func<T> make) where T : SystemSettings<T> =>
        ResourceStore.Register($"{SystemSettings<T>.LoadingPath}/{SystemSettings<T>.Name}", make);

    private static VehiclesRegistry.Data MakeVehicle(VehicleConfig.Identifier vehicle)
    {
        var name = vehicle.GetJsonPropertyName();
        var portrait = VehiclePortrait.Create(vehicle);
        return new VehiclesRegistry.Data
        {
            Vehicle = vehicle,
            Battle = name + "_battle",
            Lobby = name + "_lobby",
            LobbyLocked = name + "_lobby_locked",
            Corpse = name + "_corpse",
            Icon = portrait,
            TrophyIcon = portrait,
            SkinTextures = [.. Skins.All.Select(skin => skin.Texture)],
            SkinIcons = [.. Skins.All.Select(skin => skin.Icon)],
        };
    }

    private static GlobalRegistry MakeGlobal() => new()
    {
        GameModeIcons = Modes.ToDictionary(mode => mode, mode => "mode-" + mode.GetJsonPropertyName()),
        GameModeBackgrounds = Modes.ToDictionary(mode => mode, mode => "mode-back-" + mode.GetJsonPropertyName()),
        TalentsMainIcons = Talents.ToDictionary(key => key, key => "talent-" + key),
        TalentsMiniIcons = Talents.ToDictionary(key => key, key => "talent-" + key),
        EnvironmentColors = [Own, Enemy],
        MinimapColors = [Own, Enemy],
        BorderColors = [Own, Enemy],
        TextColors = [Own, Enemy],
    };
}
